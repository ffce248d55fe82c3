/*
 * Turns a title's answer into an ordered list of steps, each of which fills one slot of the
 * information tab when it is run. The parts are set up at once, but their markup is built when
 * their step runs; it is then written into the page, and after that the part's own hook runs on
 * the new elements. All steps share one column, where a part's place in the list is also its place
 * on screen. They are meant to run from first to last, since the last one ends the column's busy
 * state. The helpers give `false` for an item with nothing to show.
 */
import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { escape, html, type Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { compactNumber, numberFormat } from "../../app/values/numbers";
import { chatTypes } from "../../messaging/records";
import { markName } from "../../titles/marks/markKinds";
import type { Mark } from "../../titles/records";
import type { IconName } from "../../ui/styles/icons";
import { broadcastsItem } from "../broadcasts/broadcastsItem";
import { statsItem } from "../charts/statsItem";
import { titleCrewItems } from "../crew/crewItems";
import { adSlot } from "../info/adSlots";
import { featuredItem } from "../info/comments";
import { infoItem, together } from "../info/infoItem";
import { airDatesItem, chatItem, linksItem, synopsisItem } from "../info/items";
import { shownTitle } from "../menu/shownTitle";
import { offersItem } from "../offers/offersItem";
import "../reports/titleReport";
import { graph } from "../../stats/charts/lineChart";
import { actions } from "../../ui/actions";
import { fitToWidth } from "../info/fitToWidth";
import { friendsRow } from "../users/userRows";
import type { TitleDetail, TitleInfo } from "./records";
import { profitOf } from "./titleRules";

/** Some items of the tab, and what they need once they are in the page. */
interface Part {
  /**
   * A function, so that the markup is built when the step runs and not when the list of steps is
   * made. A `false` entry is an item that this title does not have.
   */
  items(): (Markup | false)[];
  /**
   * Called after the part's markup has been written, because the hooks look for elements that are
   * in the page. `foldSynopsis`, for one, finds the synopsis by a selector.
   */
  drawn?(index: PageIndex): void;
}

/** The steps that draw the tab "Información" from its top down, for the page whose data has taken this answer. */
export function infoSteps(answer: TitleDetail, index: PageIndex): (() => void)[] {
  // Runs once, before any step: values such as `cinema` and `report` are settled here for the
  // whole drawing, and what stands inside `items` waits.
  const parts = partsOf(answer, index);
  return parts.map(({ items, drawn }, place) => () => {
    // Looked up again in each step, as the steps may run apart from each other. The page must
    // still hold its tab at that time, or the next line throws.
    const tab = onPage(index, ".tab--info")!;
    // What an earlier answer has drawn stays until its turn comes, so that the page keeps its length.
    if (!tab.querySelector(".fichaInfo")) tab.innerHTML = `<div class="fichaInfo">${"<div></div>".repeat(parts.length)}</div>`;
    // The column has to be the first element of the tab, whether this step has just made it or an
    // earlier answer left it there.
    const column = tab.firstElementChild!;
    // One empty `div` was made for each part, so child 0 belongs to part 0 and so on. A part
    // without items still keeps its slot, and the places after it stay right.
    column.children[place]!.innerHTML = together(...items());
    // With six parts, places 0 to 4 write "true" and place 5 writes "false". If the steps are
    // stopped halfway, the column stays marked as busy.
    column.ariaBusy = String(place < parts.length - 1);
    drawn?.(index);
  });
}

/**
 * The selector starts from the page's own index, so that the synopsis of another open title is
 * left alone.
 */
export const foldSynopsis = (index: PageIndex): void =>
  actions.hideLongText(`${mirvela.pageSelect(index)} .fichaInfoContent--sinopsis`, 80);

/**
 * The order of this array is both the order on screen and the order of drawing. Adding a part
 * needs no other change, as the number of slots comes from the length.
 */
function partsOf({ info, user, availableIn, tvBroadcasts, friends }: TitleDetail, index: PageIndex): Part[] {
  const { id: fichaId, title, episodes } = info;
  // `false` for a title that is not in cinemas, otherwise the three facts in one object, so that
  // `offersItem` has a single value to test.
  const cinema = info.inCinemas && { now: info.inCinemasNow, date: info.inCinemasDate, cover: info.inCinemasCover };
  const report = steps(action("fichaReportError", fichaId), action("fichaReportErrorSet", 7, "vod-site-empty"));
  return [
    {
      // An empty original title falls back to the title itself. The note comes from the page's
      // data and not from `user`, because the page keeps it as `Markup`, while the answer has it
      // as plain strings.
      items: () => [
        infoItem({
          name: "originalTitle",
          heading: "Título original",
          content: escape(info.originalTitle || title),
          selectable: true,
        }),
        noteItem(fichaId, shownTitle(index).userNote),
        adSlot("ficha"),
        offersItem({ availableIn, fichaId, episodes, cinema, report }),
      ],
    },
    { items: () => [broadcastsItem({ tvBroadcasts, fichaId, title, pendingEpisode: user.pendingEpisode })], drawn: fitToWidth },
    {
      // The synopsis has to be in this part, since the part's hook folds it right after drawing.
      items: () => [
        chatItem(chatTypes.title, fichaId, info.chat, index),
        adSlot("ficha2"),
        synopsisItem(info.sinopsis),
        moneyItem(info),
      ],
      drawn: foldSynopsis,
    },
    { items: () => [countersItem(info), statsItem(index), friendsItem(fichaId, friends)], drawn: graph.graphEvents },
    { items: () => [featuredItem("Críticas destacadas", info.featuredComments)] },
    {
      // For a series the first entry is `false`, so air dates are left to titles that are not
      // series.
      items: () => [
        !info.isSerie && airDatesItem(info.airDates),
        linksItem("Enlaces externos", info.externalLinks),
        linksItem("Redes sociales", info.socialLinks),
        titleCrewItems(info.crew, fichaId),
      ],
      drawn: fitToWidth,
    },
  ];
}

/** It is there without a note too, for the one that the user may write. */
const noteItem = (id: number, note = html``): Markup =>
  infoItem({
    name: "userNote",
    heading: "Nota privada",
    controls: mirvela.component("ficha_note_controls", { id }, false),
    content: note,
    class: "markdownText",
    selectable: true,
    hidden: !note,
  });

/**
 * The comparison makes this `false` and not 0 when there are no friends, which is what the return
 * type asks for. `total` is the count shown in the heading; the row is made from `status`.
 */
const friendsItem = (fichaId: number, { total, status }: TitleDetail["friends"]): Markup | false =>
  total > 0 &&
  infoItem({
    name: "friends",
    heading: "Tus amigos",
    count: total,
    opens: action("mirvela.loadPage", "ficha_users", `ficha_users--${fichaId}`, { fichaId, onlyFriends: true }),
    content: friendsRow(status),
  });

/**
 * The table of budget and revenue, with a third row for the estimated result when both figures are
 * known.
 */
function moneyItem(info: TitleInfo): Markup | false {
  // Left out when both figures are 0. With one of them known both rows are made, and `profit` is
  // undefined, so the third row is missing.
  if (!info.budget && !info.revenue) return false;
  const profit = profitOf(info);
  // Without a profit the colour passed for the revenue is undefined, and the default turns it into
  // an empty string for the template.
  const row = (name: string, amount: number, color = "") => ({ name, amount: `$${numberFormat(amount)}`, color });
  const rows = [row("Presupuesto", info.budget), row("Ingresos", info.revenue, profit?.revenueColor)];
  if (profit) {
    const { revenueDiff, revenueDiffColor } = profit;
    // `revenueDiff` has no sign, so the label carries it. A budget of 100 and a revenue of 301
    // give 150.5 - 100 = 50.5, rounded to 51: "Beneficio", green. A revenue of 150 gives -25,
    // shown as "Pérdidas" and 25 in red, though the revenue's own row is green because 150 is
    // above 100.
    rows.push(row(`${revenueDiffColor === "green" ? "Beneficio" : "Pérdidas"} aprox.`, revenueDiff, revenueDiffColor));
  }
  return infoItem({
    name: "table",
    heading: "Información extra",
    content: mirvela.component("ficha_info_money", { rows }, false),
  });
}

/**
 * Each counter is also a way into a page: the users behind a number, the lists that hold the
 * title, or one of two rankings.
 */
function countersItem(info: TitleInfo): Markup {
  const { id: fichaId, isSerie, stats } = info;
  // `section` chooses the tab that the users' page opens with: a mark, "rating" or "comment".
  // `onlyFriends` is false here, unlike in `friendsItem`, because these numbers count everybody.
  const users = (section: string) =>
    action("mirvela.loadPage", "ficha_users", `ficha_users--${fichaId}`, { fichaId, onlyFriends: false, section });
  const lists = action("mirvela.loadPage", "ficha_lists", `ficha_lists--${fichaId}`, { fichaId, onlyFriends: false });
  const popular = action("mirvela.loadPage", "top", "top", { order: "more_popular", title: "Top popularidad" });
  // The documentary test comes first, so a documentary series gets 3 and not 1.
  const fichaType = info.isDocumentary ? 3 : isSerie ? 1 : 2;
  const best = action("mirvela.loadPage", "top", "top", { fichaType, order: "best_rating_reliable", title: "Top Mirvela" });

  // One mark gives the name, the key into `stats` and the section to open, so the three cannot
  // drift apart.
  const marked = (mark: Mark) => ({ name: markName(mark), mark, count: compactNumber(stats[mark]), opens: users(mark) });
  const counter = (name: string, icon: IconName, count: number, opens: Action) => ({
    name,
    icon,
    count: compactNumber(count),
    opens,
  });
  // A series has ten counters. Other titles have eight, as the votes and "following" become
  // `false` and are filtered out.
  const counters = [
    isSerie && counter("Votos", "star", info.votes, users("rating")),
    marked("pending"),
    marked("viewed"),
    counter("Listas", "format_list_bulleted", stats.lists, lists),
    counter("Puesto en popularidad", "trending_up", info.popularityPos, popular),
    isSerie && marked("following"),
    marked("favorite"),
    marked("abandoned"),
    counter("Críticas", "rate_review", info.comments, users("comment")),
    counter("Puesto en valoración", "leaderboard", info.ratingPos, best),
  ].filter(Boolean);
  const content = mirvela.component("ficha_info_counters", { counters }, false);
  return infoItem({ name: "statsNum", heading: "Datos", content, class: isSerie ? "fichaInfoContent--statsNumSerie" : "" });
}
