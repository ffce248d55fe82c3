/*
 * Adds no operation to the shared actions object: members is empty.
 */
import { actions } from "./actions";

const members = {};

export type Snackbar = typeof members;
Object.assign(actions, members);
