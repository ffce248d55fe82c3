/*
 * Assigns an empty set of members to `mirvela`, which adds nothing.
 */
import { mirvela } from "../app/mirvela";

const members = {};

export type SwipeBack = typeof members;
Object.assign(mirvela, members);
