/*
 * Assembles the main detail answer of a title, and serves its crew, discs and similar titles. The
 * "ficha" handler sets the descriptive part, built by `infoOf`, beside what depends on the viewer,
 * the offers, the seasons and the popularity chart. Most figures come from the neighbouring
 * modules and are only put together here. `isRumour` cuts across several answers: for a distant
 * film it empties the chart and the similar titles and blanks much of the description.
 */
import type { TitleInfo } from "../../../src/detail/title/records.ts";
import { countryWithId } from "../../catalogue/countries.ts";
import { genres } from "../../catalogue/genres.ts";
import { synopsisOf } from "../../catalogue/synopsis.ts";
import { kinds, type Title } from "../../catalogue/title.ts";
import { visibleLists } from "../../collections/lists.ts";
import { featuredComments } from "../../community/commentRecords.ts";
import { commentCount, commentSections } from "../../community/comments.ts";
import { titleBroadcasts } from "../../discovery/tv/broadcasts.ts";
import { publicChat } from "../../messaging/rooms.ts";
import { coverImage, flagImage } from "../../pictures/images.ts";
import { DAY } from "../../server/clock.ts";
import { found, get } from "../../server/endpoint.ts";
import { webPage } from "../../server/webSite.ts";
import { pageOf, pendingEpisode, releasedEpisodes, toFicha, type Viewer } from "../../titles/fichas.ts";
import { titleOf } from "../../titles/titles.endpoints.ts";
import { noteOf, serieStatusOf } from "../menu/corrections.ts";
import { toSeasons } from "../seasons/seasons.ts";
import { friendsWith } from "../users/titleMembers.ts";
import { crewOf } from "./crew.ts";
import { editionCount, editionsOf } from "./editions.ts";
import { markCounts, moneyOf, places, popularityOf, votesByScore } from "./figures.ts";
import { offerGroups } from "./offers.ts";
import { airDatesOf, linksTo } from "./releases.ts";

/** Of each group of the crew, so many come with the title. */
const SENT_PERSONS = 20;

get("ficha", "v1.6", (call) => {
  const title = titleOf(call, call.number("fichaId"));
  const { state } = call;
  // Computed first because its `popularityPos` is also where the popularity chart ends, so that
  // the two agree.
  const info = infoOf(title, call);
  const { marked, rating } = toFicha(title, call).user!;
  return {
    result: {
      info,
      user: { marked, rating, pendingEpisode: pendingEpisode(title, call)?.id ?? 0, note: noteOf(title, call) },
      availableIn: offerGroups(title, call, { episodes: releasedEpisodes(title, state).length }),
      seasons: toSeasons(title, call),
      tvBroadcasts: titleBroadcasts(title, call),
      friends: friendsWith(title, call),
      popularity: isRumour(title, call) ? [] : popularityOf(title, info.popularityPos, state),
    },
  };
});

// Sends a group's persons in full, where the main answer stops at `SENT_PERSONS`. A known group
// without persons gives an empty list; an id outside the crew's groups goes to `found` as
// undefined.
get("ficha_crew", "v1", (call) => {
  const groups = crewOf(titleOf(call, call.number("fichaId")), call.state);
  return { result: found(groups.find(({ groupId }) => groupId === call.number("groupId"))).persons };
});

get("ficha_dvd", "v1", (call) => ({ result: editionsOf(titleOf(call, call.number("fichaId")), call.state) }));

get("similar_fichas", "v1", (call) => {
  const title = titleOf(call, call.number("fichaId"));
  // Each shared genre counts 1, and popularity adds a fraction: 600 adds 0.5, so at 1200 it weighs
  // as much as one genre.
  const likeness = (other: Title) => other.genres.filter((id) => title.genres.includes(id)).length + other.popularity / 1200;
  // Candidates must be of the same kind and carry the title's first genre key. `filter` returns a
  // new array, so the sort does not reorder the catalogue itself.
  const alike = call.state.catalogue.titles
    .filter((other) => other !== title && other.kind === title.kind && other.genreKeys.includes(title.genreKeys[0]!))
    .sort((one, other) => likeness(other) - likeness(one));
  return { result: isRumour(title, call) ? [] : alike.slice(0, 24).map((other) => toFicha(other, call)) };
});

/** Of a film that is more than half a year away, hardly anything is known. */
const isRumour = ({ run, released }: Title, { state }: Viewer): boolean => !run && released > state.clock.today + 180 * DAY;

