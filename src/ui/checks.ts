import { actions } from "./actions";

const members = {};

export type Checks = typeof members;
Object.assign(actions, members);
