/*
 * Adds an empty set of members to `mirvela` and exports its type.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Api = typeof members;
Object.assign(mirvela, members);
