import { mirvela } from "../../app/mirvela";
import { followTouch, SpeedSamples, swipeDecides } from "../touch/gesture";
import { bottomBars } from "./bottomBars";

/** The body goes on below the screen by this much, so that no gap opens under it while it is pulled up. */
export const spareHeight = 1000;

/** Lets a finger pull a sheet down and away, once its content is scrolled to the top. */
export function swipeToHide(scroller: HTMLElement, body: HTMLElement, hide: () => void): void {
  scroller.addEventListener("touchstart", (event) => {
    if (scroller.scrollTop <= 0 && event.touches.length === 1) dragSheet(event, body, hide);
  });
}

function dragSheet(start: TouchEvent, body: HTMLElement, hide: () => void): void {
  const box = body.getBoundingClientRect();
  const visibleHeight = innerHeight - box.top - bottomBars();
  const highest = innerHeight - box.top - (box.height - spareHeight);
  const samples = new SpeedSamples();
  let reference: number | undefined;
  let dragging = false;
  let offset = 0;

  followTouch(start, {
    move(event) {
      const y = mirvela.pageY(event);
      if (reference === undefined) {
        reference = y;
        dragging = goesDown(start, event);
        if (dragging) body.classList.add("dragged");
      }
      if (!dragging) return;
      event.preventDefault();
      samples.add(y, event);
      offset = y - reference;
      body.style.transform = `translateY(${mirvela.roundDPR(Math.max(offset, highest))}px)`;
    },
    end(event) {
      if (!dragging) return;
      if (swipeDecides(samples.speed(event), offset / visibleHeight)) hide();
      else slideBack(body);
    },
    cancel() {
      if (dragging) slideBack(body);
    },
  });
}

function goesDown(start: TouchEvent, move: TouchEvent): boolean {
  const down = mirvela.pageY(move) - mirvela.pageY(start);
  return down > Math.abs(mirvela.pageX(move) - mirvela.pageX(start));
}

function slideBack(body: HTMLElement): void {
  body.classList.remove("dragged");
  body.style.transform = "";
}
