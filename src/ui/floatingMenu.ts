/*
 * Merges an empty object into `actions`, which adds nothing to it.
 */
import { actions } from "./actions";

const members = {};

export type FloatingMenu = typeof members;
Object.assign(actions, members);
