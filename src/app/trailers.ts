/*
 * Merges an empty record into `mirvela`, so loading it adds no members.
 */
import { mirvela } from "./mirvela";

const members = {};

export type Trailers = typeof members;
Object.assign(mirvela, members);
