/*
 * Turns ids into calls of `mirvela.loadPage`, which opens the screens for titles, seasons,
 * episodes and folders. The pages for lists and recommendations go through `openWithAccount`
 * first, as they need an account.
 */
import { mirvela } from "../../app/mirvela";
import type { PageCall } from "../../app/pages/screens";
import type { PageIndex } from "../../app/types";
import { fichasJs } from "../fichasJs";

const members = {
  loadFicha(titleId: number | string, season: number | false = false, episode: number | false = false): void {
    // The key holds just the title's id: `loadFicha(7)` and `loadFicha(7, 2)` both use `ficha--7`
    // and differ in the parameters alone.
    mirvela.loadPage("ficha", `ficha--${titleId}`, { id: titleId, season, episode });
  },

  loadSeason(seasonId: number): void {
    mirvela.loadPage("season", `season--${seasonId}`, { id: seasonId });
  },

  loadEpisode(episodeId: number): void {
    mirvela.loadPage("episode", `episode--${episodeId}`, { id: episodeId });
  },

  /** A folder of a filtered list shows what that page's filter lets through. */
  openFolder(folderId: number, filterKey: PageIndex | false = false): void {
    mirvela.loadPage("folder", `folder--${folderId}`, { id: folderId, filtered: filterKey });
  },

  addToLists(titleId: number): void {
    openWithAccount("add_to_lists", false, { id: titleId });
  },

  addFichasToLists(titleIds: number[]): void {
    openWithAccount("add_to_lists", false, { fichasId: titleIds });
  },

  recommend(titleId: number): void {
    openWithAccount("recommend_ficha", false, { id: titleId });
  },
};

export type OpenTitle = typeof members;
Object.assign(fichasJs, members);

function openWithAccount(...call: PageCall): void {
  // A true answer means that an account is still required, and the page is not loaded.
  if (!mirvela.requiresAccount(true)) mirvela.loadPage(...call);
}
