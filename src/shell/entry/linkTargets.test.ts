/*
 * Checks which action linkAction builds from a web address, and that addresses naming no screen
 * give undefined.
 */
import { expect, test } from "vitest";
import type { LinkRoute } from "../../platform/platform";
import { linkAction } from "./linkTargets";

// Of two ids in a-f12-f34 the last wins, because the part before it matches greedily; a capital
// letter or a further folder before the id stops the match.
test.each<[LinkRoute, string, string | undefined]>([
  ["ficha", "ficha.php?f=12#2x3", "fichasJs.loadFicha(12, 2, 3)"],
  ["ficha", "the-wire-f77#T4", "fichasJs.loadFicha(77, 4, false)"],
  ["ficha", "the-wire-f77", "fichasJs.loadFicha(77, false, false)"],
  ["ficha", "a-f12-f34", "fichasJs.loadFicha(34, false, false)"],
  ["ficha", "ficha.php?f=12&next=/a-f34", "fichasJs.loadFicha(12, false, false)"],
  ["ficha", "The-Wire-f77", undefined],
  ["ficha", "series/the-wire-f77", undefined],
  ["user", "user15", "actions.loadUser(15)"],
  ["user", "users", undefined],
  ["list", "las-mejores-l3?orden=2", "actions.loadList(3)"],
  ["vod", "the-office-s8", 'mirvela.loadPage("vod", "vod--8", {"id":"8"})'],
  ["comment", "comment9", 'actions.loadComment("9")'],
])("the %s address %s opens %s", (route, path, opened) => {
  for (const host of ["https://www.mirvela.example/", "http://m.mirvela.example/"]) {
    expect(linkAction(route, host + path, "https://www.mirvela.example")).toBe(opened);
  }
  expect(linkAction(route, `https://elsewhere.example/${path}`, "https://www.mirvela.example")).toBeUndefined();
});
