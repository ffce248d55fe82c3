/*
 * Assigns an empty listEvents to actions, replacing one assigned earlier.
 */
import { actions } from "./actions";

const members = {
  listEvents(): void {},
};

export type SortList = typeof members;
Object.assign(actions, members);
