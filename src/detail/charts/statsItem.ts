/** "Estadísticas": one chart of a title at a time, chosen in the item's heading. */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { escape, type Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { graph } from "../../stats/charts/lineChart";
import { actions } from "../../ui/actions";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import { infoItem } from "../info/infoItem";
import { shownTitle } from "../menu/shownTitle";
import { popularityChart, type SeriesChart, seriesChart } from "./chartRules";
import { votesChart } from "./votes";

type Chart = "popularity" | "ratings" | SeriesChart;

declare module "../title/records" {
  interface TitleScreenData {
    /** The chart on screen; `value` is the one season that it shows, else 0. */
    currentStats: { section: Chart; value: number };
  }
}

/**
 * The Record type demands a label for each Chart, so a new section doesn't compile until it is
 * named here.
 */
const names: Record<Chart, string> = {
  popularity: "Popularidad",
  ratings: "Votos",
  seasons: "Capítulos y Temporadas",
  only_seasons: "Temporadas",
  only_episodes: "Capítulos",
};

/**
 * Draws the item with its first chart already in it: all seasons for a series, else the votes if
 * there are any, else the popularity. The control in the heading opens the menu of fichaInfoStats.
 */
export function statsItem(index: PageIndex): Markup {
  const { isSerie, votes } = shownTitle(index);
  const first = isSerie ? "seasons" : votes ? "ratings" : "popularity";
  const controls = mirvela.component(
    "info_select",
    { name: "stats", text: names[first], onclick: action("fichaInfoStats") },
    false,
  );
  return infoItem({ name: "stats", heading: "Estadísticas", controls, content: chart(index, first, 0) });
}

/**
 * Every chart is made here, at first and after a choice in the menu. The choice is stored on the
 * title before drawing, because fichaInfoStats reads it later to mark the active row.
 */
function chart(index: PageIndex, section: Chart, value: number): Markup {
  const title = shownTitle(index);
  title.currentStats = { section, value };
  // The votes have their own component and are no line chart, so they leave before graph.generate.
  if (section === "ratings") return votesChart(index);
  const { popularity = [], seasons = [] } = title;
  return graph.generate(section === "popularity" ? popularityChart(popularity) : seriesChart(seasons, section, value), index);
}

/**
 * Runs when a menu row is chosen. If the item isn't on the main page, chart isn't called and
 * currentStats keeps its old value.
 */
function fichaGetStats(section: Chart, season = 0): void {
  const place = document.querySelector(".mainPage .fichaInfoContent--stats");
  if (place) place.innerHTML = chart(mirvela.currentPageData.index, section, season);
  // Called after the new markup is in place, since replacing innerHTML throws away the old chart's
  // elements.
  graph.graphEvents();
}

function fichaInfoStats(): void {
  const { isSerie, seasons = [], currentStats } = shownTitle();
  // Section and value must both match, because "seasons" serves the whole series with value 0 and
  // a single season with its number. The text is escaped since season names come from the title's
  // data.
  const row = (section: Chart, value = 0, text = names[section]): MenuItem => ({
    text: escape(text),
    active: currentStats?.section === section && currentStats.value === value,
    function: action("fichaGetStats", section, value),
  });
  // A group without rows adds nothing, so no separator or heading is left standing alone.
  const group = (subHeader: string, rows: MenuItem[]): MenuItem[] =>
    rows.length ? [{ separator: true }, { subHeader }, ...rows] : [];
  // Season 0 gets no row: its value would mean the whole series, and seriesChart leaves that
  // season out anyway.
  const ofSeasons = seasons
    .filter(({ season }) => season > 0)
    .map(({ season, name }) => row("seasons", season, `T${season}, ${name}`));
  const rows = [
    row("popularity"),
    row("ratings"),
    ...group("Valoración general", isSerie ? [row("seasons"), row("only_seasons"), row("only_episodes")] : []),
    ...group("Valoración temporadas", ofSeasons),
  ];
  actions.dropdownMenu(".mainPage .fichaInfo--stats", rows, ".mainPage .fichaInfo--stats > span", true);
}

const operations = { fichaInfoStats, fichaGetStats };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
