import { actions } from "./actions";

const members = {};

export type SortItems = typeof members;
Object.assign(actions, members);
