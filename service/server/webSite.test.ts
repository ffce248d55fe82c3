/*
 * Checks that an address built by `webPage` leads the app's link code back to the right screen,
 * from outside and from within a text.
 */
import { expect, test } from "vitest";
import { inAppAction } from "../../src/community/text/links";
import { linkRoute } from "../../src/platform/phone/linkRoute";
import { linkAction } from "../../src/shell/entry/linkTargets";
import { WEB, webPage } from "./webSite";

// The names cover accents, punctuation and digits alone: "1984" gives `1984-f12`, where 12 must be
// taken as the id.
test.each([
  ["Línea Nueve", "f12", "fichasJs.loadFicha(12"],
  ["¿Quién invitó a Andrés?", "f12", "fichasJs.loadFicha(12"],
  ["1984", "f12", "fichasJs.loadFicha(12"],
  ["Para un domingo de lluvia", "l12", "actions.loadList(12"],
  ["Butaca+", "s12", 'mirvela.loadPage("vod", "vod--12"'],
] as const)("the app opens the web page of %s (%s), from outside and within a text", (name, id, opened) => {
  const address = webPage(name, id);
  expect(linkAction(linkRoute(address)!, address, WEB)).toContain(opened);
  expect(inAppAction(address, WEB)).toContain(opened);
});
