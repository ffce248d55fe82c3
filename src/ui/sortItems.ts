/*
 * Assigns an empty sortItemsEvents to actions, replacing one assigned earlier.
 */
import { actions } from "./actions";

const members = {
  sortItemsEvents(): void {},
};

export type SortItems = typeof members;
Object.assign(actions, members);
