/*
 * Builds the converters that bring ids, counts and flags of titles, seasons and episodes to the
 * types in `records`. Small converters are shared and nested: a title's converter contains those
 * for its episode, season and user, and a folder's contains the title's. The inner ones are
 * declared first, because the outer ones read them while the module loads. Texts such as names
 * have no converter here.
 */
import { ifGiven, listOf, optional, recordOf, toFlag, toNumber } from "../app/api/door";
import type { AddedFicha, Availability, Episode, EpisodeEntry, EpisodeUser, Ficha, FichaUser, Folder, Season } from "./records";

/** The door for titles, seasons and episodes. The caches and `fichasToHtml` pass all that they get through it. */

const count = ifGiven(toNumber);
const score = { rating: count, votes: count };

const offers = ifGiven(listOf(recordOf<Availability>({ id: toNumber, user: recordOf({ hide: toFlag }) })));

const ownView = { rating: count, viewed: ifGiven(toFlag) };

export const rightEpisode = recordOf<Episode>({
  ...score,
  id: toNumber,
  fichaId: count,
  season: count,
  episode: count,
  availableIn: offers,
  user: optional(recordOf<EpisodeUser>(ownView)),
});

export const rightSeason = recordOf<Season>({
  ...score,
  id: toNumber,
  fichaId: count,
  season: count,
  episodes: listOf(recordOf<EpisodeEntry>({ id: toNumber, episode: toNumber, user: recordOf({ viewed: toFlag }) })),
  availableIn: offers,
  user: optional(recordOf<NonNullable<Season["user"]>>(ownView)),
});

export const rightFichaUser = recordOf<FichaUser>({ rating: count, viewedAvailableEpisodes: count });

export const rightFicha = recordOf<Ficha>({
  ...score,
  id: toNumber,
  isSerie: ifGiven(toFlag),
  year: count,
  lastAvailableEpisode: count,
  availableEpisodes: count,
  availableIn: offers,
  episode: optional(rightEpisode),
  // A season record is tried first, then a plain number: 3 stays 3, while 0 or what isn't a number
  // becomes undefined.
  season: (value) => optional(rightSeason)(value) ?? (toNumber(value) || undefined),
  user: optional(rightFichaUser),
});

export const rightAdded = listOf(recordOf<AddedFicha>({ id: toNumber, by: toNumber }));

const rightFolder = recordOf<Folder>({ id: toNumber, fichas: listOf(rightFicha) });

/** The titles and folders of a list, with whatever else its entries carry. */
export function rightTitles<Entry extends { isFolder?: boolean }>(list: readonly Entry[] | null | undefined): Entry[] {
  // `isFolder` is read before any conversion, since it decides which converter the entry gets;
  // without it the entry counts as a title.
  return listOf<unknown>((entry) => ((entry as Entry).isFolder ? rightFolder(entry) : rightFicha(entry)))(list) as Entry[];
}
