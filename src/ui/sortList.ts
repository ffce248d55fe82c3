import { actions } from "./actions";

const members = {};

export type SortList = typeof members;
Object.assign(actions, members);
