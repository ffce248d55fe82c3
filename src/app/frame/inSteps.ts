import { attempt } from "../reports/attempt";

/**
 * Runs the first step now and each further one after a frame has been drawn, so that a long screen never keeps a finger
 * waiting. It ends early once the work is no longer `wanted`; a step that fails doesn't keep the others from running.
 */
export function inSteps([step, ...rest]: (() => void)[], wanted: () => boolean): void {
  if (!step || !wanted()) return;
  attempt(step);
  requestAnimationFrame(() => setTimeout(() => inSteps(rest, wanted)));
}
