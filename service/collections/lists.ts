/*
 * Keeps the lists in memory and holds the rules for who may see and change them. The map starts
 * with the sample lists, and its entries are live objects that other modules change directly.
 * Handlers reach them through visibleList or visibleLists, ask permissionsOf before changing
 * titles, and use toList to turn a stored list into the record that is sent.
 */
import type { List, Permissions } from "../../src/collections/records.ts";
import { posterImage } from "../pictures/images.ts";
import { codes, found, refuse } from "../server/endpoint.ts";
import { part } from "../server/part.ts";
import type { Viewer } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { makeLists } from "./sampleLists.ts";
import type { Shelf } from "./shelf.ts";

export interface StoredList {
  id: number;
  name: string;
  description: string;
  owner: User;
  isPrivate: boolean;
  /** The owner is told of comments. */
  notifications: boolean;
  created: number;
  titles: Shelf;
  collaborators: Map<User, Permissions>;
  followers: Set<User>;
  /** Followers who are none of the members that can log in. */
  otherFollowers: number;
  /**
   * Zero, together with zero votes, stands for a list that nobody has rated.
   */
  rating: number;
  votes: number;
}

/** All lists by id, the oldest first. */
export const listsOf = part((state) => new Map(makeLists(state).map((list) => [list.id, list])));

/**
 * A public list is open even to a viewer without a user. For a private one, following is not
 * enough: only the owner and the collaborators see it.
 */
export const maySeeList = (list: StoredList, user?: User): boolean =>
  !list.isPrivate || (user !== undefined && (list.owner === user || list.collaborators.has(user)));

/**
 * The result is a new array, which callers may sort or reverse without disturbing the stored
 * order.
 */
export const visibleLists = ({ state, user }: Viewer): StoredList[] =>
  [...listsOf(state).values()].filter((list) => maySeeList(list, user));

/** The list that a request names, unless it is kept from the one who asks. */
export function visibleList({ state, user }: Viewer, id: number): StoredList {
  // Existence is checked before visibility, so a missing list and a private one are handled apart.
  const list = found(listsOf(state).get(id));
  if (!maySeeList(list, user)) throw refuse(codes.private);
  return list;
}

/**
 * The places mean add, remove own and remove all. Owners need no entry, and whoever is neither
 * owner nor collaborator gets three zeros.
 */
export const permissionsOf = (list: StoredList, user: User): Permissions =>
  list.owner === user ? [1, 1, 1] : (list.collaborators.get(user) ?? [0, 0, 0]);

export const followersOf = (list: StoredList): number => list.followers.size + list.otherFollowers;

/**
 * Shows up to four posters, from the titles that came first. Following is false for a viewer
 * without a user.
 */
export function toList(list: StoredList, { user }: Viewer): List {
  const { id, name, rating, votes, titles, owner } = list;
  return {
    id,
    name,
    rating,
    votes,
    fichasInList: titles.size,
    followers: followersOf(list),
    images: [...titles.keys()].slice(0, 4).map(posterImage),
    user: { following: user !== undefined && list.followers.has(user), rating: 0 },
    by: owner.ref,
  };
}
