/*
 * Merges an empty object into mirvela, so it adds no members.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Session = typeof members;
Object.assign(mirvela, members);
