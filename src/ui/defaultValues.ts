import { actions } from "./actions";

const members = {};

export type DefaultValues = typeof members;
Object.assign(actions, members);
