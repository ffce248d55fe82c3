import { fichasJs } from "../../titles/fichasJs";
import type { Ficha } from "../../titles/records";
import { actions } from "../../ui/actions";
import type { YearStats } from "../records";
import { fichasLeftRight } from "../sections/headerTitles";

/** Titles and people that are opened from here show at once. */
export function fillCaches(stats: YearStats): void {
  const { bestRating, bestRatingYear, bestRatingByMonth, mostWatchedSeries, mostWatchedSeriesByMonth, cast, directors } = stats;
  const scoped = [fichasLeftRight(bestRating), bestRatingYear, bestRatingByMonth].flatMap((lists) =>
    Object.values<{ ficha?: Ficha }[]>(lists),
  );
  const titles = [...scoped, mostWatchedSeries, mostWatchedSeriesByMonth].flat().flatMap(({ ficha }) => ficha ?? []);
  fichasJs.setFichasData([...new Map(titles.map((ficha) => [ficha.id, ficha])).values()]);
  const persons = [cast, directors]
    .flatMap(({ mostWatched, bestRating }) => [mostWatched, bestRating].flatMap(Object.values))
    .flat();
  // Their ratings and votes are the member's, and must not pass for everybody's.
  actions.setPersonsData(persons.map(({ id, name, image }) => ({ id, name, image })));
}
