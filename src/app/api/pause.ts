import { mirvela } from "../mirvela";
import type { ApiAnswer } from "../types";
import { pauseSeconds } from "./apiErrors";

/** Whether the service wants no requests now. */
export const isPaused = (): boolean => mirvela.time() <= mirvela.apiExceed;

/** Notes for how long it wants none, by its answer. */
export function startPause(answer: ApiAnswer | undefined): void {
  mirvela.apiExceed = mirvela.time() + pauseSeconds(answer);
}
