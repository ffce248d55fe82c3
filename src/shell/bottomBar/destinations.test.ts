/*
 * Checks how a saved choice is merged with the default destinations, and the summary line made
 * from the result.
 */
import { expect, test } from "vitest";
import { bottomNavigationSummary, chosenDestinations } from "./destinations";

test("a new user's bar", () => {
  expect(bottomNavigationSummary(true, null)).toBe(
    "Activada, Inicio, Tus fichas, Explorar, Novedades Netflix, HBO, Filmin..., Actividad",
  );
});

test("the saved order holds; new destinations follow, and one that no longer exists is left out", () => {
  const saved = [
    { key: "chats", active: true },
    { key: "forum", active: true },
    { key: "home", active: false },
  ];
  const chosen = chosenDestinations(saved);
  expect(chosen.slice(0, 3).map(({ key, active }) => [key, active])).toEqual([
    ["chats", true],
    ["home", false],
    ["my_fichas", true],
  ]);
  // The 14 defaults remain: "forum" is dropped, "chats" and "home" are not doubled. The saved
  // array itself must stay at three entries.
  expect(chosen).toHaveLength(14);
  expect(saved).toHaveLength(3);
});
