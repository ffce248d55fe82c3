import type { ColumnChart } from "./charts/columnChart";
import type { DayGrid } from "./charts/dayGrid";
import type { LineChart } from "./charts/lineChart";
import type { MapChart } from "./charts/mapChart";

/** The chart engine. Each kind of chart adds its members when the screen that draws it imports its file. */
export interface Graph extends ColumnChart, DayGrid, LineChart, MapChart {}

export const graph = {} as Graph;
