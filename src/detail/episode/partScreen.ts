/** What the screens of a season and of an episode have in common: their tabs, and most of what an answer does. */
import { type Action, action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { recordOf, toFlag, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { escape, html, type Markup, raw } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { GoBackInfo, PageIndex } from "../../app/types";
import { showScore } from "../../titles/rating/ratingCopies";
import { actions } from "../../ui/actions";
import { resetLazyTabs, showTabCount } from "../../ui/tabs/lazyTabs";
import { showTab } from "../../ui/tabs/tabs";
import { loadDvdTab } from "../dvd/dvdTab";
import { fichasDisableAds } from "../info/adSlots";
import { fitToWidth } from "../info/fitToWidth";
import { infoItem, together } from "../info/infoItem";
import { allSites, DISC_SHOP } from "../offers/offerRules";
import { OFFERS_SECTION } from "../reports/reportRules";
import "../reports/titleReport";
import "./partScreen.css";
import type { PartDetail } from "./records";

// Runs on import, so the folder's templates are registered before any function here renders a
// component.
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/**
 * These are also the names of the two screens, used as keys for `pageData` and
 * `mirvela.pagesCache`, so they must match the names registered in `pages.ts`.
 */
type Kind = "season" | "episode";

/**
 * The fields that both kinds share. `rightSeason` and `rightEpisode` then convert the ones that
 * their own kind adds.
 */
export const rightPart = recordOf<PartDetail>({
  id: toNumber,
  fichaId: toNumber,
  season: toNumber,
  rating: toNumber,
  votes: toNumber,
  dvd: toNumber,
  comments: toNumber,
  fichaTitle: toText,
  name: toText,
  sinopsis: toText,
  urlShort: toText,
  disableAds: toFlag,
});

/** Starts a load of the current page. `comments` is the tab with its thread. */
export function openPart(kind: Kind, id: number, reload: boolean, comments: { name: string; load: Action }): void {
  // Comes before the check for a reload, since a reload is a new request too: `asked` must start
  // afresh and the lazy tabs must be reset.
  Object.assign(pageData(kind)!, { id, isSerie: true, asked: performance.now() });
  resetLazyTabs();
  // A reload keeps the tabs that are drawn; `showPart` will replace the content of the information
  // tab.
  if (reload) return;
  // A click changes to the tab first and then runs its load, if it has one; "info" has none, as
  // the page's own answer fills it.
  const tab = (tab: string, name: string, load?: Action) => ({
    tab,
    name,
    class: `tabButton--${tab}`,
    onclick: steps(action("actions.changeTabScroll", tab), load),
  });
  // The disc tab starts hidden, because only the answer tells whether there is anything to offer
  // in it.
  const tabs = [
    { ...tab("info", "Información"), active: true },
    { ...tab("comments", comments.name, comments.load), function: action("actions.hideLongComments") },
    { ...tab("dvd", "DVD / Blu-ray", action("loadSeasonDVD")), hidden: true },
  ];
  mirvela.content(kind, mirvela.component("series_part", { kind, tabs }, false));
  // This and the calls after it work on the tabs, so the content has to be in place by now.
  actions.changeTabScroll("info");
  mirvela.scrollEvents();
  actions.tabEvents();
}

/** Fills the page that asked; `items` follow the name in its information tab. The caches have taken the answer. */
export function showPart(
  kind: Kind,
  index: PageIndex,
  part: PartDetail & { user: { rating?: number } },
  label: string,
  items: (Markup | false)[],
): void {
  const { id, fichaId, fichaTitle, name, season, rating, votes } = part;
  // Stands before the early return on purpose: the score is passed on even when the page that
  // asked is gone.
  showScore(kind, id, { rating, votes, userRating: part.user.rating ?? 0 });
  const data = pageData(kind, index);
  const place = onPage(index, ".tab--info");
  if (!data || !place) return;
  // Ads are off if either the title's last answer or this part's own forbids them.
  const disableAds = Boolean(fichasDisableAds[fichaId] || part.disableAds);
  Object.assign(data, { fichaId, fichaTitle, name, season, label, url: part.urlShort, disableAds });
  completeHeader(kind, index);
  // The name is plain text from the service and is put into markup, hence `escape`. Items that are
  // false, such as a missing synopsis, are dropped by `together`.
  const column = together(infoItem({ name: "title", heading: "Título", content: escape(name), selectable: true }), ...items);
  place.innerHTML = html`<div class="fichaInfo">${raw(column)}</div>`;
  showTabCount(index, "comments", part.comments, 99);
  // The tab is revealed if the disc shop is among the sites that have this part, whatever the
  // count says.
  if (allSites(part.availableIn).some((site) => site.id === DISC_SHOP)) {
    showTabCount(index, "dvd", part.dvd);
    showTab(index, "dvd");
  }
  // Both calls look at what the page holds now, so they must follow the change of `innerHTML`;
  // `fitToWidth` observes the elements it finds at that moment.
  actions.tabEvents(index);
  fitToWidth(index);
  // Takes no index and so concerns the current page; a page in the background gets it from
  // `returnToPart`.
  if (index === mirvela.currentPageData.index) actions.hideLongComments();
}

/** A part that no cache knew when its page opened has had an empty header until now. */
function completeHeader(kind: Kind, index: PageIndex): void {
  const page = mirvela.getPageData(index);
  // A title in the config means that the cache knew the part at opening, and the header is already
  // drawn.
  if (!page || page.config.title) return;
  // Asks the registered `config` a second time. It now finds the part in the cache, provided the
  // caller stored the answer before `showPart`.
  const { title, headerButtons } = mirvela.pagesCache[kind]!.config(page.parameters);
  Object.assign(page.config, { title, headerButtons });
  const header = onPage(index, ".header")!;
  const place = header.querySelector<HTMLElement>(".headerTitle")!;
  // The title gives up the room that the new buttons take, plus 72px: with buttons of 200px it is
  // 272px narrower than the header.
  place.style.width = `calc(100% - ${mirvela.headerButtonsWidth(headerButtons) + 72}px)`;
  place.firstElementChild!.innerHTML = title ?? "";
  header.querySelector(".headerTopButtons")!.innerHTML = mirvela.headerButtons(headerButtons);
}

export function returnToPart({ windowSizeChanged }: GoBackInfo): void {
  // Tab positions depend on the width, so they are worked out again only if the window changed
  // while the page was away.
  if (windowSizeChanged) actions.tabPosition();
  actions.hideLongComments();
}

/** Opens the report of an offer that is gone. */
export const reportOffer = (fichaId: number, label: string, subject: string): Action =>
  steps(action("fichaReportError", fichaId, label, subject), action("fichaReportErrorSet", OFFERS_SECTION, "vod-old"));

/** The editions of an episode are those of its season. */
function loadSeasonDVD(): void {
  // Works on either kind of page. Until an answer has stored `fichaId` there is nothing to ask
  // for, and the call does nothing.
  const { fichaId, season } = pageData(["season", "episode"]) ?? {};
  if (fichaId) loadDvdTab(fichaId, season);
}

/**
 * `openPart` refers to this function by name in an action, so it has to be in the scope; the
 * declaration below makes the name known to the type checker.
 */
const operations = { loadSeasonDVD };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