/**
 * Laid over the finished description of a rumoured film. A field added to the description that
 * would give away too much early needs its blank here as well.
 */
const unknown = {
  status: "rumored",
  sinopsis: "",
  duration: 0,
  contentRating: "",
  budget: 0,
  topics: [],
  crew: [],
  airDates: [],
  externalLinks: [],
  socialLinks: [],
};

/**
 * Later spreads and fields replace earlier ones of the same name, so the order counts: the list
 * entry from `toFicha` comes first and the blanks of `unknown` last. `isRumour` being false
 * spreads nothing.
 */
function infoOf(title: Title, viewer: Viewer): TitleInfo {
  const { state } = viewer;
  const { id, run, released, duration, contentRating } = title;
  // Offers and user data are taken out because the answer carries its own versions next to `info`.
  const { availableIn: _offers, user: _user, ...ficha } = toFicha(title, viewer);
  const country = countryWithId(title.country);
  // Genre ids that the table doesn't know are dropped. The result is later split in two by
  // `isTopic`.
  const subjects = title.genres.flatMap((genre) => genres.find((each) => each.id === genre) ?? []);
  const untilOut = released - state.clock.now();
  // Only films can be coming, and only within 60 days. One due in 30 days has `inCinemas` true,
  // `inCinemasNow` false and a date; one due in 90 has both false and no date, unless the
  // catalogue already puts it in cinemas.
  const isComing = !run && untilOut > 0 && untilOut < 60 * DAY;
  // `seasons` is a count here, unlike the list of that name beside `info`. An age such as "12"
  // becomes "12+", while a rating that doesn't start with a digit stays as it is. Cutting a crew
  // group to its first persons leaves `allPersons` at the full number, which tells how many more
  // there are.
  return {
    ...ficha,
    ...(run ? serieStatusOf(title, state) : { status: untilOut > 0 ? "pending release" : "released", endStatus: "" }),
    ...moneyOf(title),
    ...places(title, state),
    url: pageOf(title),
    urlShort: webPage("s", `f${id}`),
    isDocumentary: title.kind === kinds.documentary,
    seasons: run?.starts.length ?? 0,
    episodes: state.catalogue.episodesOf(title).length,
    duration,
    durationText: inWords(duration),
    countryId: country.id,
    country: country.name,
    countryIso: country.iso,
    countryFlag: flagImage(country.iso),
    contentRating: /^\d/.test(contentRating) ? `${contentRating}+` : contentRating,
    genres: subjects.filter(({ isTopic }) => !isTopic),
    topics: subjects.filter(({ isTopic }) => isTopic),
    sinopsis: synopsisOf(title),
    episodesSource: run ? "TheMovieDB" : "",
    externalLinks: linksTo(String(id), ["FilmAffinity", "TheMovieDB"]),
    socialLinks: linksTo(String(id), title.popularity > 500 ? ["Corrillo"] : []),
    disableAds: contentRating === "X",
    ratingVotes: votesByScore(title, state),
    comments: commentCount(state, commentSections.title, id),
    featuredComments: featuredComments(commentSections.title, id, viewer),
    chat: publicChat(3, id, viewer),
    stats: { ...markCounts(title, state), lists: visibleLists(viewer).filter(({ titles }) => titles.has(id)).length },
    inCinemas: title.inCinemas || isComing,
    inCinemasNow: title.inCinemas,
    inCinemasDate: isComing ? state.clock.date(released) : undefined,
    inCinemasCover: coverImage(id),
    dvd: editionCount(title, state),
    crew: crewOf(title, state).map((group) => ({ ...group, persons: group.persons.slice(0, SENT_PERSONS) })),
    airDates: airDatesOf(released, country.id, "Cines", state),
    ...(isRumour(title, viewer) && unknown),
  };
}

/**
 * Words a length in hours and minutes: 125 gives "2 horas 5 minutos" and 61 gives "1 hora 1
 * minuto". A part that is zero is left out, and the trim then removes the space it leaves, so 60
 * gives "1 hora" and 0 an empty text.
 */
function inWords(minutes: number): string {
  const count = (number: number, unit: string) => (number ? `${number} ${unit}${number === 1 ? "" : "s"}` : "");
  return `${count(Math.floor(minutes / 60), "hora")} ${count(minutes % 60, "minuto")}`.trim();
}
