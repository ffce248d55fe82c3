/*
 * Makes the lists that the service starts with: a few written by hand, then one for each pairing
 * of a theme and an occasion. All the chance comes from a single generator with a constant seed,
 * which makeLists hands on to makeList. Every draw moves that generator on, so adding, removing or
 * reordering draws changes the lists made afterwards. Times are counted back from the clock's
 * today.
 */
import type { Permissions } from "../../src/collections/records.ts";
import type { GenreKey } from "../catalogue/genres.ts";
import { Random } from "../catalogue/random.ts";
import { DAY } from "../server/clock.ts";
import type { State } from "../server/state.ts";
import type { StoredList } from "./lists.ts";

interface Sample {
  name: string;
  owner: number;
  /** Without one the list holds the best known titles. */
  genre?: GenreKey;
  /**
   * Left out, it is drawn between 6 and 40.
   */
  size?: number;
  description?: string;
  isPrivate?: boolean;
  /**
   * Keyed by user id; the rights are add, remove own and remove all.
   */
  collaborators?: Record<number, Permissions>;
}

/** Ids count from 1. The demo user owns the first two, and collaborates on the next three with fewer and fewer rights. */
const byHand: Sample[] = [
  {
    name: "Para un domingo de lluvia",
    owner: 7,
    size: 19,
    description: "Manta, sofá y nada que hacer.\nSe admiten sugerencias, siempre que no den miedo.",
    collaborators: { 11: [1, 1, 0], 12: [1, 1, 1] },
  },
  { name: "Placeres culpables", owner: 7, genre: "romance", size: 6, isPrivate: true },
  {
    name: "Cineclub de los jueves",
    owner: 11,
    size: 14,
    description: "Una por semana, elige quien trae la cena.",
    collaborators: { 7: [1, 1, 0], 13: [1, 1, 0] },
  },
  { name: "Maratón de verano", owner: 12, genre: "aventura", size: 9, isPrivate: true, collaborators: { 7: [1, 0, 0] } },
  { name: "Imprescindibles del suspense", owner: 15, genre: "suspense", size: 120, collaborators: { 7: [0, 0, 0] } },
  { name: "Las de siempre", owner: 22, size: 5, description: "De confianza y sin sorpresas." },
];

/**
 * Ten themes with five occasions give 50 lists, which take the ids 7 to 56 after the six written
 * by hand.
 */
const themes: [GenreKey, string][] = [
  ["terror", "Terror"],
  ["comedia", "Comedias"],
  ["cienciaFiccion", "Ciencia ficción"],
  ["drama", "Dramas"],
  ["crimen", "Crímenes"],
  ["animacion", "Animación"],
  ["documental", "Documentales"],
  ["western", "Westerns"],
  ["misterio", "Misterios"],
  ["fantasia", "Fantasía"],
];
const occasions = [
  "para no dormir",
  "que hay que ver una vez en la vida",
  "de fin de semana",
  "que casi nadie conoce",
  "para empezar",
];
/**
 * Ids of the users who may own a generated list. The demo user, 7, is absent, so he owns no more
 * than his two by hand.
 */
const makers = [2, 11, 12, 13, 14, 15, 16, 17, 18, 21, 50];

/**
 * Owners of the generated lists are drawn first, before the details of any list. The handwritten
 * samples must stay in front, since ids follow from position.
 */
export function makeLists(state: State): StoredList[] {
  const random = new Random(8110);
  const others = occasions.flatMap((occasion) =>
    themes.map(([genre, theme]): Sample => ({ name: `${theme} ${occasion}`, genre, owner: random.pick(makers) })),
  );
  return [...byHand, ...others].map((sample, i) => makeList(sample, i + 1, random, state));
}

function makeList(sample: Sample, id: number, random: Random, { users, catalogue, clock }: State): StoredList {
  const { name, genre, size = random.int(6, 40), description = "", isPrivate = false } = sample;
  const owner = users.withId(sample.owner)!;
  // Object keys are strings, so they become numbers again before the lookup.
  const collaborators = new Map(
    Object.entries(sample.collaborators ?? {}).map(([user, rights]) => [users.withId(Number(user))!, rights]),
  );
  // The owner and the collaborators who may add take turns. In the first list the titles come from
  // 7, 11, 12, then 7 again.
  const adders = [owner, ...[...collaborators].filter(([, [mayAdd]]) => mayAdd).map(([user]) => user)];
  // The filter makes a new array, so the sort below leaves the catalogue's own order alone.
  const fitting = catalogue.titles.filter((title) => (genre ? title.genreKeys.includes(genre) : title.scene));
  // The pool is twice the wanted size: a list of 19 draws from the 38 best known titles that fit,
  // so lists with the same genre can differ.
  const known = fitting.sort((one, other) => other.popularity - one.popularity).slice(0, size * 2);
  // Titles come one a day, so the list must be older than its size in days. With six titles it
  // begins at least 7 days ago, and the last one came at least 2 days ago.
  const created = clock.today - random.int(size + 1, 900) * DAY;
  const titles = random
    .some(known, size)
    .map((title, i) => [title.id, { by: adders[i % adders.length]!, time: created + i * DAY }] as const);
  // Private lists get no followers, and neither the owner nor new users are drawn. The draw comes
  // last in the condition, so it is made only for users who pass the other tests.
  const followers = users.all.filter((user) => !isPrivate && user !== owner && !user.isNew && random.chance(0.08));
  // The cube makes small numbers common: a draw of 0.5 gives 300 followers, one of 0.9 gives 1750.
  const otherFollowers = isPrivate ? 0 : Math.round(random.next() ** 3 * 2400);
  // One vote for every twelve such followers, so 300 give 25. Below twelve there are no votes, and
  // the rating stays 0 without a draw.
  const votes = Math.floor(otherFollowers / 12);
  return {
    id,
    name,
    description,
    owner,
    isPrivate,
    notifications: true,
    created,
    titles: new Map(titles),
    collaborators,
    followers: new Set(followers),
    otherFollowers,
    rating: votes && random.int(580, 940) / 100,
    votes,
  };
}
