/*
 * Builds the whole catalogue: handwritten flagships first, then generated series, films,
 * documentaries and comedies, and one very long series at the end. Each title has a generator of
 * its own, seeded from its id, and the id is its place in the list counted from 1. Changing how
 * many titles come before another therefore changes its id and what is drawn for it. One set of
 * names is handed along in the same order. The two special makers let makeTitle build a complete
 * title and then replace the parts that must differ.
 */
import { DAY } from "../server/clock.ts";
import { countries, SPAIN } from "./countries.ts";
import { type Flagship, flagships } from "./flagships.ts";
import { type GenreKey, genreId, type TopicKey, topicId } from "./genres.ts";
import { inventName } from "./names.ts";
import { makeOffer, makeOffers } from "./offers.ts";
import { Random } from "./random.ts";
import { makeRun, runWith } from "./runs.ts";
import { siteWithId } from "./sites.ts";
import { type Kind, kinds, statuses, type Title } from "./title.ts";
import { FIRST_YEAR } from "./years.ts";

/**
 * Part of the seed of every title here, so another value redraws the catalogue.
 */
const SEED = 20;

/**
 * A main genre with its relative weight, the genres and topics that may join it, and the age
 * ratings to pick from.
 */
interface GenreShare {
  key: GenreKey;
  share: number;
  with: GenreKey[];
  topics: TopicKey[];
  ages: string[];
}

const tone = (key: GenreKey, share: number, company: GenreKey[], topics: TopicKey[], ages: string[]): GenreShare => ({
  key,
  share,
  with: company,
  topics,
  ages,
});

/** What stories there are, what they mix with and who may watch them. */
const tones: GenreShare[] = [
  tone("comedia", 24, ["romance", "familiar", "drama"], ["boda", "barrio", "pueblo", "amistad", "cocina"], ["APTA", "7", "12"]),
  tone("drama", 22, ["romance", "historia", "misterio"], ["hospital", "juicios", "pueblo", "periodismo"], ["7", "12", "16"]),
  tone("crimen", 10, ["suspense", "drama", "accion"], ["atracos", "detectives", "juicios"], ["12", "16", "18"]),
  tone("suspense", 7, ["misterio", "crimen"], ["espias", "venganza"], ["12", "16", "18"]),
  tone("terror", 7, ["misterio", "suspense", "fantasia"], ["fantasmas", "supervivencia"], ["16", "18"]),
  tone("cienciaFiccion", 6, ["aventura", "accion"], ["espacio", "inteligencia", "viajesTiempo"], ["7", "12", "16"]),
  tone("accion", 6, ["aventura", "crimen"], ["espias", "venganza", "apocalipsis"], ["12", "16"]),
  tone("romance", 5, ["comedia", "drama"], ["boda", "carretera", "navidad"], ["APTA", "7", "12"]),
  tone("animacion", 5, ["familiar", "aventura", "fantasia"], ["amistad", "navidad"], ["APTA", "7"]),
  tone("aventura", 3, ["fantasia", "familiar"], ["mar", "montana", "supervivencia"], ["APTA", "7", "12"]),
  tone("western", 2, ["accion"], ["venganza"], ["12", "16"]),
  tone("belica", 2, ["drama", "historia"], ["guerraCivil"], ["12", "16"]),
  tone("musical", 2, ["comedia", "romance"], ["musica"], ["APTA", "7"]),
];

/**
 * Kept out of the weighted list, so no series or film gets it. Its share is never used in a draw.
 */
const documentaryTone = tone(
  "documental",
  1,
  ["historia"],
  ["naturaleza", "mar", "deporte", "musica", "cocina"],
  ["APTA", "7", "12"],
);
/**
 * Relies on "comedia" staying first in the list.
 */
const comedy = tones[0]!;
/**
 * The shares need not add up to 100: here they make 101, so comedy comes up in 24 of 101 draws.
 */
const anyTone = (random: Random): GenreShare => random.weighted(tones, ({ share }) => share);

/** Share of each span of years among films and documentaries that are not recent. */
const decades: [from: number, to: number, share: number][] = [
  [FIRST_YEAR, 1959, 4],
  [1960, 1979, 9],
  [1980, 1989, 11],
  [1990, 1999, 18],
  [2000, 2009, 24],
  [2010, 2019, 28],
];

/** How many of each there are, beside the titles written by hand. */
const counts = { series: 800, films: 1550, documentaries: 400, ninetiesComedies: 260 };

/** The whole catalogue, the best known titles first. `today` is the day around which the recent ones lie. */
export function makeTitles(today: number): Title[] {
  // Starts with the flagships' names, so that they are known before the first name is invented.
  const names = new Set(flagships.map(({ name }) => name));
  const titles = flagships.map((flagship, i) => fromFlagship(flagship, i + 1, today));
  // Takes the id from the current length, which keeps titles[id - 1] the title with that id.
  const add = (count: number, make: (random: Random, id: number) => Title): void => {
    for (let i = 0; i < count; i++) {
      const id = titles.length + 1;
      titles.push(make(new Random(SEED + id * 7919), id));
    }
  };
  // The tone is an argument, so it takes the generator's first draw before makeTitle begins.
  add(counts.series, (random, id) => makeTitle(random, id, kinds.series, anyTone(random), today, names));
  add(counts.films, (random, id) => makeTitle(random, id, kinds.film, anyTone(random), today, names));
  add(counts.documentaries, (random, id) => makeTitle(random, id, kinds.documentary, documentaryTone, today, names));
  add(counts.ninetiesComedies, (random, id) => makeNinetiesComedy(random, id, today, names));
  add(1, (random, id) => makeEndlessSeries(random, id, today, names));
  return titles;
}

