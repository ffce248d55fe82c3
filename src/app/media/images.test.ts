/*
 * Checks how image addresses get their size, singly, in lists and for covers; importing `./images`
 * also puts `posterSize` and its siblings on `mirvela`.
 */
import { afterEach, expect, test, vi } from "vitest";
import { mirvela } from "../mirvela";
import { coverFor } from "./images";
import { parse } from "./parse";

afterEach(() => vi.unstubAllGlobals());

test("only the first size of an address changes, whatever its form", () => {
  expect(mirvela.posterSize("https://i.example/cc/200/a/c/100/b.jpg", 400)).toBe("https://i.example/c/400/a/c/100/b.jpg");
  expect(mirvela.posterCC("https://i.example/c/400/a.jpg")).toBe("https://i.example/cc/100/a.jpg");
  // The pattern knows 100, 200 and 400 but not 300, so nothing is replaced.
  expect(mirvela.personSize("https://i.example/p/300/a.jpg", 100)).toBe("https://i.example/p/300/a.jpg");
});

// 160 px at ratio 2 need 320, so 400 is taken; at ratio 3 they need 480, more than the largest
// size, which is 400 again.
test.each([
  [160, 1, 200],
  [160, 2, 400],
  [160, 3, 400],
  ["auto", 1, 100],
  [undefined, 3, 200],
] as const)("posters shown at %s with pixel ratio %d are asked for at %d", (size, devicePixelRatio, expected) => {
  vi.stubGlobal("devicePixelRatio", devicePixelRatio);
  const items = [{ ficha: { poster: "/c/100/a.jpg" } }, {}];
  // `toBe` demands the same list, changed in place; the item without a `ficha` is skipped.
  expect(parse.fichas(items, { size, key: "ficha" })).toBe(items);
  expect(items[0]).toEqual({ ficha: { poster: `/c/${expected}/a.jpg` } });
});

test("a person without photo gets the empty address", () => {
  vi.stubGlobal("devicePixelRatio", 1);
  const log = vi.spyOn(console, "log").mockImplementation(() => {});
  expect(parse.persons([{ image: null as unknown }])).toEqual([{ image: "" }]);
  expect(log).toHaveBeenCalledOnce();
});

test("covers", () => {
  const widths: [number, number][] = [
    [339, 3],
    [340, 3],
    [359, 2],
    [360, 2],
    [699, 1],
    [700, 1],
  ];
  // The comparison is strict, so a width equal to the limit already gets the full cover.
  expect(widths.map(([width, ratio]) => coverFor(width, ratio))).toEqual(["700", "full", "700", "full", "700", "full"]);
});
