/*
 * Adds nothing to `mirvela`: the merged record and its exported type are empty.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Utilities = typeof members;
Object.assign(mirvela, members);
