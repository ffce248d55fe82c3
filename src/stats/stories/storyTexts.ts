/*
 * Composes the Spanish titles of the stories and the message that accompanies a shared picture,
 * from the filter and the period.
 */
import type { Only, Period, YearStats } from "../records";
import { periodTexts } from "../sections/texts";

const kindWords = { movies: "películas", series: "series" };

/**
 * "Géneros" with "movies" gives "Géneros de películas más vistos"; without a filter the middle
 * part is left out.
 */
export const tallyTitle = (subject: string, only: Only): string => `${subject}${only ? ` de ${kindWords[only]}` : ""} más vistos`;

/** With a year it speaks of what was released in it. */
export function bestRatingTitle(only: Only, year?: number): string {
  if (!only) return `Mejor valorado${year ? ` estrenado en ${year}` : ""}`;
  return `${only === "movies" ? "Películas" : "Series"} mejor valoradas${year ? ` estrenadas en ${year}` : ""}`;
}

/** What goes with the picture. */
export function shareMessage(stats: Period & Pick<YearStats, "id" | "name" | "singleYear">, webAddress: string): string {
  const { period, state } = periodTexts(stats);
  const subject = stats.year ? `${period} ${state}` : "Todas las estadísticas";
  // The year enters the path for a single year alone; other periods link to the general page.
  return `${subject} de ${stats.name} en Mirvela ${webAddress}/user/${stats.id}/stats${stats.singleYear ? `/${stats.year}` : ""}`;
}
