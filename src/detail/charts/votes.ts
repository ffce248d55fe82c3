/** The votes of a title by score. A finger that rests on the bars reads the votes of each. */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex } from "../../app/types";
import { numberFormat } from "../../app/values/numbers";
import { ratingText } from "../../titles/rating/ratingText";
import { shownTitle } from "../menu/shownTitle";
import { scoreUnder, voteBars } from "./chartRules";
import "./votes.css";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** The score under the finger. */
let fichaInfoRatingsCurrent: number | undefined;

/**
 * The votes go in twice, as the plain number and as formatted text.
 */
const figures = (rating: string | number, votes: number): Markup =>
  mirvela.component("ficha_info_ratings_figures", { rating, votes, votesNum: numberFormat(votes) }, false);

/**
 * At first the figures show the title's rating and total votes. The two handlers below replace
 * them while a finger moves over the bars and when it lifts.
 */
export function votesChart(index: PageIndex): Markup {
  const { fichaId = 0, rating = 0, votes = 0, ratingVotes = {} } = shownTitle(index);
  const opens = action("mirvela.loadPage", "ficha_users", `ficha_users--${fichaId}`, {
    fichaId,
    onlyFriends: false,
    section: "rating",
  });
  const values = { opens, figures: figures(ratingText(rating, 2), votes), ratings: voteBars(ratingVotes) };
  return mirvela.component("ficha_info_ratings", values, false);
}

/**
 * The remembered score and the figures change together here, so that the comparison in
 * fichaInfoRatingsMove fits what is on screen.
 */
function show(chart: HTMLElement, score: number | undefined, markup: Markup): void {
  fichaInfoRatingsCurrent = score;
  chart.querySelector(".fichaInfoRatingsLeft")!.innerHTML = markup;
}

/**
 * Called for each movement, but it redraws only when the finger reaches another score. The height
 * of the box turns y into a score from 1 to 10.
 */
function fichaInfoRatingsMove(chart: HTMLElement, _event: Event, box: DOMRect, _x: number, y: number): void {
  const score = scoreUnder(y, box.height);
  if (score === fichaInfoRatingsCurrent) return;
  // The first score of a touch finds undefined and gives no vibration; moving on from 8 to 7 does.
  // Scores start at 1, so a remembered one is never falsy.
  if (fichaInfoRatingsCurrent) mirvela.vibration("light");
  // A score that nobody gave has no entry in ratingVotes and reads as 0 votes.
  show(chart, score, figures(score, shownTitle().ratingVotes?.[score] ?? 0));
}

/**
 * Forgets the score, so that the next touch starts afresh, and puts the title's rating and total
 * votes back.
 */
function fichaInfoRatingsEnd(chart: HTMLElement): void {
  const { rating = 0, votes = 0 } = shownTitle();
  show(chart, undefined, figures(ratingText(rating), votes));
}

const operations = { fichaInfoRatingsMove, fichaInfoRatingsEnd };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
