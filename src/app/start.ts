/*
 * Contributes no members to mirvela; the exported type is empty too.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Start = typeof members;
Object.assign(mirvela, members);
