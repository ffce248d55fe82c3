/*
 * Merges its members, an empty object here, into the shared `actions`.
 */
import { actions } from "./actions";

const members = {};

export type ActionSheet = typeof members;
Object.assign(actions, members);
