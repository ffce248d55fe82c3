/*
 * Checks the wording of a chat's message count and the grouping of air dates by country.
 */
import { expect, test } from "vitest";
import { fichaAirDatesPrepare, messagesText } from "./infoRules";
import type { AirDate } from "./records";

// Last week's count wins if it isn't 0: 1 and 9 read as 1. With 0 the total takes over, and 0
// itself takes the plural.
test.each([
  [1, 9, "1 mensaje en la última semana"],
  [2, 9, "2 mensajes en la última semana"],
  [0, 1, "1 mensaje en total"],
  [0, 0, "0 mensajes en total"],
])("a chat with %i messages last week and %i in all reads %s", (messagesLastWeek, totalMessages, text) => {
  expect(messagesText({ messagesLastWeek, totalMessages, messagesToSee: 0, userIsInChat: false })).toBe(text);
});

test("dates are gathered under their country's first place", () => {
  // The cast allows dates with just the two fields that matter here.
  const [spanish, chilean, catalan] = [
    ["España", "es"],
    ["Chile", "es"],
    ["España", "ca"],
  ].map(([country, lang]) => ({ country, lang }) as AirDate);
  // The Catalan date joins the Spanish one although Chile stands between them.
  expect(fichaAirDatesPrepare([spanish!, chilean!, catalan!])).toEqual([
    { country: "España", langs: [spanish, catalan] },
    { country: "Chile", langs: [chilean] },
  ]);
});
