/*
 * Loads and draws the screen of one season, along the same path as an episode's. `openPart` puts
 * up the tabs, the answer is converted and takes in the user's own changes, the caches store it,
 * and `showPart` fills the page that asked. The comments tab has its own load, which runs when its
 * button is pressed.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { recordOf, required, toFlag, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { PageIndex, PageScript } from "../../app/types";
import { commentSections } from "../../community/records";
import { fichasJs } from "../../titles/fichasJs";
import { withOwnChanges } from "../../titles/marks/ownChanges";
import { wholeCrewItems } from "../crew/crewItems";
import { featuredItem, loadThreadTab } from "../info/comments";
import { synopsisItem } from "../info/items";
import { offersItem } from "../offers/offersItem";
import { openPart, reportOffer, returnToPart, rightPart, showPart } from "./partScreen";
import type { SeasonDetail } from "./records";

const rightSeason = recordOf<SeasonDetail>({ episodes: toNumber, user: recordOf({ rating: toNumber, upToDate: toFlag }) });

/** One season of a series. */
export default {
  load({ id }, reload = false) {
    // Taken before the request, because another page may be the current one when the answer
    // arrives.
    const { index } = mirvela.currentPageData;
    openPart("season", id, reload, { name: "Críticas", load: action("loadSeasonComments", id) });
    ask({
      name: "season",
      version: "v1",
      params: { seasonId: id },
      vars: { allowAnonymous: true, subject: `season of page ${index}` },
      fillsPage: true,
      // The user's own changes are applied last, to values already converted, so that the cache
      // and the page both receive them.
      done: ({ result }) => showSeason(index, withOwnChanges(rightSeason(rightPart(required(result))), "season")),
    });
  },
  goBack: returnToPart,
} satisfies PageScript<"season">;

function showSeason(index: PageIndex, detail: SeasonDetail): void {
  const { id, fichaId, season, name, rating, votes, user, availableIn, episodes } = detail;
  // The answer gives the episodes as a mere number, which goes to `offersItem`; the record's list
  // therefore has to be empty.
  const record = { id, fichaId, season, name, rating, votes, user: { rating: user.rating }, episodes: [] };
  // An entry that exists is kept, since its list of episodes would be lost to the empty one here.
  fichasJs.seasonData[id] ??= record;
  // Gets the record whether or not the entry is new, and before `showPart`, whose header may be
  // built from the cache.
  fichasJs.setSeasonDataFromSeason(record);
  // Season 2 is "T2" as a label, while the report's subject spells it out as "la temporada 2".
  const label = `T${season}`;
  showPart("season", index, detail, label, [
    offersItem({ availableIn, fichaId, episodes, report: reportOffer(fichaId, label, `la temporada ${season}`) }),
    synopsisItem(detail.sinopsis, !user.upToDate),
    featuredItem("Críticas destacadas", detail.featuredComments),
    wholeCrewItems(detail.crew, "season"),
  ]);
}

const loadSeasonComments = (pageId: number): void =>
  loadThreadTab({
    section: commentSections.season,
    pageId,
    headerExtraSize: 48,
    placeholder: "¿Qué te ha parecido esta temporada?",
    emptyText: "Todavía no hay críticas.",
  });

const operations = { loadSeasonComments };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
