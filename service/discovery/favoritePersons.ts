/*
 * Holds the favourite people and the scores of each user, one record per user within a state. The
 * record is made when it is first asked for, and other endpoints change its set and map directly.
 */
import type { PersonRef } from "../../src/community/people.ts";
import type { PersonData } from "../catalogue/people.ts";
import { Random } from "../catalogue/random.ts";
import { personImage } from "../pictures/images.ts";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";

/** What a member thinks of people. */
interface Opinions {
  favorites: Set<PersonData>;
  /** By the person's id. */
  scores: Map<number, number>;
}

const byMember = part(() => new Map<User, Opinions>());

export function opinionsOf(state: State, user: User): Opinions {
  const known = byMember(state).get(user);
  if (known) return known;
  // Whoever registered before today starts with four to seven favourites: user 10 gets 4 + 10 % 4
  // = 6. A newcomer starts with none.
  const count = user.registered < state.clock.today ? 4 + (user.id % 4) : 0;
  const favorites = new Set(new Random(user.id * 13).some(state.catalogue.people.all.slice(0, 300), count));
  const opinions = { favorites, scores: new Map() };
  // Without this the next call would build a new record and lose the changes made to this one.
  byMember(state).set(user, opinions);
  return opinions;
}

export const toPersonRef = ({ id, name }: PersonData): PersonRef => ({ id, name, image: personImage(id) });

export const favoritePersons = (state: State, user: User): PersonRef[] => [...opinionsOf(state, user).favorites].map(toPersonRef);
