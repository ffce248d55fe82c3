import type { Only, RatedTitle, YearStats } from "../records";

/** The best rated films and series, dealt so that either side of the header gets both kinds in turn. */
export function fichasLeftRight({ movies, series }: YearStats["bestRating"], only: Only = false) {
  const dealt: RatedTitle[] = [];
  for (let rank = 0; rank < 10; rank++) {
    const pair = [only !== "series" && movies[rank], only !== "movies" && series[rank]];
    for (const entry of rank % 2 ? pair.reverse() : pair) if (entry) dealt.push(entry);
  }
  return { fichasLeft: dealt.filter((_, i) => i % 2 === 0), fichasRight: dealt.filter((_, i) => i % 2 === 1) };
}
