/*
 * Merges an empty set of members into `mirvela` and exports its type.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Lifecycle = typeof members;
Object.assign(mirvela, members);
