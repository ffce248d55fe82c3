/*
 * Keeps what members recommend to each other and works out each user's personalised list.
 * Recommendations are held in one list for the whole state and picked by their receiver. A
 * personalised list is made when it is first read and then stays the same, even if the scores
 * change, until `makeAffinity` is called again.
 */
import { Random } from "../catalogue/random.ts";
import type { Title } from "../catalogue/title.ts";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";

export interface Recommendation {
  id: number;
  by: User;
  to: User;
  title: Title;
}

class Recommendations {
  /** The newest first. */
  private all: Recommendation[] = [];
  /**
   * It only grows, so the id of a deleted recommendation is not given to another.
   */
  private lastId = 0;

  /** Every member starts with some from three of his friends. */
  constructor({ users, relations, catalogue }: State) {
    for (const to of users.all) {
      const random = new Random(to.id * 29);
      for (const by of relations.friendsOf(to).slice(1, 4)) {
        for (const title of random.some(catalogue.titles.slice(0, 60), random.int(2, 6))) this.add(by, to, title);
      }
    }
  }

  to(user: User): Recommendation[] {
    return this.all.filter(({ to }) => to === user);
  }

  add(by: User, to: User, title: Title): void {
    // Recommending the same title to the same friend again replaces the earlier entry, which moves
    // to the front with a new id.
    const others = this.all.filter((each) => each.by !== by || each.to !== to || each.title !== title);
    this.all = [{ id: ++this.lastId, by, to, title }, ...others];
  }

  delete(user: User, id: number): void {
    // Both have to match: an id that belongs to another receiver deletes nothing.
    this.all = this.all.filter((each) => each.to !== user || each.id !== id);
  }
}

export const recommendationsOf = part((state) => new Recommendations(state));

/** The personalised lists that were made, with how many scores each was made of. */
const affinities = part(() => new Map<User, { scores: number; titles: Title[] }>());

/** Good titles that the user has not marked, of the genres that he gives the best scores. */
export function makeAffinity(state: State, user: User) {
  const { titleScores, marks } = user.library;
  const liking = new Map<number, number>();
  for (const [id, score] of titleScores) {
    // A 6 is neutral: a 9 adds 3 to each genre of the title and a 4 takes away 2.
    for (const genre of state.catalogue.title(id)?.genres ?? []) liking.set(genre, (liking.get(genre) ?? 0) + score - 6);
  }
  // The floor of 1 avoids dividing by zero, or by a negative number, when no genre is liked.
  const most = Math.max(1, ...liking.values());
  // The best liked of the title's genres adds at most 1. With a rating of 7, a popularity of 100
  // and the favourite genre at full weight, it is 7 + 0.2 + 1 = 8.2.
  const weight = ({ genres, rating, popularity }: Title) =>
    rating + popularity / 500 + Math.max(...genres.map((genre) => liking.get(genre) ?? 0)) / most;
  // With no scores the list is empty, which the home screen takes as a taste not yet known.
  // `filter` gives a new array, so the sort below leaves the catalogue alone.
  const unseen = titleScores.size ? state.catalogue.titles.filter(({ id, votes }) => votes && !marks.has(id)) : [];
  const made = { scores: titleScores.size, titles: unseen.sort((one, other) => weight(other) - weight(one)).slice(0, 120) };
  affinities(state).set(user, made);
  return made;
}

export const affinityOf = (state: State, user: User) => affinities(state).get(user) ?? makeAffinity(state, user);
