import { actions } from "../ui/actions";

const members = {};

export type People = typeof members;
Object.assign(actions, members);
