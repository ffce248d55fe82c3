import { mirvela } from "../../../app/mirvela";
import { actions } from "../../../ui/actions";
import { dropTap, followPointer, type Pointer } from "../../../ui/touch/gesture";
import { overviewShift } from "./gridRules";
import type { TvGrid } from "./tvGrid";

/** How far a finger or a mouse may slip during a tap. */
const SLIP = 5;

/** Lets fingers, the mouse and a sideways wheel move the grid of a page's content; `moved` follows every step. */
export function bindGridDrag(content: HTMLElement, gridOf: () => TvGrid | undefined, moved: () => void): void {
  const areas = content.querySelectorAll(".tvBroadcastsHeader, .tvBroadcastsContent");
  const press = (start: Pointer) => {
    const grid = gridOf();
    const isOther = "touches" in start ? start.touches.length > 1 : start.button !== 0;
    if (grid && !isOther) followDrag(start, grid, () => grid === gridOf(), moved);
  };
  const wheel = ({ deltaX, deltaY }: WheelEvent) => {
    const grid = gridOf();
    if (!grid || Math.abs(deltaX) <= Math.abs(deltaY)) return;
    grid.moveTo(grid.offset - deltaX);
    moved();
  };
  mirvela.event(areas, "touchstart mousedown", press, { passive: true });
  mirvela.event(content, "scroll", () => gridOf()?.scrolledTo(content.scrollTop), { passive: true });
  mirvela.event(areas, "wheel", wheel, { passive: true });
}

function followDrag(start: Pointer, grid: TvGrid, isShown: () => boolean, moved: () => void): void {
  const isOnOverview = Boolean((start.target as Element).closest(".tvBroadcastsMove"));
  const from = grid.offset;
  /** Where the drag has taken hold, so that it begins without a jump. */
  let anchor: number | undefined;
  let isOtherGesture = false;
  followPointer(start, {
    move(event) {
      const x = mirvela.clientX(event);
      isOtherGesture ||= mirvela.leftRightMenuPrioritized() || !isShown();
      if (isOtherGesture) return;
      if (anchor === undefined) {
        const across = Math.abs(x - mirvela.clientX(start));
        const down = Math.abs(mirvela.clientY(event) - mirvela.clientY(start));
        isOtherGesture = "touches" in start && down > SLIP && down > across;
        if (isOtherGesture || across <= SLIP) return;
        anchor = x;
        actions.touchEffectEnd();
      }
      if (event.cancelable) event.preventDefault();
      grid.moveTo(from + (isOnOverview ? overviewShift(x - anchor, mirvela.window.width) : x - anchor));
      moved();
    },
    end(event) {
      if (anchor !== undefined) dropTap(event);
    },
    // The grid stays where it is, and comes to rest by itself.
    cancel() {},
  });
}
