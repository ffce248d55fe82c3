import { mirvela } from "../app/mirvela";

const members = {
  leftRightMenuEvents(): void {},
  /** True while a swipe of a side menu, or a swipe back, owns the touch. */
  leftRightMenuPrioritized(): boolean {
    return false;
  },
  leftMenuTouchEnd(_event?: TouchEvent | false, _forceCancel = false): void {},
};

export type SideGestures = typeof members;
Object.assign(mirvela, members);
