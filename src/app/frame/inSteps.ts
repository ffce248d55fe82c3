import { attempt } from "../reports/attempt";

/** Ends once the next frame has been drawn. */
export const afterFrame = (): Promise<unknown> => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));

/**
 * Runs the first step now and each further one after a frame has been drawn, so that a long screen never keeps a finger
 * waiting. It ends early once the work is no longer `wanted`; a step that fails doesn't keep the others from running.
 */
export async function inSteps(steps: (() => void)[], wanted: () => boolean): Promise<void> {
  for (const step of steps) {
    if (!wanted()) return;
    attempt(step);
    await afterFrame();
  }
}
