import { listOf } from "../app/api/door";
import { mirvela } from "../app/mirvela";
import type { PageIndex } from "../app/types";
import { copy } from "../app/values/values";
import { fichasJs } from "./fichasJs";
import { withOwnChanges } from "./marks/ownChanges";
import type { Episode, Ficha, FichaUser, Folder, Season } from "./records";
import { rightEpisode, rightFicha, rightFichaUser, rightSeason, rightTitles } from "./rightRecords";
import { type CachedFicha, keepRecord, mergeRecord, mergeTitle } from "./titleMerge";

/** What the title screen's answer tells of the title itself. */
export interface FichaAnswer {
  info?: Partial<Ficha>;
  user?: Pick<FichaUser, "marked" | "rating">;
}

const emptyCaches = () => ({
  fichasData: {} as Record<number, CachedFicha>,
  /** Episodes that came inside the titles of a list, with their offers. */
  fichasDataEpisode: {} as Record<number, Episode>,
  foldersData: {} as Record<number, Folder>,
  /** Folders of filtered lists hold other titles on each page. */
  foldersDataFiltered: {} as Record<PageIndex, Record<number, Folder>>,
  /** Seasons by title. */
  seasonsData: {} as Record<number, Season[]>,
  seasonData: {} as Record<number, Season>,
  episodeData: {} as Record<number, Episode>,
  /** By title, the episode that the user has to see next; 0 when he is up to date. */
  nextEpisodes: {} as Record<number, number>,
});

/** Every title, folder, season and episode that an answer has carried in this run, by id. */
const members = {
  ...emptyCaches(),

  /** Without `noCopy` the caller's records are neither changed nor shared. */
  setFichasData(list: (Ficha | Folder)[], filterKey: PageIndex | false = false, noCopy = false): void {
    const { fichasData, fichasDataEpisode } = fichasJs;
    for (const record of rightTitles(noCopy ? list : copy(list))) {
      if (record.isFolder) {
        keepFolder(record, filterKey);
        fichasJs.setFichasData(record.fichas, false, true);
        continue;
      }
      if (record.episode) keepRecord(fichasDataEpisode, record.episode);
      fichasData[record.id] = mergeTitle(fichasData[record.id], withOwnChanges(record));
    }
  },

  setFichasDataFromFicha(answer: FichaAnswer): void {
    const info = rightFicha(Object.fromEntries(titleFields.map((name) => [name, answer.info?.[name]])));
    if (info.id <= 0) return;
    const known = fichasJs.fichasData[info.id] ?? ({ user: { viewedAvailableEpisodes: 0 } } as CachedFicha);
    fichasJs.fichasData[info.id] = known;
    const { user, ...title } = withOwnChanges({ ...info, user: rightFichaUser({ ...answer.user }) });
    mergeRecord<Ficha>(known, title);
    mergeRecord(known.user, { marked: user.marked, rating: user.rating });
  },

  setSeasonsData(titleId: number, seasons: Season[]): void {
    const own = listOf(rightSeason)(copy(seasons));
    fichasJs.seasonsData[titleId] = own;
    for (const season of own) if (season.id > 0) keepRecord(fichasJs.seasonData, season);
  },

  setEpisodesData(episodes: Episode[]): void {
    for (const episode of listOf(rightEpisode)(copy(episodes))) {
      keepRecord(fichasJs.episodeData, withOwnChanges(episode, "episode"));
    }
  },

  setSeasonDataFromSeason(season: Season): void {
    const { id, name, rating, votes, user } = rightSeason(copy(season));
    const known = fichasJs.seasonData[id];
    if (!known) return;
    known.user = mergeRecord(known.user ?? {}, { rating: user?.rating });
    mergeRecord(known, { name, rating, votes });
  },

  setEpsiodesDataFromEpisode(episode: Episode): void {
    const { id, name, rating, votes, user } = rightEpisode(copy(episode));
    const known = fichasJs.episodeData[id];
    if (!known) return;
    known.user = mergeRecord(known.user ?? {}, { marked: user?.marked, rating: user?.rating });
    mergeRecord(known, { name, rating, votes });
  },

  isSerie(titleId: number): boolean {
    return Boolean(fichasJs.fichasData[titleId]?.isSerie);
  },

  currentMark(titleId: number): FichaUser["marked"] {
    return fichasJs.fichasData[titleId]?.user.marked;
  },
};

export type TitleCaches = typeof members;
Object.assign(fichasJs, members);

mirvela.onLogout.titleCaches = () => void Object.assign(fichasJs, emptyCaches());

/** The other fields of the title screen's answer, such as its offers, have another form there than in lists. */
const titleFields = [
  "id",
  "title",
  "originalTitle",
  "poster",
  "posterColor",
  "cover",
  "rating",
  "votes",
  "isSerie",
  "type",
  "year",
  "lastAvailableEpisode",
] as const;

export function keepFolder(folder: Folder, filterKey: PageIndex | false): void {
  const { foldersData, foldersDataFiltered } = fichasJs;
  if (filterKey === false) keepRecord(foldersData, folder);
  else foldersDataFiltered[filterKey] = { ...foldersDataFiltered[filterKey], [folder.id]: folder };
}
