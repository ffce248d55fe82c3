/*
 * Runs the pure rules of the tabs on small cases: merging an answer, writing titles as text,
 * placing a bubble and letting it fly on. Each function gets what it needs as arguments, so
 * neither a page nor the service is involved.
 */
import { expect, test } from "vitest";
import { AT_EDGE, fling, mergeTitles, placeBubble, titlesText } from "./tabRules";

// Each row holds the tab's own ids, its holds, the listed ids and the expected order. In the
// first, 2 has no hold and goes.
test.each<[string, number[], [number, boolean][], number[], number[]]>([
  ["known titles keep their places, new ones follow", [3, 1, 2], [], [4, 1, 3], [3, 1, 4]],
  ["what was just added stays", [1, 2], [[2, true]], [1], [1, 2]],
  ["what waits to be removed doesn't come back", [1], [[2, false]], [1, 2], [1]],
])("an answer about a tab: %s", (_, local, held, listed, merged) => {
  const tab = { titles: new Map(local.map((id) => [id, 7])), held: new Map(held) };
  const answer = listed.map((id) => ({ id, by: 11 }));
  expect([...mergeTitles(tab, answer).keys()]).toEqual(merged);
});

test("a tab as text", () => {
  const titles = [
    { title: "Nube", year: 2019, rating: 7.46, url: "https://a.example/1" },
    { title: "Eco", year: 2027, rating: 0, url: "https://a.example/2" },
    { title: "Sin fecha", year: 0, rating: 6, url: "https://a.example/3" },
  ];
  expect(titlesText(titles)).toBe("Nube (2019) | 7.5★\nEco (2027) | --★\nSin fecha | 6.0★\n");
  expect(titlesText(titles.slice(0, 1), true)).toBe("Nube (2019) | 7.5★ | https://a.example/1\n");
});

const at = (pageX: number, pageY: number) => ({ pageX, pageY });

// With 312 as the limit, a wanted 400 shows at 312 but is stored as AT_EDGE.
test.each([
  [at(100, 200), at(100, 200), at(100, 200)],
  [at(-40, 0), at(0, 24), at(0, 24)],
  [at(400, 200), at(312, 200), at(AT_EDGE, 200)],
  [at(AT_EDGE, AT_EDGE), at(312, 680), at(AT_EDGE, AT_EDGE)],
])("a bubble left at %j", (wanted, shown, stored) => {
  expect(placeBubble(wanted, at(0, 24), at(312, 680))).toEqual({ shown, stored });
});

// A speed of exactly 200 isn't enough. At -240 the bubble moves by -40, and the slow axis moves
// too, by 10.
test("only a quick bubble flies on, along both axes", () => {
  expect(fling(at(50, 50), at(200, -200))).toEqual(at(50, 50));
  expect(fling(at(50, 50), at(-240, 60))).toEqual(at(10, 60));
});
