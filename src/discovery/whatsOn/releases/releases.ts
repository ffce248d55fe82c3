/*
 * Turns answers with releases into what the calendar and the coming releases draw. `takeReleases`
 * corrects an answer, caches its titles and passes on the saved filters; `groupValues` then makes
 * the template's values from one day's releases. Importing this module also registers the shared
 * components and, through `feeds`, the feed operations.
 */
import { addToScope } from "../../../app/actions/scope";
import { required } from "../../../app/api/door";
import { mirvela } from "../../../app/mirvela";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex } from "../../../app/types";
import { typeMarkedOptions } from "../../../filters/engine/typeMarked";
import { filters } from "../../../filters/filters";
import { filtersAnswered } from "../../../filters/lists/savedFilters";
import { fichasJs } from "../../../titles/fichasJs";
import { hexColor } from "../../../ui/content/picture";
import type { FilterOptionTable } from "../../../ui/controls/defaultRules";
import "./feeds";
import type { Release, ReleaseDay, ReleasedTitle, Releases } from "./records";
import { groupReleases, rightReleases } from "./releaseRules";
import "./releases.css";

/** What the calendar and the list of coming releases share. */
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/**
 * A function, so that the kinds of title are read from the filter sources at each call and not
 * once on import.
 */
export const releaseOptions = (): FilterOptionTable => ({
  fichaType: filters.sources().fichaType!,
  typeMarked: [{ value: "Todo", empty: true }, ...typeMarkedOptions(false)],
});

/** The days of an answer, whose titles go into the cache; `index` is the page, if the answer fills it anew. */
export function takeReleases(result: Releases, index?: PageIndex): ReleaseDay[] {
  const { days, userSettings } = rightReleases(required(result));
  // Titles are cached from the corrected records, so this has to follow `rightReleases`.
  fichasJs.setFichasData(days.flatMap(({ releases }) => releases.map(({ ficha }) => ficha)));
  // Compared with undefined because a page index of 0 would count as false. An answer that
  // continues the page comes without an index, and its settings are ignored.
  if (index !== undefined) filtersAnswered(index, userSettings);
  return days;
}

/** The `groups` of the component `release_groups`; rows after the first `limit` of a group wait behind a button. */
export const groupValues = (releases: Release[], limit = Number.POSITIVE_INFINITY): object[] =>
  groupReleases(releases).map(({ typeText, countryText, langText, fichas }) => ({
    heading: [typeText, countryText, langText].filter(Boolean).join(" - "),
    rows: fichas.map((ficha, i) => ({ ...rowValues(ficha), isFolded: i >= limit })),
    folded: Math.max(0, fichas.length - limit),
  }));

/**
 * Episode names are joined only when there is an `episodeComment` to go with them. A missing
 * poster stays as it is, and no size is asked for it.
 */
const rowValues = ({ id, title, poster, posterColor, episodeComment, episodes }: ReleasedTitle) => ({
  id,
  title,
  episodeComment,
  poster: poster && mirvela.posterSize(poster, 100),
  color: hexColor(posterColor),
  names: episodeComment && episodes?.map(({ name }) => name).join(" · "),
});

/**
 * Opens the rest of one group. With a limit of 10, a group of 12 folds the rows at 10 and 11,
 * counted from 0, and has a `folded` of 2.
 */
function comingSoonShowMore(button: HTMLElement): void {
  // The search is confined to the button's parent, so other groups stay folded. The template has
  // to keep button and rows under that parent.
  const folded = [...button.parentElement!.querySelectorAll<HTMLElement>(".release[hidden]")];
  for (const row of folded) row.hidden = false;
  // Rows are shown first because a hidden element cannot take the focus. It moves here before the
  // button that was pressed disappears, and without scrolling.
  folded[0]?.focus({ preventScroll: true });
  button.remove();
}

const operations = { comingSoonShowMore };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
