/*
 * Draws the page of ready-made rankings and the menu that opens one of them for a single type of
 * title. A load without a narrowing also shows chips for genres and countries. Each chip loads
 * this same page with a narrowing, and such a load ends before the chips. They need two sources
 * that may be missing at first, so drawing them is a step that can be repeated.
 */
import { type Action, action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { mirvela } from "../../../app/mirvela";
import { offerReload } from "../../../app/pages/offerReload";
import { onPage } from "../../../app/pages/onPage";
import { html } from "../../../app/templates/markup";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex, PageScript } from "../../../app/types";
import { notePageUse } from "../../../shell/entry/pageUse";
import { actions } from "../../../ui/actions";
import { type Narrowing, splitCountries, type TopPreset, topsList } from "./topRules";
import "./tops.css";
import template from "./tops.page.hbs";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** Ready-made rankings, of all titles or of one genre or country. */
export default {
  template,

  load(narrowing) {
    // The callbacks below hold on to this index, so that they look for the place on this page even
    // if another has become current.
    const { index } = mirvela.currentPageData;
    mirvela.linearLoading(false);
    notePageUse("tops", "Tops", "leaderboard");
    mirvela.content("tops", mirvela.template("tops", { tops: topsList(new Date().getFullYear(), narrowing), narrowing }, false));
    if (narrowing) return;
    // What is missing may be on its way to another page, which wouldn't tell this one.
    const isMissing = !showTopGroups(index);
    mirvela.getApiSources(
      ["genres", "countries"],
      () => showTopGroups(index),
      isMissing,
      () => offerReload(index),
    );
  },
} satisfies PageScript<"tops">;

/** Draws the genres and countries; answers whether both are known. */
function showTopGroups(index: PageIndex): boolean {
  const genres = mirvela.getSource("genres");
  const countries = mirvela.getSource("countries");
  const place = onPage(index, ".topGroups");
  // The answer is also false when the page has no place for the chips, and nothing is drawn then.
  if (!genres || !countries || !place) return false;
  const chips = (key: Narrowing["key"], entries: { id: number; name: string; flag?: string }[]) =>
    entries.map(({ id, name, flag }) => ({ name, flag, open: openTops({ key, value: String(id), title: name }) }));
  const values = {
    genres: chips(
      "genres",
      genres.filter(({ isTopic }) => !isTopic),
    ),
    countries: splitCountries(countries).map((some) => chips("country", some)),
  };
  // Replaces what is there, so that a second call doesn't double the chips.
  place.innerHTML = mirvela.component("top_groups", values, false);
  return true;
}

/**
 * The narrowing is part of the page's key: genre 5 gives "tops--genres-5", apart from the plain
 * "tops".
 */
const openTops = (narrowing: Narrowing): Action =>
  action("mirvela.loadPage", "tops", `tops--${narrowing.key}-${narrowing.value}`, narrowing);

function topsFichaTypeDialog(chip: HTMLElement, preset: TopPreset): void {
  const rows = ["Todo", "Series", "Películas", "Documentales"].map((text, kind) => ({
    text: html`${text}`,
    key: `fichaType--${kind}`,
    function: action("mirvela.loadPage", "top", "top", { ...preset, fichaType: kind || [] }),
  }));
  actions.dropdownMenu(chip, rows, false, true);
}

const operations = { topsFichaTypeDialog };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
