import { mirvela } from "../../app/mirvela";
import { isIos } from "../../platform";
import type { TouchScrolling } from "./touchScrolling";

/** Only on iOS before version 13, whose web view scrolls inner containers badly. */
let scrolling: TouchScrolling | undefined;

const members = {
  /** While true, the app's own scrolling holds still: a drag that mustn't scroll sets it. */
  mirvelaScrollDisable: false,

  /** Keeps the finger on the same content after something was inserted above it. */
  touchmoveToScrollUpdate(container: Element, oldHeight: number, newHeight: number): void {
    scrolling?.contentGrew(container, newHeight - oldHeight);
  },

  /** Switches the app's own scrolling on, where the system needs it, or off. */
  mirvelaScroll(on: boolean): void {
    mirvela.isIos = on;
    scrolling?.stop();
    scrolling = undefined;
    if (!on || mirvela.iOSVersionIsEqualOrHigher(13)) return;
    import("./touchScrolling").then(({ TouchScrolling }) => {
      scrolling ??= new TouchScrolling();
    }, console.error);
  },
};

export type TouchScroll = typeof members;
Object.assign(mirvela, members);

if (isIos) mirvela.mirvelaScroll(true);
