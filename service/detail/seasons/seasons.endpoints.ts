/*
 * Answers the detail screens of a single season and a single episode. Each handler looks its
 * record up in the catalogue, finds the title it belongs to, and lets `partOf` build the fields
 * that both share. What is released decides how much is told, and the handlers pass it to `partOf`
 * as a number. They then add what differs: progress through the episodes for a season; broadcasts,
 * air dates and a chat for an episode.
 */
import type { PartDetail } from "../../../src/detail/episode/records.ts";
import type { EpisodeData, SeasonData } from "../../catalogue/seasons.ts";
import { synopsisOf } from "../../catalogue/synopsis.ts";
import type { Title } from "../../catalogue/title.ts";
import { featuredComments } from "../../community/commentRecords.ts";
import { commentCount, commentSections } from "../../community/comments.ts";
import { titleBroadcasts } from "../../discovery/tv/broadcasts.ts";
import { publicChat } from "../../messaging/rooms.ts";
import { found, get } from "../../server/endpoint.ts";
import { webPage } from "../../server/webSite.ts";
import { pendingEpisode, toEpisode, type Viewer } from "../../titles/fichas.ts";
import { titleOf } from "../../titles/titles.endpoints.ts";
import { crewOf } from "../title/crew.ts";
import { editionCount } from "../title/editions.ts";
import { offerGroups } from "../title/offers.ts";
import { airDatesOf, linksTo } from "../title/releases.ts";

/** Of what has not come out yet, neither the story nor a place to see it is known. */
function partOf(
  kind: "season" | "episode",
  data: SeasonData | EpisodeData,
  title: Title,
  released: number,
  viewer: Viewer,
): PartDetail {
  // `released` is the number of episodes out so far for a season, and 1 or 0 for an episode. Only
  // whether it is zero matters for the synopsis, but a season's offers also state the number.
  const { state } = viewer;
  const { id, name } = data;
  // An episode names its season in `season`; a season record has no such field and gives its own
  // `number`.
  const season = "season" in data ? data.season : data.number;
  // The offers and crew are the title's own, while scores and comments belong to the season or
  // episode. Each crew group loses `allPersons`, as all its persons are sent here.
  return {
    id,
    name,
    season,
    fichaId: title.id,
    fichaTitle: title.name,
    urlShort: webPage("s", `f${title.id}`),
    disableAds: false,
    ...state.scores.of(kind, data),
    sinopsis: released ? synopsisOf({ id, genreKeys: title.genreKeys }) : "",
    availableIn: released ? offerGroups(title, viewer, kind === "season" ? { episodes: released } : { episodeId: id }) : [],
    dvd: editionCount(title, state, season),
    comments: commentCount(state, commentSections[kind], id),
    featuredComments: featuredComments(commentSections[kind], id, viewer),
    crew: crewOf(title, state).map(({ allPersons: _count, ...group }) => group),
  };
}

get("season", "v1", (call) => {
  const season = found(call.state.catalogue.season(call.number("seasonId")));
  // An episode counts from the very moment of its date. With 10 episodes of which 4 are out,
  // `partOf` gets 4, while the answer's `episodes` stays 10.
  const released = season.episodes.filter(({ date }) => date <= call.state.clock.now());
  // Without a user the rating is 0 and no episode counts as viewed. `upToDate` looks at released
  // episodes only, and is true when there are none, because `every` holds for an empty list.
  const library = call.user?.library;
  return {
    result: {
      ...partOf("season", season, titleOf(call, season.titleId), released.length, call),
      episodes: season.episodes.length,
      user: {
        rating: library?.seasonScores.get(season.id) ?? 0,
        upToDate: released.every(({ id }) => library?.viewedEpisodes.has(id)),
      },
    },
  };
});

get("episode", "v1.3", (call) => {
  const episode = found(call.state.catalogue.episode(call.number("episodeId")));
  const title = titleOf(call, episode.titleId);
  // Without a date, `Number(date?.reached)` below is NaN, which `partOf` treats like 0: no
  // synopsis and no offers.
  const { episodeText, user, date } = toEpisode(episode, title, call);
  return {
    result: {
      ...partOf("episode", episode, title, Number(date?.reached), call),
      episodeText,
      user: { viewed: Boolean(user?.viewed), rating: user?.rating, pendingEpisode: pendingEpisode(title, call)?.id ?? 0 },
      externalLinks: linksTo(`${title.id}/${episode.id}`, ["TheMovieDB"]),
      tvBroadcasts: titleBroadcasts(title, call, episode.id),
      airDates: airDatesOf(episode.date, title.country, "Televisión", call.state),
      chat: publicChat(4, episode.id, call),
    },
  };
});
