import { actions } from "./actions";

const members = {};

export type Ranges = typeof members;
Object.assign(actions, members);
