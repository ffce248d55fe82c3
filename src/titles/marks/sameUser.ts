import { mirvela } from "../../app/mirvela";

/** For whatever runs later: it no longer does once the session has ended in which it was asked for. */
export function forThisUser<Values extends unknown[]>(callback: (...values: Values) => void): (...values: Values) => void {
  const session = mirvela.user?.sessionId;
  return (...values) => {
    if (mirvela.user?.sessionId === session) callback(...values);
  };
}
