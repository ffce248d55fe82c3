import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { escape, html, type Markup, raw } from "../../app/templates/markup";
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
import { friendsRow } from "../users/userRows";
import type { TitleDetail, TitleInfo } from "./records";
import { profitOf } from "./titleRules";

/** The tab "Información" of the page whose data has just taken this answer. */
export function infoTab({ info, user, availableIn, tvBroadcasts, friends }: TitleDetail, index: PageIndex): Markup {
  const { id: fichaId, title, episodes } = info;
  const items = together(
    infoItem({
      name: "originalTitle",
      heading: "Título original",
      content: escape(info.originalTitle || title),
      selectable: true,
    }),
    noteItem(fichaId, shownTitle(index).userNote),
    adSlot("ficha"),
    offersItem({
      availableIn,
      fichaId,
      episodes,
      cinema: info.inCinemas && { now: info.inCinemasNow, date: info.inCinemasDate, cover: info.inCinemasCover },
      report: steps(action("fichaReportError", fichaId), action("fichaReportErrorSet", 7, "vod-site-empty")),
    }),
    broadcastsItem({ tvBroadcasts, fichaId, title, pendingEpisode: user.pendingEpisode }),
    chatItem(chatTypes.title, fichaId, info.chat),
    adSlot("ficha2"),
    synopsisItem(info.sinopsis),
    moneyItem(info),
    countersItem(info),
    statsItem(index),
    friendsItem(fichaId, friends),
    featuredItem("Críticas destacadas", info.featuredComments),
    !info.isSerie && airDatesItem(info.airDates),
    linksItem("Enlaces externos", info.externalLinks),
    linksItem("Redes sociales", info.socialLinks),
    titleCrewItems(info.crew, fichaId),
  );
  return html`<div class="fichaInfo">${raw(items)}</div>`;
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

const friendsItem = (fichaId: number, { total, status }: TitleDetail["friends"]): Markup | false =>
  total > 0 &&
  infoItem({
    name: "friends",
    heading: `Tus amigos (${total})`,
    opens: action("mirvela.loadPage", "ficha_users", `ficha_users--${fichaId}`, { fichaId, onlyFriends: true }),
    content: friendsRow(status),
  });

function moneyItem(info: TitleInfo): Markup | false {
  if (!info.budget && !info.revenue) return false;
  const profit = profitOf(info);
  const row = (name: string, amount: number, color = "") => ({ name, amount: `$${numberFormat(amount)}`, color });
  const rows = [row("Presupuesto", info.budget), row("Ingresos", info.revenue, profit?.revenueColor)];
  if (profit) {
    const { revenueDiff, revenueDiffColor } = profit;
    rows.push(row(`${revenueDiffColor === "green" ? "Beneficio" : "Pérdidas"} aprox.`, revenueDiff, revenueDiffColor));
  }
  return infoItem({
    name: "table",
    heading: "Información extra",
    content: mirvela.component("ficha_info_money", { rows }, false),
  });
}

function countersItem(info: TitleInfo): Markup {
  const { id: fichaId, isSerie, stats } = info;
  const users = (section: string) =>
    action("mirvela.loadPage", "ficha_users", `ficha_users--${fichaId}`, { fichaId, onlyFriends: false, section });
  const lists = action("mirvela.loadPage", "ficha_lists", `ficha_lists--${fichaId}`, { fichaId, onlyFriends: false });
  const popular = action("mirvela.loadPage", "top", "top", { order: "more_popular", title: "Top popularidad" });
  const fichaType = info.isDocumentary ? 3 : isSerie ? 1 : 2;
  const best = action("mirvela.loadPage", "top", "top", { fichaType, order: "best_rating_reliable", title: "Top Mirvela" });

  const marked = (mark: Mark) => ({ name: markName(mark), mark, count: compactNumber(stats[mark]), opens: users(mark) });
  const counter = (name: string, icon: IconName, count: number, opens: Action) => ({
    name,
    icon,
    count: compactNumber(count),
    opens,
  });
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
