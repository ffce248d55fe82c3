import { actions } from "./actions";

const members = {};

export type LongText = typeof members;
Object.assign(actions, members);
