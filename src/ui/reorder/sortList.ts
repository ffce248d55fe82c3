import { actions } from "../actions";
import type { Pointer } from "../touch/gesture";
import { bindHandles, pressHandle, type ReorderKind } from "./reorder";
import { rowShifts, rowTarget } from "./reorderRules";

const list: ReorderKind = {
  container: ".listSortable",
  item: ".listSingleItem",
  handle: ".listSort",
  isGrid: false,
  target: rowTarget,
  shifts: rowShifts,
  bind: () => actions.listEvents(),
};

const press = (event: Pointer): void => pressHandle(event, list);

const members = {
  /** Lets the rows of the page's sortable lists be put in order; screens call it after they have drawn them. */
  listEvents(): void {
    bindHandles(list, press);
  },
};

export type SortList = typeof members;
Object.assign(actions, members);
