/** The top of a title's screen: cover, poster, score, mark, name, facts and the bar of tabs. */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { onPage, pageContent } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { picturedTitle, pinTabs } from "../../shell/scrolling/pinnedTabs";
import { shownPosterSize } from "../../titles/cards/posters";
import { fichasJs } from "../../titles/fichasJs";
import { markName } from "../../titles/marks/markKinds";
import { showMark } from "../../titles/marks/marks";
import { showScore } from "../../titles/rating/ratingCopies";
import { ratingBar } from "../../titles/rating/ratingRules";
import type { CachedFicha } from "../../titles/titleMerge";
import { actions } from "../../ui/actions";
import { background, hexColor } from "../../ui/content/picture";
import { showTabCount } from "../../ui/tabs/lazyTabs";
import "../menu/moreMenu";
import "../status/serieStatus";
import { statusOf } from "../status/statusTables";
import type { Named, TitleInfo } from "./records";
import { landmarksFor, shortDuration } from "./titleRules";
import { titleTabs } from "./titleTabs";

// Runs when the module is imported, so the templates are registered before a function of this
// module draws with them. Those ending in `.page.hbs` are left out.
registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/**
 * Shared by the first drawing and by `showPictures`, so that both choose sizes in the same way. A
 * cached title may lack a cover, which then counts as an empty address.
 */
const picturesOf = ({ poster, cover = "" }: Pick<CachedFicha, "poster" | "cover">) => ({
  poster: mirvela.posterSize(poster, shownPosterSize()),
  cover: mirvela.coverSize(cover, "auto"),
});

/** Draws the page from what the cache knows, with a spinner in every tab. */
export function fichaFirstLoad(title: CachedFicha, index: PageIndex): void {
  const content = pageContent(index);
  const data = pageData("ficha", index);
  // Without the page's element or its data nothing is drawn, and no shortcut is added either.
  if (!content || !data) return;
  const { id, isSerie, user } = title;
  const { poster, cover } = picturesOf(title);
  // Must come before the header is set up below, whose title is read from `data`. The page keeps
  // the bare addresses of the pictures; the template gets them wrapped by `background`.
  Object.assign(data, { id, fichaId: id, title: title.title, isSerie, poster, cover });
  const [rate, remove] = [action("fichasJs.ratingFicha", id), action("fichasJs.deleteRatingFicha", id)];
  // The spread comes first, so that the prepared values below replace the raw poster, cover,
  // colour and rating of the same names.
  const values = {
    ...title,
    poster: background(poster),
    cover: background(cover),
    posterColor: hexColor(title.posterColor),
    marked: user.marked || "null",
    markName: markName(user.marked),
    rating: { ...ratingBar(title.rating, user.rating, rate, remove, true, true), class: `fichaRating fichaRating--${id}` },
    tabs: titleTabs(title),
  };
  // Everything below that works on the page's elements needs this markup in place.
  content.innerHTML = mirvela.template("ficha", values, false);
  content.classList.add("fichasScroll");
  fichasJs.episodesProgressBar(id, false);
  // Both are functions, so each call sees the title and poster that `data` holds by then and the
  // window's size at that moment.
  pinTabs(index, {
    title: () => picturedTitle(data.title ?? "", data.poster ?? ""),
    landmarks: () => landmarksFor(mirvela.window.width, mirvela.window.height),
  });
  // The icon starts from the title's original poster, not from the one already sized for this
  // screen.
  mirvela.shortcutAction({
    id: `ficha--${id}`,
    category: "fichas",
    title: title.title,
    icon: mirvela.posterSize(title.poster, 200),
    action: action("fichasJs.loadFicha", id),
  });
  fichasJs.ratingEvents();
  actions.tabEvents(index);
}

/** The cache has the last word on mark and score: it knows what the user has changed while the answer was on its way. */
export function showHead(index: PageIndex, info: TitleInfo, { rating, votes, user }: CachedFicha): void {
  // Mark and score come from the cached title, everything else in this function from `info`. A
  // missing mark is passed as an empty string and a missing rating as 0.
  showMark(info.id, user.marked ?? "");
  showScore("ficha", info.id, { rating, votes, userRating: user.rating ?? 0 });
  const line = onPage(index, ".fichaSubHeaderBottom");
  if (line) line.innerHTML = mirvela.component("ficha_facts", factsOf(info), false);
  showTabCount(index, "comments", info.comments, 99);
  // The tab for discs starts hidden in `titleTabs`, before its count is known.
  showTabCount(index, "dvd", info.dvd);
  // Run a second time, because `fichaFirstLoad` ran it before these counts had come.
  actions.tabEvents(index);
}

/** Pictures that are on screen stay, unless the user has asked for new ones or the cache knew no cover. */
export function showPictures(index: PageIndex, info: TitleInfo): void {
  const { poster, cover } = picturesOf(info);
  const paint = (selector: string, address: string) =>
    onPage(index, selector)?.style.setProperty("background-image", `url(${JSON.stringify(address)})`);
  paint(".fichaHeader", cover);
  paint(".fichaImage", poster);
  // A string given to `replaceChildren` becomes a text node, so the title needs no escaping.
  onPage(index, ".fichaSubHeaderTitle")?.replaceChildren(info.title);
  // Stores the sized address, the same form that `fichaFirstLoad` writes.
  mirvela.changePageData(index, ["poster"], poster);
}

/**
 * Prepares the line of facts: the spread gives all of `info`, and the fields after it replace or
 * add to it.
 */
function factsOf(info: TitleInfo) {
  const explore = (filters: FilterChanges) => action("mirvela.loadPage", "explore", "explore", filters);
  // Topics are looked up through the `genres` filter too, as both lists pass through here. An
  // empty list is dropped before this, so `subjects` has from none to two lists.
  const linked = (list: Named[]) => list.map(({ id, name }) => ({ name, opens: explore({ genres: [id] }) }));
  // The country is `false` when its id is 0. With a flag, or without an ISO code, its full name is
  // written; with a code but no flag, the code. For the age link a final plus is cut off: "16+"
  // filters by "16".
  const { countryId, country, countryIso, countryFlag, contentRating } = info;
  return {
    ...info,
    country: countryId > 0 && (countryFlag || !countryIso ? country : countryIso),
    ofCountry: explore({ country: [countryId] }),
    ofAge: explore({ contentRating: [contentRating.replace(/\+$/, "")] }),
    status: statusOf(info),
    duration: info.duration > 0 && shortDuration(info.durationText),
    subjects: [info.genres, info.topics].filter((list) => list.length).map(linked),
  };
}
