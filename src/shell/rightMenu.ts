/*
 * Gives `mirvela` two fields that start false and two methods with empty bodies, which ignore the
 * close action they accept.
 */
import type { Action } from "../app/action";
import { mirvela } from "../app/mirvela";

const members = {
  rightMenuActive: false,
  rightMenuOnclick: false as Action | false,
  rightMenu(_open?: boolean, _closeAction: Action | false = false): void {},
  rightMenuWidth(): void {},
};

export type RightMenu = typeof members;
Object.assign(mirvela, members);
