/*
 * Merges an empty object into `mirvela`, which leaves it unchanged.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Reports = typeof members;
Object.assign(mirvela, members);
