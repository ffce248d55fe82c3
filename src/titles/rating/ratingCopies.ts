/*
 * Brings the copies of a score in the document up to date after it has changed. `showScore`
 * collects them with one query and then draws each by its type: plain text, a bar that can be
 * used, or a small meter.
 */
import { action } from "../../app/actions/action";
import { showOnBar } from "./ratingBar";
import { meterWidth } from "./ratingMeter";
import type { Score } from "./ratingRules";
import { ratingText } from "./ratingText";

/** What can be rated, as the service names it. */
export type Rateable = "ficha" | "season" | "episode";

/**
 * Must stay the same operations that the rating dialogs use, as bars are found by their whole
 * action text.
 */
const rateOperation = {
  ficha: "fichasJs.ratingFicha",
  season: "fichasJs.ratingSeason",
  episode: "fichasJs.ratingEpisode",
} as const;

/** Shows a record's score on all its bars, meters and numbers, on every page. */
export function showScore(kind: Rateable, id: number, score: Score): void {
  const bars = `[function="${action(rateOperation[kind], id)}"]`;
  const ownBarOrMeters = `.${kind}Rating--${id}`;
  const numbers = kind === "ficha" ? `.ficha--${id} .rating` : `.${kind}RatingInt--${id}`;
  for (const element of document.querySelectorAll<HTMLElement>([bars, ownBarOrMeters, numbers].join())) {
    // Numbers are tested first, then bars by their `function` attribute; whatever is left is taken
    // for a meter.
    if (element.matches(numbers)) element.replaceChildren(ratingText(score.rating));
    else if (element.hasAttribute("function")) showOnBar(element, score);
    else showOnMeter(element, score);
  }
}

function showOnMeter(meter: HTMLElement, { rating, userRating }: Score): void {
  const fill = (layer: string, value: number) => {
    // A meter may lack a layer, which is then skipped. A score of 7 makes a layer 14 pixels wide.
    const element = meter.querySelector<HTMLElement>(layer);
    if (element) element.style.width = `${meterWidth(value)}px`;
  };
  fill(".rating--2", rating);
  fill(".rating--3", userRating);
}
