/*
 * Assigns an empty object, so `mirvela` gains no members here.
 */
import { mirvela } from "../app/mirvela";

const members = {};

export type NotificationRouting = typeof members;
Object.assign(mirvela, members);
