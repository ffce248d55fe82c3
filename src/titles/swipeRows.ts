import { fichasJs } from "./fichasJs";

const members = {
  fichaSwipeActionStart(_row: HTMLElement, _event: TouchEvent): void {},
  /** Shows once, by itself, that a row can be swiped. */
  fichaSwipeActionDemo(_row: HTMLElement): void {},
};

export type SwipeRows = typeof members;
Object.assign(fichasJs, members);
