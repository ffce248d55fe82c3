import { floatTab } from "./floatTab";

const members = {
  show(): void {},
  /** Returns how many bubbles were shown until now. */
  hide(): number {
    return 0;
  },
  resize(_ignored?: unknown, _animate = false): void {},
};

export type Bubble = typeof members;
Object.assign(floatTab, members);
