/*
 * Merges an empty set of members into the shared actions.
 */
import { actions } from "./actions";

const members = {};

export type TouchEffect = typeof members;
Object.assign(actions, members);
