/*
 * Puts switch operations with empty bodies on actions; calling one changes nothing on screen.
 */
import { actions } from "./actions";

const members = {
  switchClick(_element: HTMLElement): void {},
  switchAnime(_element: HTMLElement, _on = true): void {},
  switchRemoveAnime(): void {},
  switchEvents(): void {},
};

export type Switches = typeof members;
Object.assign(actions, members);