/** The last title: thirty seasons with some seven hundred episodes, and still on air. */
function makeEndlessSeries(random: Random, id: number, today: number, names: Set<string>): Title {
  const run = runWith(random, statuses.onAir, 30, today);
  // The first 29 seasons get 24 episodes, 696 in all. The last keeps its own count, because
  // runWith placed its start by that count so that it is on air today.
  run.episodes = run.episodes.map((count, season) => (season < 29 ? 24 : count));
  const released = run.starts[0]!;
  return {
    ...makeTitle(random, id, kinds.series, comedy, today, names),
    name: "La escalera de vecinos",
    released,
    year: new Date(released * 1000).getFullYear(),
    country: SPAIN,
    duration: 25,
    rating: 7.4,
    votes: 5200,
    offers: makeOffers(random, released, today, 1.6),
    run,
  };
}

function makeTitle(random: Random, id: number, kind: Kind, tone: GenreShare, today: number, names: Set<string>): Title {
  // A series has to have its run first, since its release is the start of its first season.
  const run = kind === kinds.series ? makeRun(random, today) : undefined;
  const released = run ? run.starts[0]! : releaseOf(random, today);
  // The fourth power keeps most titles obscure: a draw of 0.5 gives 56, one of 0.9 gives 590. The
  // 60 extra also goes to titles still to come.
  const popularity = random.next() ** 4 * 900 + (released > today - 400 * DAY ? 60 : 0);
  // The tone's own key stays in front, because name and synopsis go by it. A tone with a single
  // companion adds one at most.
  const genreKeys = [tone.key, ...random.some(tone.with, random.int(0, 2))];
  const isOut = released < today;
  // A popularity of 100 gives about 513 votes when the random factor is 1. That factor stays above
  // 0.3, so a title that is out has at least 12.
  const votes = isOut ? Math.round(12 + popularity ** 1.35 * random.around(1, 0.2)) : 0;
  return {
    id,
    kind,
    name: inventName(random, tone.key, names),
    released,
    year: new Date(released * 1000).getFullYear(),
    country: random.weighted(countries, ({ weight }) => weight).id,
    genreKeys,
    genres: [...genreKeys.map(genreId), ...random.some(tone.topics, random.int(0, 2)).map(topicId)],
    duration: run ? random.pick([22, 25, 30, 42, 48, 52, 58]) : Math.round(random.around(kind === kinds.film ? 106 : 84, 17)),
    contentRating: random.chance(0.004) ? "X" : random.pick(tone.ages),
    rating: isOut ? Math.min(9.2, Math.max(1.8, random.around(6.3 + popularity / 900, 0.95))) : 0,
    votes,
    popularity,
    inCinemas: kind !== kinds.series && isOut && released > today - 45 * DAY,
    offers: makeOffers(random, released, today),
    run,
  };
}

/** Seconds since the epoch: about a quarter of the titles lies close to today, the others keep their year for ever. */
function releaseOf(random: Random, today: number): number {
  // Day 0 and later count as not yet out, which is about 14% of these draws.
  if (random.chance(0.25)) return today + random.int(-1500, 240) * DAY;
  const [from, to] = random.weighted(decades, ([, , share]) => share);
  return dayIn(random, random.int(from, to));
}

/**
 * Stops at 28 because every month has that day. The date is local time, as is the getFullYear call
 * that later reads the year, so the two agree.
 */
const dayIn = (random: Random, year: number): number => new Date(year, random.int(0, 11), random.int(1, 28)).getTime() / 1000;

/** Comedies from Spain of the nineties are what people come for, so every site has its share of them. */
function makeNinetiesComedy(random: Random, id: number, today: number, names: Set<string>): Title {
  // This title may have drawn a release still to come, and so have no rating, votes or offers.
  // That is why the first two get a fallback below and the offers are drawn again for the new
  // date.
  const title = makeTitle(random, id, kinds.film, comedy, today, names);
  const released = dayIn(random, random.int(1990, 1999));
  return {
    ...title,
    released,
    year: new Date(released * 1000).getFullYear(),
    country: SPAIN,
    inCinemas: false,
    rating: title.rating || 6,
    votes: title.votes || 240,
    offers: makeOffers(random, released, today, 1.6),
  };
}

/**
 * Popularity falls by 6 with each id, from 1094. Generated titles stay below 960, so flagships up
 * to id 23 outrank them all.
 */
function fromFlagship(flagship: Flagship, id: number, today: number): Title {
  const { name, scene, kind, genres, topics, age, rating, votes, sites, status, seasons = 1 } = flagship;
  const random = new Random(SEED + id);
  // Status codes start at 1, so a plain truth test tells a series with a status from a title
  // without one.
  const run = status ? runWith(random, status, seasons, today) : undefined;
  // The extra 20 to 90 days put even a title of age 0 in the past.
  const released = run ? run.starts[0]! : today - age * 365 * DAY - random.int(20, 90) * DAY;
  return {
    id,
    kind,
    name,
    scene,
    released,
    year: new Date(released * 1000).getFullYear(),
    country: SPAIN,
    genreKeys: genres,
    genres: [...genres.map(genreId), ...topics.map(topicId)],
    duration: run ? 48 : 102 + id,
    contentRating: ["APTA", "7", "12", "16"][id % 4]!,
    rating,
    votes,
    popularity: 1100 - id * 6,
    inCinemas: false,
    offers: sites.map((site) => makeOffer(random, siteWithId(site)!, today)),
    run,
  };
}
