import { actions } from "../actions";
import type { Pointer } from "../touch/gesture";
import { bindHandles, pressHandle, type ReorderKind } from "./reorder";
import { closestTile, tileShifts } from "./reorderRules";

const grid: ReorderKind = {
  container: ".sortableItems",
  item: ".sortableItem",
  handle: ".sortableItemTouch",
  isGrid: true,
  target: closestTile,
  shifts: tileShifts,
  bind: () => actions.sortItemsEvents(),
};

const press = (event: Pointer): void => pressHandle(event, grid);

const members = {
  /** Lets the tiles of the page's sortable grids be put in order; screens call it after they have drawn them. */
  sortItemsEvents(): void {
    bindHandles(grid, press);
  },
};

export type SortItems = typeof members;
Object.assign(actions, members);
