/*
 * Assigns mirvela an object without members, which leaves it unchanged.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Sources = typeof members;
Object.assign(mirvela, members);
