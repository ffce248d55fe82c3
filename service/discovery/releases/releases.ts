/*
 * Works out what comes out on each day and describes it for a viewer. The full list of premieres
 * is built from the catalogue for a state, without regard to who looks at it; `releaseDays` then
 * cuts a range out of it and applies the viewer's filters, and `toRelease` writes each premiere as
 * the client wants it. Days are identified throughout by the time in seconds at which they start.
 */
import type { Release, ReleaseFilters } from "../../../src/discovery/whatsOn/releases/records.ts";
import { countries, SPAIN } from "../../catalogue/countries.ts";
import type { EpisodeData } from "../../catalogue/seasons.ts";
import { episodeLabel } from "../../catalogue/seasons.ts";
import type { Title } from "../../catalogue/title.ts";
import { DAY, startOfDay } from "../../server/clock.ts";
import { part } from "../../server/part.ts";
import { toFicha, type Viewer } from "../../titles/fichas.ts";
import { savedFilters } from "../savedFilters.ts";
import { isTypeMarked } from "../typeMarked.ts";

/** A title, or some of its episodes, coming out somewhere. */
export interface Premiere {
  type: keyof typeof typeTexts;
  country: number;
  title: Title;
  episodes: EpisodeData[];
}

const typeTexts = { 1: "Cines", 2: "Bajo demanda", 3: "Capítulos" };
/** Less popular series are only listed for those who have marked them. */
const WELL_KNOWN = 120;

const usual: ReleaseFilters = { onlyMine: false, fichaType: [1, 2, 3], typeMarked: [] };
/**
 * Each screen has a memory of its own, so filtering one does not change the other.
 */
export const releaseFilters = { calendar: savedFilters(usual), coming_soon: savedFilters(usual) };

/** By their day, the best known titles first. */
const premieres = part(({ catalogue }) => {
  const days = new Map<number, Premiere[]>();
  const add = (time: number, premiere: Premiere) => {
    const day = startOfDay(time);
    const all = days.get(day) ?? [];
    // Episodes of one title that come out on the same day are gathered in a single premiere.
    const same = all.find(({ title, type }) => title === premiere.title && type === 3);
    if (same) same.episodes.push(...premiere.episodes);
    else days.set(day, [...all, premiere]);
  };
  // `add` appends to its day, so going through the titles by popularity is what leaves each day in
  // that order.
  for (const title of catalogue.titles.toSorted((one, other) => other.popularity - one.popularity)) {
    // The episodes of a title with offers count as coming out in Spain; otherwise, in the title's
    // own country.
    const country = title.offers.length ? SPAIN : title.country;
    for (const episode of catalogue.episodesOf(title)) add(episode.date, { type: 3, country, title, episodes: [episode] });
    // What follows is for titles without a run: they come out in cinemas, and on demand 90 days
    // later.
    if (title.run) continue;
    // The `Set` keeps a Spanish title from being listed twice in cinemas.
    for (const country of new Set([SPAIN, title.country])) add(title.released, { type: 1, country, title, episodes: [] });
    add(title.released + 90 * DAY, { type: 2, country: SPAIN, title, episodes: [] });
  }
  return [...days].sort(([one], [other]) => one - other);
});

/** The days from `from` up to `to` on which something comes out that passes the filters, in their order. */
export function releaseDays(viewer: Viewer, filters: ReleaseFilters, from: number, to: number): [number, Premiere[]][] {
  const kinds = filters.fichaType.map(Number);
  // No kinds means all of them. With `onlyMine` the marks decide alone; without it, titles that
  // have no run pass, and the others need a popularity above 120 or the viewer's mark.
  const passes = ({ title }: Premiere): boolean =>
    (!kinds.length || kinds.includes(title.kind)) &&
    (filters.onlyMine
      ? isTypeMarked(filters.typeMarked, viewer, title)
      : !title.run || title.popularity > WELL_KNOWN || isTypeMarked([], viewer, title));
  // The premieres are shared by all viewers, so the filters build new arrays. A day left with
  // nothing is dropped.
  return premieres(viewer.state)
    .filter(([day]) => day >= from && day < to)
    .map(([day, all]): [number, Premiere[]] => [day, all.filter(passes)])
    .filter(([, all]) => all.length);
}

export function toRelease({ type, country, title, episodes }: Premiere, viewer: Viewer): Release {
  const labels = episodes.map(episodeLabel);
  // Several episodes are shown as a range, from the first label to the last, and one by its own
  // label. With none it is undefined, and the feeds leave it out of the title.
  const episodeComment = labels.length > 1 ? `${labels[0]} - ${labels.at(-1)}` : labels[0];
  const isSpanish = country === SPAIN;
  return {
    type,
    typeText: typeTexts[type],
    country,
    countryText: countries.find(({ id }) => id === country)!.name,
    lang: isSpanish ? 2 : 1,
    langText: isSpanish ? "Español" : "V.O",
    ficha: { ...toFicha(title, viewer), episodeComment, episodes: episodes.map(({ name }) => ({ name })) },
  };
}
