/*
 * Publishes the coming releases as a calendar or an Atom feed that other programs can read. The
 * key in the address is what tells whose feed it is, and the filters kept for that user choose the
 * releases. They are first turned into entries that suit both formats, and then written in the one
 * that was asked for.
 */
import { randomBytes } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";
import { Feed } from "feed";
import ical from "ical-generator";
import type { FeedPage } from "../../../src/discovery/whatsOn/releases/records.ts";
import { DAY, startOfDay } from "../../server/clock.ts";
import { part } from "../../server/part.ts";
import type { Service, State } from "../../server/state.ts";
import { WEB } from "../../server/webSite.ts";
import type { User } from "../../users/users.ts";
import { releaseDays, releaseFilters, toRelease } from "./releases.ts";

/**
 * What both formats are written from; the id has to be different for each entry of a feed.
 */
interface Entry {
  id: string;
  day: Date;
  title: string;
  description: string;
  link: string;
}

const keys = part(() => new Map<User, string>());

/** Whoever has it can read the user's feeds, and nothing else. */
export function feedKey(user: User, state: State): string {
  // The key is made the first time, 16 random bytes written as 32 hexadecimal digits. Later calls
  // return the same one, so the addresses already given out go on working.
  const key = keys(state).get(user) ?? randomBytes(16).toString("hex");
  keys(state).set(user, key);
  return key;
}

/** Answers `/feed/v1/<page>.<ics or atom>?ukfp=<key>` with the month to come, filtered as the user filters that page. */
export async function answerFeed(_: IncomingMessage, response: ServerResponse, url: URL, { state }: Service): Promise<void> {
  // An address that does not match leaves `page` undefined and is answered with 404; a known page
  // with a missing or unknown key gets 403.
  const [, page, format] = /^\/feed\/v1\/(calendar|coming_soon)\.(ics|atom)$/.exec(url.pathname) ?? [];
  const [user] = [...keys(state)].find(([, key]) => key === url.searchParams.get("ukfp")) ?? [];
  if (!page || !user) return void response.writeHead(page ? 403 : 404).end();
  const name = `Mirvela: ${page === "calendar" ? "Calendario" : "Próximos estrenos"}`;
  const entries = entriesOf(page as FeedPage, user, state);
  const [type, body] =
    format === "ics" ? ["text/calendar", toCalendar(name, entries)] : ["application/atom+xml", toAtom(name, entries)];
  response.writeHead(200, { "content-type": `${type}; charset=utf-8` }).end(body);
}

function entriesOf(page: FeedPage, user: User, state: State): Entry[] {
  // The viewer is the owner of the key, so both the filters and the title records are that user's.
  const viewer = { state, user };
  const today = startOfDay(state.clock.now());
  // The end is not included, so the feed covers 31 days, beginning with today.
  return releaseDays(viewer, releaseFilters[page].of(viewer), today, today + 31 * DAY).flatMap(([day, premieres]) =>
    premieres.map((premiere) => {
      // A title can come out on one day in two countries, so the id below is made of the day, the
      // type and the country as well as the address.
      const { ficha, type, country, typeText, countryText, langText } = toRelease(premiere, viewer);
      // `day` is a local midnight in seconds. Two hours ahead of universal time, the midnight that
      // begins 5 May is still 22:00 on 4 May there, so the date is read in local time and rebuilt
      // below as a universal one.
      const local = new Date(day * 1000);
      return {
        id: `${ficha.url}#${day}-${type}-${country}`,
        // A whole day is written by its date in universal time.
        day: new Date(Date.UTC(local.getFullYear(), local.getMonth(), local.getDate())),
        title: [ficha.episodeComment, ficha.title].filter(Boolean).join(" "),
        description: [typeText, countryText, langText].join(" - "),
        link: ficha.url!,
      };
    }),
  );
}

function toCalendar(name: string, entries: Entry[]): string {
  const events = entries.map(({ id, day, title, description, link }) => ({
    id,
    start: day,
    allDay: true,
    summary: title,
    description,
    url: link,
  }));
  return ical({ name, prodId: { company: "Mirvela", product: "Estrenos", language: "ES" }, events }).toString();
}

function toAtom(title: string, entries: Entry[]): string {
  const feed = new Feed({ id: `${WEB}/`, title, author: { name: "Mirvela" }, copyright: "Mirvela" });
  // The feed library calls the day `date`; the other fields already have the names it expects.
  for (const { day, ...entry } of entries) feed.addItem({ ...entry, date: day });
  return feed.atom1();
}
