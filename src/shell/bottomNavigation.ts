/*
 * Merges an empty object into mirvela, which adds nothing to it.
 */
import { mirvela } from "../app/mirvela";

const members = {};

export type BottomNavigation = typeof members;
Object.assign(mirvela, members);
