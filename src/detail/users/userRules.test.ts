/*
 * Fixes the rules for orders, tabs and progress with plain values, without drawing a screen.
 */
import { expect, test } from "vitest";
import { isOrderAllowed, progressOf, userSections } from "./userRules";

// An `onlyFriends` of 0 counts like a missing one, and `true` like 1.
test.for([
  [{ order: "best_rating", section: "" }, false],
  [{ order: "bad_rating", section: "viewed", onlyFriends: 0 }, false],
  [{ order: "best_rating", section: "", onlyFriends: true }, true],
  [{ order: "bad_rating", section: "comment" }, true],
  [{ order: "oldest", section: "" }, true],
] as const)("%o may be asked for: %s", ([filters, allowed]) => {
  expect(isOrderAllowed(filters)).toBe(allowed);
});

// Joining the names checks their order too, and that "Vista" turns into "Finalizada" for series.
test("only series are followed and finished", () => {
  const names = (isSerie: boolean) => userSections(isSerie).map(({ name }) => name);
  expect(names(true).join()).toBe("Todo,Valorada,Siguiendo,Pendiente,Favorita,Finalizada,Abandonada,Críticas");
  expect(names(false).join()).toBe("Todo,Valorada,Pendiente,Favorita,Vista,Abandonada,Críticas");
});

// 25 seen of 20 is cut to 20, so the percentage stops at 100; with 0 available there is no
// division.
test.for([
  [5, 20, { viewedEpisodes: 5, percent: 25 }],
  [25, 20, { viewedEpisodes: 20, percent: 100 }],
  [5, 0, undefined],
  [0, 20, undefined],
] as const)("%i episodes seen of %i", ([viewed, available, progress]) => {
  expect(progressOf(viewed, available)).toEqual(progress);
});
