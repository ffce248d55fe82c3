import { actions } from "./actions";

const members = {};

export type Dialogs = typeof members;
Object.assign(actions, members);
