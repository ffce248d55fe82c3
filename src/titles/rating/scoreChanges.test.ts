/*
 * Plays answers to overlapping score changes in different orders and checks which score has to be
 * shown again. The changes are numbered in the order of `send`, and `undefined` means that the
 * screen stays as it is. `isOver` is checked where an answer is still due or a failed change was
 * left standing.
 */
import { expect, test } from "vitest";
import { ScoreChanges } from "./scoreChanges";

const score = (userRating: number) => ({ rating: 6, userRating, votes: 4 });
const before = score(0);

test("only the refusal of the latest score goes back, to the last one that the service took", () => {
  const changes = new ScoreChanges(before);
  const first = changes.send();
  const second = changes.send();
  const third = changes.send();
  expect(changes.accept(first, score(5))).toBeUndefined();
  expect(changes.refuse(second, true)).toBeUndefined();
  expect(changes.refuse(third, true)).toEqual(score(5));
  expect(changes.isOver).toBe(true);
});

test.each([
  ["the service refuses the latest one, it has refused", true, before],
  ["the latest one is lost on the way, it has accepted", false, score(5)],
])("when %s the score that was ended by it", (_, byService, shown) => {
  const changes = new ScoreChanges(before);
  const ended = changes.send();
  const latest = changes.send();
  // The `false` makes 5 the accepted score but leaves `before` as the confirmed one, so the two
  // cases below end differently.
  changes.accept(ended, score(5), false);
  expect(changes.refuse(latest, byService)).toEqual(shown);
  expect(changes.isOver).toBe(true);
});

test("an older score that is accepted after the refusal of the latest one shows after all", () => {
  const changes = new ScoreChanges(before);
  const first = changes.send();
  expect(changes.refuse(changes.send(), true)).toEqual(before);
  expect(changes.isOver).toBe(false);
  expect(changes.accept(first, score(5))).toEqual(score(5));
});

test("a removal that failed stays on screen, but a later refusal knows what the service has", () => {
  const changes = new ScoreChanges(score(7));
  changes.send();
  changes.leave();
  // Nothing is unanswered here, yet change 1 was neither accepted nor refused, so screen and
  // service may differ.
  expect(changes.isOver).toBe(false);
  expect(changes.refuse(changes.send(), true)).toEqual(score(7));
});
