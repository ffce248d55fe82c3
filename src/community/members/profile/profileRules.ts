import { round } from "../../../app/values/numbers";
import type { UserProfile } from "../records";

/** Until March the year that has just ended has more to tell. */
export const statsYear = (today: Date): number => today.getFullYear() - Number(today.getMonth() < 2);

const counted = (count: number, word: string): string => `${count} ${word}${count === 1 ? "" : "s"}`;

export const counters = ({ stats }: Pick<UserProfile, "stats">) => [
  {
    name: "Votos recibidos",
    main: counted(stats.receivedUpVotes, "positivo"),
    more: counted(stats.receivedDownVotes, "negativo"),
  },
  { name: "Comentarios", main: `${stats.comments} comentarios`, more: counted(stats.replies, "respuesta") },
  { name: "Películas", main: `${stats.moviesSeen} películas vistas`, more: stats.moviesSeenTimeText },
  { name: "Series", main: `${stats.episodesSeen} capítulos vistos`, more: stats.episodesSeenTimeText },
];

/** From the highest rating down; the most given one fills its bar. */
export function ratingBars(ratings: UserProfile["ratings"]) {
  const most = Math.max(1, ...ratings.map(({ count }) => count));
  const bars = ratings.map((each) => ({
    ...each,
    percentWidth: (100 * each.count) / most,
    percentRound: round(each.percent, 1),
  }));
  return bars.reverse();
}
