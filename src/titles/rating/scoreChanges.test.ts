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
  expect(changes.refuse(second)).toBeUndefined();
  expect(changes.refuse(third)).toEqual(score(5));
  expect(changes.isOver).toBe(true);
});

test("an older score that is accepted after the refusal of the latest one shows after all", () => {
  const changes = new ScoreChanges(before);
  const first = changes.send();
  expect(changes.refuse(changes.send())).toEqual(before);
  expect(changes.isOver).toBe(false);
  expect(changes.accept(first, score(5))).toEqual(score(5));
});

test("a removal that failed stays on screen, but a later refusal knows what the service has", () => {
  const changes = new ScoreChanges(score(7));
  changes.send();
  changes.leave();
  expect(changes.isOver).toBe(false);
  expect(changes.refuse(changes.send())).toEqual(score(7));
});
