/*
 * Puts the answer for a title into the types that the screen relies on, by rules built up from
 * small ones. The rule for the whole answer hands `info` to its own rule and treats the user, the
 * friends and the popularity in place. Fields that have no rule here are not converted here.
 */
import { listOf, optional, type Rule, recordOf, toFlag, toNumber, toText } from "../../app/api/door";
import type { DateRecord, Mark } from "../../titles/records";
import type { Named, Popularity, TitleDetail, TitleInfo, TitleUser } from "./records";

/**
 * Gives many fields the same rule: `all(toNumber, "id", "votes")` is `{ id: toNumber, votes:
 * toNumber }`. The cast brings back the field names, which `Object.fromEntries` loses.
 */
const all = <Value, Field extends string>(rule: Rule<Value>, ...fields: Field[]) =>
  Object.fromEntries(fields.map((field) => [field, rule])) as Record<Field, Rule<Value>>;

/**
 * Shared by genres and topics, whose ids go into the filters of links.
 */
const named = listOf(recordOf<Named>({ id: toNumber }));

/**
 * A new numeric, text or flag field of `TitleInfo` belongs in the matching `all` line, or it gets
 * no conversion here.
 */
const rightInfo = recordOf<TitleInfo>({
  ...all(toNumber, "id", "rating", "votes", "year", "seasons", "episodes", "duration", "countryId"),
  ...all(toNumber, "budget", "revenue", "popularityPos", "ratingPos", "comments", "dvd"),
  ...all(toText, "title", "url", "urlShort", "poster", "cover", "inCinemasCover"),
  ...all(toText, "durationText", "contentRating", "status", "endStatus", "sinopsis"),
  ...all(toFlag, "isSerie", "isDocumentary", "disableAds", "inCinemas", "inCinemasNow"),
  genres: named,
  topics: named,
  externalLinks: listOf(recordOf({})),
  inCinemasDate: optional(recordOf<DateRecord>({})),
  stats: recordOf(all(toNumber, "following", "pending", "favorite", "viewed", "abandoned", "lists")),
  // Scores from 0 on may come as a list.
  ratingVotes: (votes) => Object.fromEntries(Object.entries(votes || {}).map(([score, count]) => [score, toNumber(count)])),
});

/** The door for what the title's screen itself reads; each block of its tabs puts its own records right. */
export const rightDetail = recordOf<TitleDetail>({
  info: rightInfo,
  user: recordOf<TitleUser>({
    // A missing or null mark becomes an empty string. The cast checks nothing: an unknown name
    // passes as it is.
    marked: (mark) => (mark || "") as Mark | "",
    rating: toNumber,
    pendingEpisode: toNumber,
    note: recordOf({ htmlText: toText, markdownText: toText }),
  }),
  friends: recordOf<TitleDetail["friends"]>({ total: toNumber }),
  popularity: listOf(recordOf<Popularity>({ position: toNumber, date: recordOf({ text: toText }) })),
});
