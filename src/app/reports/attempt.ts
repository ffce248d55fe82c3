/** Runs a screen's own code. A fault in it is reported like any uncaught one, and the engine goes on. */
export function attempt(run: () => void): void {
  try {
    run();
  } catch (error) {
    reportError(error);
  }
}
