import { mirvela } from "../app/mirvela";

const members = {
  /** While true, the app's own scrolling holds still: a drag that mustn't scroll sets it. */
  mirvelaScrollDisable: false,
  /** Keeps the finger on the same content after something was inserted above it. */
  touchmoveToScrollUpdate(_container: Element, _oldHeight: number, _newHeight: number): void {},
  /** Switches the app's own scrolling on or off by hand. */
  mirvelaScroll(_on: boolean): void {},
};

export type TouchScroll = typeof members;
Object.assign(mirvela, members);
