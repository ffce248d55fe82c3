import type { LineChart } from "./charts/lineChart";

/** The chart engine. Each kind of chart adds its members when the screen that draws it imports its file. */
export interface Graph extends LineChart {}

export const graph = {} as Graph;
