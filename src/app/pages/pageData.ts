import { mirvela } from "../mirvela";
import type { OptionalIndex } from "../types";
import { indexOrCurrent } from "./pageIndex";
import type { DataOf, PageName } from "./screens";

/**
 * The data of the page with that index, or of the current one, to read and to write. Undefined when that page is gone, or is
 * none of those named.
 */
export function pageData<Name extends PageName>(names: Name | readonly Name[], index?: OptionalIndex): DataOf<Name> | undefined {
  const record = mirvela.getPageData(indexOrCurrent(index));
  return record && [names].flat().some((name) => name === record.page) ? (record.data as DataOf<Name>) : undefined;
}

/** All open pages of that name with their data: the one that a call was for may have been covered since. */
export const openPages = <Name extends PageName>(name: Name) =>
  [...mirvela.history, mirvela.currentPageData].flatMap(({ index }) => {
    const data = pageData(name, index);
    return data ? [{ index, data }] : [];
  });
