/*
 * Adds no members to `mirvela` and exports their empty type.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Dispatch = typeof members;
Object.assign(mirvela, members);
