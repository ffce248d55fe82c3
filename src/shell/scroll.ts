/*
 * Assigns an empty object, so `mirvela` gains no members here.
 */
import { mirvela } from "../app/mirvela";

const members = {};

export type Scroll = typeof members;
Object.assign(mirvela, members);
