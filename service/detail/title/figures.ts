/** What all users together make of a title: the catalogue's own crowd, and the members on top of it. */
import type { Popularity, TitleInfo } from "../../../src/detail/title/records.ts";
import type { Mark } from "../../../src/titles/records.ts";
import { Random } from "../../catalogue/random.ts";
import { kinds, type Title } from "../../catalogue/title.ts";
import { DAY } from "../../server/clock.ts";
import type { State } from "../../server/state.ts";

/** Votes spread around the average; they add up to the title's count. */
export function votesByScore(title: Title, { scores }: State): Record<number, number> {
  const { rating, votes } = scores.of("title", title);
  // A bell curve around the rating: for 7, score 7 weighs 1.012 and score 9 about 0.32. The added
  // 0.012 keeps distant scores from vanishing when there are many votes.
  const weights = Array.from({ length: 10 }, (_, i) => Math.exp(-((i + 1 - rating) ** 2) / 3.4) + 0.012);
  const sum = weights.reduce((all, weight) => all + weight);
  const counts = weights.map((weight) => Math.floor((votes * weight) / sum));
  // Rounding down leaves some votes over, and these go to the score nearest the average, so the
  // sum is exact. The lower bound of 1 keeps a rating of 0 from pointing before the array.
  counts[Math.max(Math.round(rating), 1) - 1]! += votes - counts.reduce((all, count) => all + count);
  return Object.fromEntries(counts.flatMap((count, i) => (count ? [[i + 1, count]] : [])));
}

/**
 * Each count is a share of the catalogue's votes plus the members who hold that mark now. With
 * 1000 votes and a rating of 8, pending starts at 650 and favorite at 262, since 0.8 to the sixth
 * is about 0.262. A film's following has no share and counts members alone.
 */
export function markCounts(title: Title, { users }: State): Record<Mark, number> {
  const count = (mark: Mark, share: number) =>
    Math.round(title.votes * share) + users.all.filter(({ library }) => library.marks.get(title.id)?.mark === mark).length;
  return {
    following: count("following", title.run ? 1.3 : 0),
    pending: count("pending", 0.65),
    favorite: count("favorite", (title.rating / 10) ** 6),
    viewed: count("viewed", 1.7),
    abandoned: count("abandoned", 0.04),
  };
}

/**
 * A place is one more than the number of titles strictly ahead, so equals share it. Popularity is
 * compared across the whole catalogue, rating only within the same kind, and a title without votes
 * gets rating place 0.
 */
export function places(title: Title, { catalogue }: State): Pick<TitleInfo, "popularityPos" | "ratingPos"> {
  const place = (isAhead: (other: Title) => boolean) => catalogue.titles.filter(isAhead).length + 1;
  return {
    popularityPos: place(({ popularity }) => popularity > title.popularity),
    ratingPos: title.votes && place(({ kind, rating }) => kind === title.kind && rating > title.rating),
  };
}

/** The last thirty days, which wander up to today's place. */
export function popularityOf(title: Title, today: number, { clock }: State): Popularity[] {
  // The seed depends on the title's id alone, not on the day.
  const random = new Random(title.id * 29);
  let position = today;
  // Walks backwards from today, whose place is left untouched, and is reversed at the end so that
  // the oldest day comes first. The spread grows with the place: 2 at place 40, 11 at place 400.
  // `position` stays unrounded between steps, so rounding errors don't build up.
  const days = Array.from({ length: 30 }, (_, ago) => {
    if (ago) position = Math.max(1, position + random.around(0.4, 1 + today / 40));
    return { position: Math.round(position), date: clock.date(clock.today - ago * DAY) };
  });
  return days.reverse();
}

/** Only of films, and not of all. */
export function moneyOf(title: Title): Pick<TitleInfo, "budget" | "revenue"> {
  // Zero means that no figure is given.
  if (title.kind !== kinds.film || title.id % 5 === 0) return { budget: 0, revenue: 0 };
  const random = new Random(title.id * 31);
  // The budget must be drawn before the revenue, as both take from the same sequence. A draw of 50
  // gives 5,000,000; a `next()` of 0.2 then makes the revenue 1.4 times that, 7,000,000. Without
  // votes the revenue is 0.
  const budget = random.int(8, 400) * 100_000;
  return { budget, revenue: title.votes && Math.round(budget * (0.4 + 5 * random.next())) };
}
