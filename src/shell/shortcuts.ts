/*
 * Puts an empty table and two methods that do nothing on mirvela.
 */
import { mirvela } from "../app/mirvela";

const members = {
  bestShortcuts: {} as Record<string, unknown[]>,
  generateShortcutsEvents(): void {},
  generateShortcuts(): void {},
};

export type Shortcuts = typeof members;
Object.assign(mirvela, members);
