import { mirvela } from "./mirvela";

const members = {};

export type Templates = typeof members;
Object.assign(mirvela, members);
