/*
 * Builds the list of seasons inside a title's detail answer, each with its episodes, scores,
 * offers and the viewer's rating. The offers are those of the whole title, repeated for each
 * season and marked by whether that season has started.
 */
import type { TitleSeason } from "../../../src/detail/title/records.ts";
import type { SeasonData } from "../../catalogue/seasons.ts";
import type { Title } from "../../catalogue/title.ts";
import { seasonImage } from "../../pictures/images.ts";
import { toAvailability, toEpisode, type Viewer } from "../../titles/fichas.ts";

/** The seasons of a title's answer; a film has none. */
export const toSeasons = (title: Title, viewer: Viewer): TitleSeason[] =>
  viewer.state.catalogue.seasonsOf(title).map((season) => toSeason(season, title, viewer));

function toSeason(data: SeasonData, title: Title, viewer: Viewer): TitleSeason {
  const { state, user } = viewer;
  const { id, number, name, year } = data;
  const episodes = data.episodes.map((episode) => toEpisode(episode, title, viewer));
  // The first episode speaks for the season. No episodes, or a first one without a date, also
  // counts as not yet available.
  const notYetAvailable = !episodes[0]?.date?.reached;
  // A season numbered 0 gets an empty image, and a viewer without an account gets rating 0.
  return {
    id,
    season: number,
    name,
    year,
    image: number ? seasonImage(id) : "",
    ...state.scores.of("season", data),
    availableIn: toAvailability(title.offers, user).map((site) => ({ ...site, notYetAvailable })),
    user: { rating: user?.library.seasonScores.get(id) ?? 0 },
    episodes,
  };
}
