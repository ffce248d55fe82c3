/*
 * Checks which route linkRoute gives to an address.
 */
import { expect, test } from "vitest";
import { linkRoute } from "./linkRoute";

// Some names hold two candidates: in user1-f77 the ending wins over the beginning, and in
// a-f12-l34 the last ending wins. The app's own scheme gets no route, even with user15 behind it.
test.each([
  ["https://www.mirvela.example/ficha.php?f=12#2x3", "ficha"],
  ["https://www.mirvela.example/el-faro-f77#T4", "ficha"],
  ["https://www.mirvela.example/el-faro-f77.html", "ficha"],
  ["https://www.mirvela.example/user1-f77", "ficha"],
  ["https://www.mirvela.example/a-f12-l34", "list"],
  ["https://www.mirvela.example/claqueta-s8", "vod"],
  ["https://www.mirvela.example/user15", "user"],
  ["https://www.mirvela.example/comment9", "comment"],
  ["https://www.mirvela.example/", undefined],
  ["com.mirvela.app://user15", undefined],
])("%s is delivered as %s", (address, route) => {
  expect(linkRoute(address)).toBe(route);
});
