/*
 * Copies an empty object onto actions, which therefore keeps its operations.
 */
import { actions } from "./actions";

const members = {};

export type Tabs = typeof members;
Object.assign(actions, members);
