/*
 * Assigns an empty object, so `mirvela` gains no members here.
 */
import { mirvela } from "../app/mirvela";

const members = {};

export type PullToReload = typeof members;
Object.assign(mirvela, members);
