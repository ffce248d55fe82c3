/*
 * Leaves the shared actions object unchanged, having no members to copy.
 */
import { actions } from "./actions";

const members = {};

export type SelectMenu = typeof members;
Object.assign(actions, members);
