/** For calls to the phone that nobody waits for: a failure is only logged. */
export function tell(call: Promise<unknown>): void {
  call.catch(console.error);
}
