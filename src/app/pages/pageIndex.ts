import { mirvela } from "../mirvela";
import type { OptionalIndex, PageIndex } from "../types";

/** The page that an operation is for: the current one, unless it names another. */
export const indexOrCurrent = (index: OptionalIndex): PageIndex =>
  typeof index === "number" ? index : mirvela.currentPageData.index;
