import { mirvela } from "../app/mirvela";
import type { List } from "../collections/records";
import { actions } from "../ui/actions";
import type { UserRef } from "./records";

/** What the service sends of a record; the caches take whatever fields come. */
type Known<Data extends { id: number }> = Partial<Data> & { id: number };

type Collection<Entry> = Entry[] | Record<string, Entry>;

export interface PersonRef {
  id: number;
  name: string;
  image: string;
}

/** Everybody and every list that an answer has named in this run, by id, and the ways to their screens. */
const members = {
  usersData: {} as Record<number, Known<UserRef>>,
  personsData: {} as Record<number, Known<PersonRef>>,
  listsData: {} as Record<number, Known<List>>,

  setUsersData(users: Collection<Known<UserRef>>): void {
    keepAll(actions.usersData, users);
  },

  setPersonsData(persons: Collection<Known<PersonRef>>): void {
    keepAll(actions.personsData, persons);
  },

  setListsData(lists: Collection<Known<List>>): void {
    keepAll(actions.listsData, lists);
  },

  loadUser(userId: number | string): void {
    if (isOnScreen("user", userId)) return;
    closeSidePanels();
    mirvela.loadPage("user", `user--${userId}`, { id: userId });
  },

  loadPerson(personId: number): void {
    if (!isOnScreen("person", personId)) mirvela.loadPage("person", `person--${personId}`, { id: personId });
  },

  loadComment(commentId: number | string, focusForm = false): void {
    if (isOnScreen("comment", commentId)) return;
    closeSidePanels();
    mirvela.loadPage("comment", `comment--${commentId}`, { id: commentId, focusForm });
  },

  loadList(listId: number | string, created = false): void {
    mirvela.loadPage("list", `list--${listId}`, { id: listId, created });
    mirvela.rightMenu(false);
  },

  ratingColor(value: number | string = 0): string {
    const rating = Number(value);
    return ratingColors.find(([lowest]) => rating >= lowest)?.[1] ?? "black";
  },
};

export type People = typeof members;
Object.assign(actions, members);

/** They say who is whose friend and who follows what. */
mirvela.onLogout.people = () => void Object.assign(actions, { usersData: {}, personsData: {}, listsData: {} });

const ratingColors: [lowest: number, colour: string][] = [
  [9, "green"],
  [7, "chartreuse"],
  [5, "yellow"],
  [3, "orange"],
  [1, "red"],
];

/** A new record becomes the entry itself, so that whoever else holds it sees later changes. */
function keepAll<Entry extends { id: number }>(cache: Record<number, Entry>, records: Collection<Entry>): void {
  for (const record of Object.values(records)) {
    // Any other id could name what all objects inherit.
    const id = Number(record.id);
    if (Number.isNaN(id)) continue;
    const known = cache[id];
    if (known) Object.assign(known, record);
    else cache[id] = record;
  }
}

function isOnScreen(page: string, id: number | string): boolean {
  const { page: current, parameters } = mirvela.currentPageData;
  return current === page && Boolean(parameters) && String((parameters as { id?: unknown }).id) === String(id);
}

function closeSidePanels(): void {
  mirvela.rightMenu(false);
  mirvela.leftMenu(false);
}
