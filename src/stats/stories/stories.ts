/*
 * Turns viewing statistics into the markup of share stories. Loading the module registers the
 * folder's templates; after that instagramStories picks from a fixed table the kinds that suit the
 * statistics, and a kind's draw fills a template for the subject it is given. The drawing
 * functions share one helper, which adds the statistics and period texts to their own values. They
 * keep no state, so a story can be drawn again with another filter or theme.
 */
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { type ComponentName, registerComponents } from "../../app/templates/templates";
import { graph } from "../graph";
import type { Only, RatedTitle, YearStats } from "../records";
import { dayInput, tallyRows, weekColumns } from "../sections/chartInputs";
import { colorScales } from "../sections/colors";
import { fichasLeftRight } from "../sections/headerTitles";
import { ranked } from "../sections/rankingSections";
import { generateResume, periodTexts, ratingValue } from "../sections/texts";
import "./stories.css";
import { bestRatingTitle, tallyTitle } from "./storyTexts";

// Eager loading has the templates registered before any story asks for one by its name.
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** What a story is told from. */
interface Subject {
  stats: YearStats;
  only: Only;
  /** The story's own theme, whatever the app's is. */
  dark: boolean;
}

export interface StoryKind {
  name: string;
  /** Names its card. */
  label: string;
  /** Only a single year has it. */
  year?: boolean;
  draw(subject: Subject): Markup;
}

/**
 * The story's own values come last, so they win over a period text of the same name.
 */
const story = (component: ComponentName, { stats }: Subject, values: object): Markup =>
  mirvela.component(component, { stats, ...periodTexts(stats), ...values }, false);

/**
 * Draws the figures with up to three posters on either side. The summary passes its charts as
 * graphs into the same template; without them the figures stand alone.
 */
function counters(subject: Subject, graphs: object = {}): Markup {
  const { stats, only } = subject;
  const { fichasLeft, fichasRight } = fichasLeftRight(stats.bestRating, only);
  const posters = (side: RatedTitle[]) => side.slice(0, 3).map(({ ficha }) => mirvela.posterSize(ficha.poster, 200));
  const sides = { right: posters(fichasRight), left: posters(fichasLeft) };
  return story("instagram_story_user_stats", subject, {
    sides,
    resume: generateResume(stats.resume[only || "all"], only),
    ...graphs,
  });
}

function summary(subject: Subject): Markup {
  const { stats, only, dark } = subject;
  const width = 972;
  // The day chart needs a single year and is left out otherwise; the week chart is drawn for any
  // period. The day colours follow the story's theme, not the app's.
  return counters(subject, {
    dayGraphHtml: stats.singleYear && graph.day(dayInput(stats.dayGraph, only, colorScales(dark).day), { width }).svg,
    weekGraphHtml: graph.column(weekColumns(stats.weekGraph, only), { width, height: 200 }).svg,
  });
}

function bestRating(subject: Subject, ofYear: boolean): Markup {
  const { stats, only } = subject;
  // The flag picks both the list and the title's year, so the two cannot disagree. No filter reads
  // the list under "all".
  const best = (ofYear ? stats.bestRatingYear : stats.bestRating)[only || "all"].slice(0, 5);
  return story("instagram_story_user_stats_ranking", subject, {
    title: bestRatingTitle(only, ofYear ? stats.year : undefined),
    rows: ranked(best, ({ rating }) => ratingValue(rating, 1)),
  });
}

/**
 * The filter plays no part here, since the list holds series alone.
 */
const mostWatched = (subject: Subject): Markup =>
  story("instagram_story_user_stats_ranking", subject, {
    title: "Series más vistas",
    rows: ranked(subject.stats.mostWatchedSeries.slice(0, 5), ({ hours }) => html`${hours}h`),
  });

/**
 * The name doubles as the key of the statistics to read, so it must be one of these three.
 */
const tally = (name: "genres" | "topics" | "countries", label: string): StoryKind => ({
  name,
  label,
  draw(subject) {
    const { stats, only } = subject;
    // Names and rows come from one call, which keeps the numbered list in step with the bars
    // beside it.
    const { rows, names } = tallyRows(stats[name].mostWatched[only || "all"], only);
    return story("instagram_story_user_stats_simple_graph", subject, {
      title: tallyTitle(label, only),
      list: names.map((text, i) => ({ text, position: i + 1 })),
      graph: graph.row(rows, { width: 500, height: 1000, allRound: true }).svg,
    });
  },
});

/**
 * The order here is the order of the cards.
 */
const kinds: StoryKind[] = [
  { name: "", label: "Resumen", draw: summary },
  { name: "stats_only", label: "Cifras", draw: counters },
  { name: "best_rating_year", label: "Mejores estrenos", year: true, draw: (subject) => bestRating(subject, true) },
  { name: "best_rating", label: "Mejor valorado", draw: (subject) => bestRating(subject, false) },
  { name: "most_watched_series", label: "Series más vistas", draw: mostWatched },
  tally("genres", "Géneros"),
  tally("topics", "Temas"),
  tally("countries", "Países"),
];

/**
 * The release-year story drops out unless the statistics cover a single year, which shifts those
 * behind it: "Mejor valorado" has index 3 with it and 2 without. An index is therefore valid just
 * for the list it was taken from.
 */
export const instagramStories = ({ singleYear }: YearStats): StoryKind[] => kinds.filter(({ year }) => singleYear || !year);
