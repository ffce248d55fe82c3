/*
 * Adds the two statistics requests, with their answers, to the endpoint types.
 */
import type { StatsFilters, WorldMap, YearStats } from "./records";

declare module "../app/api/endpoints" {
  interface Endpoints {
    user_stats: Get<"v1", StatsFilters, YearStats>;
    wordmap: Get<"v1", None, WorldMap>;
  }
}
