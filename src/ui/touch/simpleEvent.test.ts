/*
 * Calls the snapping and bounding arithmetic of a drag directly, without sending pointer events.
 * Each case gets a fresh instance, since the resting offset and the options live on it.
 */
import { expect, test } from "vitest";
import { SimpleEvent, type SimpleEventOptions } from "./simpleEvent";

function slider(options: SimpleEventOptions = {}): SimpleEvent {
  // Setup only adds listeners and writes `touchAction` to the style, so this much of an element is
  // enough.
  const element = Object.assign(new EventTarget(), { style: {} }) as HTMLElement;
  const event = new SimpleEvent(element);
  event.horizontal({ size: 248, ...options }, false);
  return event;
}

const still = { diffY: 0, speedX: 0, speedY: 0 };

test.each([
  ["past half a step to the left", -130, 0, 1],
  ["past half a step to the right", 130, 0, -1],
  ["short of half a step", -120, 0, 0],
  ["a quick flick of any length", 5, 300, -1],
  ["far, but flicked back", 130, -300, 1],
])("where a released drag snaps to: %s", (_, moved, speedX, direction) => {
  const event = slider();
  // The content rests one step in; `goTo` subtracts that, so -378 counts as -130, past half of
  // 248.
  event.diffX = -248;
  expect(event.goTo({ ...still, speedX, diffX: moved - 248 }, "diffX")).toBe(direction);
});

test.each([
  ["between the bounds", {}, -300, -300],
  ["past the upper one", {}, 50, 12],
  ["further past it", {}, 200, 39],
  ["never more than 100", {}, 5000, 100],
  ["past the lower one", {}, -546, -508],
  ["without bounce", { bounce: false }, 200, 0],
  ["without a bound", { max: false as const }, 200, 200],
])("an offset %s", (_, options, offset, shown) => {
  // The bounce is symmetric: 50px past either bound shows as 12, hence -508 below -496.
  const event = slider({ min: -496, max: 0, ...options });
  expect(Math.round(event.diff(offset))).toBe(shown);
});
