/*
 * Replays openings of a page against `countOpening` with made-up times, so nothing has to wait.
 * The helper hands each accepted opening on as the next `last`; a refused one leaves the old in
 * place.
 */
import { expect, test } from "vitest";
import { countOpening, type Opening } from "./openingGuard";

/** Which of these openings of "explore", at the given times, get through. */
function passed(times: number[], guarded = true): boolean[] {
  let last: Opening | false = false;
  return times.map((time) => {
    const opening = countOpening(last, "explore", guarded, time);
    if (opening) last = opening;
    return opening !== false;
  });
}

test("a main screen opens twice in a row and then rests for two seconds", () => {
  // The second opening keeps time 0, so 900 is refused and 2100 passes; that restarts the clock,
  // so 4000 (1900 later) fails and 4100, exactly 2000 later, passes.
  expect(passed([0, 400, 900, 2100, 2200, 4000, 4100])).toEqual([true, true, false, true, false, false, true]);
  expect(passed([0, 1, 2, 3], false)).toEqual([true, true, true, true]);
});

test("another page in between starts the count again", () => {
  const last = countOpening({ page: "explore", time: 0, intents: 2 }, "calendar", true, 10);
  expect(last && countOpening(last, "explore", true, 20)).toEqual({ page: "explore", time: 20, intents: 1 });
});
