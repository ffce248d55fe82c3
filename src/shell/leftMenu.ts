/*
 * Gives `mirvela` a flag that starts false and two menu methods with empty bodies.
 */
import { mirvela } from "../app/mirvela";

const members = {
  leftMenuActive: false,
  leftMenu(_open?: boolean): void {},
  leftMenuWidth(): void {},
};

export type LeftMenu = typeof members;
Object.assign(mirvela, members);
