import { actions } from "./actions";

const members = {};

export type Switches = typeof members;
Object.assign(actions, members);
