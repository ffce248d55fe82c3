import { actions } from "../../ui/actions";
import { dropTap, followPointer } from "../../ui/touch/gesture";

/** How far a mouse may slip during a click. */
const SLIP = 5;

/** A mouse has no sideways wheel and the app shows no scroll bars: it drags whatever scrolls sideways, as a finger does. */
addEventListener("mousedown", (press) => {
  const strip = press.button === 0 && !press.defaultPrevented && stripAround(press.target);
  if (strip) followDrag(strip, press);
});

// The browser would carry a link or a picture off instead.
addEventListener("dragstart", (event) => {
  if (stripAround(event.target)) event.preventDefault();
});

function stripAround(target: EventTarget | null): HTMLElement | undefined {
  for (let element = target instanceof Element ? target : null; element; element = element.parentElement) {
    const scrolls = element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX);
    // There a drag selects text.
    if (element.matches("input, textarea, .isSelectable")) return;
    if (scrolls) return element as HTMLElement;
    // It has a sideways gesture of its own.
    if (element.matches(".scrollAnotherX")) return;
  }
}

function followDrag(strip: HTMLElement, press: MouseEvent): void {
  const start = strip.scrollLeft;
  let isDragged = false;
  const letGo = () => strip.classList.remove("mouseDragged");
  followPointer(press, {
    move(event) {
      const moved = (event as MouseEvent).clientX - press.clientX;
      if (event.defaultPrevented || (!isDragged && Math.abs(moved) <= SLIP)) return;
      if (!isDragged) {
        isDragged = true;
        strip.classList.add("mouseDragged");
        actions.touchEffectEnd();
      }
      strip.scrollLeft = start - moved;
    },
    end(event) {
      letGo();
      if (isDragged) dropTap(event);
    },
    cancel: letGo,
  });
}
