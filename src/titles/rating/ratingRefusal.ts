/*
 * Turns the service's refusal of a score into a Spanish sentence for the user, going from the most
 * exact release it knows to the least: an episode's date, a date, a year, or unknown.
 */
import { episodeLabel } from "../marks/episodeRules";
import type { DateRecord, NotReleased } from "../records";
import type { Rateable } from "./ratingCopies";

const names: Record<Rateable, string> = { ficha: "ficha", season: "temporada", episode: "capítulo" };

/** Why the service did not take a score: only what is out can be rated. */
export function refusalText(kind: Rateable, answer: NotReleased | undefined, isSerie = false): string {
  if (!answer) return "Error desconocido, intente de nuevo mas tarde.";
  const { date, episode, year } = answer;
  // A date without `unix` counts as unknown, even if it has a text.
  const release = date?.unix ? dateText(date) : "Desconocida";
  if (kind !== "ficha") {
    const article = kind === "season" ? "la" : "el";
    return `No es posible valorar ${article} ${names[kind]} hasta que no se haya estrenado, fecha de estreno: ${release}`;
  }
  // A dated episode makes the title a series, whatever `isSerie` says.
  if (date?.unix && episode?.id) {
    const label = episodeLabel(episode);
    return `No es posible valorar la serie hasta que no se haya estrenado, fecha de estreno del capítulo ${label}: ${release}`;
  }
  // A known date wins over the year, and with neither the sentence ends in "Desconocida".
  if (date?.unix || !year) {
    return `No es posible valorar la ficha hasta que no se haya estrenado, fecha de estreno: ${release}`;
  }
  const name = isSerie ? "serie" : "ficha";
  return `No es posible valorar la ${name} hasta que no se haya estrenado, estreno en el ${year}`;
}

function dateText({ text, hour, nowDiff }: DateRecord): string {
  // All three parts give "3 de mayo, 22:00 (En 2 días)"; an empty hour or distance goes together
  // with its punctuation.
  return text + (hour ? `, ${hour}` : "") + (nowDiff ? ` (${nowDiff})` : "");
}
