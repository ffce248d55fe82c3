/*
 * Merges an empty object into `actions`, which leaves it as it was.
 */
import { actions } from "./actions";

const members = {};

export type DropdownMenu = typeof members;
Object.assign(actions, members);
