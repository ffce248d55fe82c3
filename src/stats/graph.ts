import type { GraphTouch } from "./graphTouch";

/** The chart engine of the statistics screens. */
export interface Graph extends GraphTouch {}

export const graph = {} as Graph;
