/*
 * Checks the rules of messaging that need no server: lines for senders and days, known messages,
 * dates, the pictures of notifications and the text on blocked recipients. The small builders
 * below make the records, and the tables pair each input with what has to come out.
 */
import { expect, test } from "vitest";
import { usersJoin, withDays, withSenders } from "./chat/itemRules";
import { arrivalDate, listDate } from "./chats/listDate";
import { clockTime } from "./dayRules";
import { withoutKnown } from "./live/known";
import { notificationPictures } from "./notifications/notificationPictures";
import { toNotification } from "./notifications/toNotification";
import { blockedText } from "./privateMessages/blockedText";
import type { ChatMessage } from "./records";

const user = (id: number) => ({ id, name: `U${id}`, avatar: `a${id}` });
/**
 * Without an `id` it stands for a local copy, one that the service hasn't numbered.
 */
const said = (by: number, id?: number): ChatMessage => ({ type: "message", id, text: "", by: user(by), date: { unix: 0 } });
const sender = (id: number): ChatMessage => ({ type: "user_data", user: user(id) });
const notice: ChatMessage = { type: "system_message", message: "" };

// The number is the sender of the last message already shown. A line is due when the sender
// changes, and again after a notice, even if the same one goes on.
test.each<[string, number | undefined, ChatMessage[], ChatMessage[]]>([
  ["the first message of all", undefined, [said(2)], [sender(2), said(2)]],
  ["the same sender goes on", 2, [said(2)], [said(2)]],
  [
    "several senders in one frame",
    2,
    [said(3), said(3), said(7), said(3)],
    [sender(3), said(3), said(3), said(7), sender(3), said(3)],
  ],
  ["the service has named him", 2, [sender(3), said(3)], [sender(3), said(3)]],
  ["after a notice", 2, [notice, said(2)], [notice, sender(2), said(2)]],
])("sender lines: %s", (_name, speaker, items, shown) => {
  // User 7 is the reader himself: his message gets no line, but it interrupts the other's, so
  // sender 3 is named again after it.
  expect(withSenders(items, speaker, 7)).toEqual(shown);
});

test("each later day gets one line, above the sender's; what comes late gets none", () => {
  const day = (text: string): ChatMessage => ({ type: "day", date: { text } });
  // Here an id serves as the day of its message, counted from 1 January 1970. Day 4 is already on
  // screen and day 6 is today.
  const items = [said(2, 4), sender(3), said(3, 5), said(3, 4), notice, said(7, 6), said(2, 5), said(2, 6)];
  // Day 5 is 6 January and gets its line above sender(3), not between him and his message. The
  // later messages of days 4 and 5 come after a newer day and get none, and the second one of day
  // 6 finds its line there.
  const lines = [day("6 de enero de 1970"), ...items.slice(1, 5), day("Hoy"), ...items.slice(5)];
  expect(withDays(items, 4, 6, ({ id }) => id!)).toEqual([items[0], ...lines]);
});

test.each<[string, ChatMessage[], ChatMessage[]]>([
  ["goes with what stands before it", [sender(2), said(2, 5), sender(3), said(3, 6)], [sender(3), said(3, 6)]],
  ["leaves the older ones around it", [said(2, 4), said(2, 5), said(2, 3), notice], [said(2, 4), said(2, 3), notice]],
  ["is never a local copy", [notice, said(7)], [notice, said(7)]],
])("a known message %s", (_name, items, news) => {
  // Only id 5 is known. The sender's line before it goes too, as it would otherwise stand above
  // nothing of his.
  expect(withoutKnown(items, (id) => id === 5)).toEqual(news);
});

test("readers, hours and the date of a row", () => {
  expect([1, 2, 5].map((count) => usersJoin(["A", "B"], count))).toEqual(["A", "A y B", "A, B y 3 más"]);
  // 23:05 with an offset of 7200 seconds is 25:05, which has to wrap round to 01:05.
  expect(clockTime(23 * 3600 + 5 * 60, 7200)).toBe("01:05");
  const date = { unix: 1, hour: "hour", nowDiff: "nowDiff", text: "text" };
  expect([1, 25, 49].map((hours) => listDate(date, hours * 3600))).toEqual(["hour", "nowDiff", "text"]);
  expect(listDate({}, 5)).toBeUndefined();
  // The arrival is at 01:00 UTC, so 03:00 with the offset. It is looked at 0, 1, 25 and 49 hours
  // later.
  const arrivals = [0, 1, 25, 49].map((hours) => arrivalDate({ unix: 3600 }, (1 + hours) * 3600, 7200));
  expect(arrivals).toEqual(["Ahora", "03:00", "1 ene 1970", "1 ene 1970"]);
});

// A section may come as text, as "4" does here, and records may be null. Of several titles the
// last one gives the poster. An `image` counts only for a section without a rule of its own: 12
// shows it, 6 doesn't.
test.each([
  [
    { section: "4", recommendation: { by: user(1), fichas: [{ poster: "first" }, { poster: "last" }] } },
    { avatar: "a1", poster: "last" },
  ],
  [{ section: 4, recommendation: { by: null, fichas: null } }, {}],
  [{ section: 6, list: { addedFichas: false }, image: "own" }, {}],
  [{ section: 5, comment: null }, {}],
  [
    { section: 11, site: { image: "logo" }, ficha: { poster: "p" } },
    { site: "logo", poster: "p" },
  ],
  [{ section: 12, image: "own" }, { image: "own" }],
])("pictures of the notification %j", (record, pictures) => {
  // toEqual passes over properties that are undefined, so `{}` also stands for pictures whose
  // fields are all undefined.
  expect(notificationPictures(toNotification(record))).toEqual(pictures);
});

// A name is the user's own text, so its angle brackets have to come out escaped, inside the bold
// tags that are real markup.
test("those who have blocked the sender are named as text", () => {
  expect(blockedText(["<i>"])).toContain("el usuario <b>&lt;i&gt;</b> te tiene bloqueado");
  expect(blockedText(["A", "B", "C"])).toContain("los usuarios <b>A</b>, <b>B</b> y <b>C</b> te tienen bloqueado");
});
