/*
 * Assigns an empty set of members to `mirvela`, adding nothing.
 */
import { mirvela } from "../app/mirvela";

const members = {};

export type Themes = typeof members;
Object.assign(mirvela, members);
