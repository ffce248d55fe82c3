/*
 * Adds check box and radio members to `actions`; their bodies are empty, so calls change nothing.
 */
import { actions } from "./actions";

const members = {
  checkboxClick(_element: HTMLElement): void {},
  checkboxClickChildren(_row: HTMLElement): void {},
  checkboxEvents(): void {},
  radioClick(_element: HTMLElement | null, _haptic = true): void {},
  radioEvents(): void {},
};

export type Checks = typeof members;
Object.assign(actions, members);
