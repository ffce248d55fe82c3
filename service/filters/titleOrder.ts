import { Random } from "../catalogue/random.ts";
import type { Title } from "../catalogue/title.ts";
import type { Score } from "../users/scores.ts";

/** Scores that a title needs before its average counts as much as everybody's. */
const RELIABLE = 400;
const TYPICAL = 6.2;

export interface OrderContext {
  now: number;
  score(title: Title): Score;
  /** Seed of the random order: the same for all pages of one list. */
  shuffle: number;
  /** The asking user's own score; 0 without one. */
  ownScore?(title: Title): number;
  /** When the title came into the collection that is listed. */
  added?(title: Title): number;
}

type Key = (title: Title, context: OrderContext) => number | string;

/** Titles without votes, or not yet out, come last wherever that is what counts. */
const reliable: Key = (title, { score }) => {
  const { rating, votes } = score(title);
  return votes ? (rating * votes + TYPICAL * RELIABLE) / (votes + RELIABLE) : Number.NaN;
};
const average: Key = (title, { score }) => score(title).rating || Number.NaN;
const own: Key = (title, { ownScore }) => ownScore?.(title) || Number.NaN;
const arrival: Key = (title, { added }) => added?.(title) ?? 0;
const chance: Key = ({ id }, { shuffle }) => new Random(id * 7 + shuffle).next();
const release: Key = ({ released }, { now }) => (released <= now ? released : Number.NaN);
const expiry: Key = ({ offers }, { now }) => {
  const dates = offers.map(({ expires }) => expires).filter((date) => date > now);
  return dates.length ? Math.min(...dates) : Number.NaN;
};

/** By what each order goes, and whether the highest comes first. */
const orders: Record<string, [key: Key, falling: boolean]> = {
  more_popular: [({ popularity }) => popularity, true],
  less_popular: [({ popularity }) => popularity, false],
  best_rating_reliable: [reliable, true],
  bad_rating_reliable: [reliable, false],
  newer: [release, true],
  last_update: [release, true],
  oldest: [release, false],
  about_to_expire: [expiry, false],
  az: [({ name }) => name, false],
  za: [({ name }) => name, true],
  best_rating: [average, true],
  bad_rating: [average, false],
  best_user_rating: [own, true],
  bad_user_rating: [own, false],
  last_added: [arrival, true],
  first_added: [arrival, false],
  shortest: [({ duration }) => duration, false],
  rand: [chance, false],
  real_rand: [chance, false],
};

const { compare } = new Intl.Collator("es");

export function sortTitles(titles: Title[], order: string, context: OrderContext): Title[] {
  const [key, falling] = orders[order] ?? orders.more_popular!;
  const keyed = titles.map((title) => ({ title, key: key(title, context) }));
  const isLast = (value: number | string): number => (Number.isNaN(value) ? 1 : 0);
  return keyed
    .sort((one, other) => {
      const last = isLast(one.key) - isLast(other.key);
      if (last || Number.isNaN(one.key)) return last;
      const rising = typeof one.key === "string" ? compare(one.key, String(other.key)) : one.key - Number(other.key);
      return falling ? -rising : rising;
    })
    .map(({ title }) => title);
}
