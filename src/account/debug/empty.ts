/*
 * Fills a page with cards copied from the title cache, or hands the template just a number when no
 * card mode is asked for. The parameters choose the mode and the count; the modes differ in which
 * titles are copied, whether the copies go back into the cache and whether layOutTitles runs.
 */
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { fichasJs } from "../../titles/fichasJs";
import { layOutTitles } from "../../titles/grid/layOut";
import type { Ficha } from "../../titles/records";
import template from "./empty.page.hbs";

const modes = ["fichas", "fichas2", "fichas3", "fichas4"] as const;

/** A stress test for drawing; nothing in the app leads here. */
export default {
  template,
  load(parameters) {
    const wanted = parameters || {};
    // The first name in the order of modes wins, and a count of 0 is the same as not asking.
    const mode = modes.find((name) => wanted[name]);
    const titles = mode ? copies(wanted[mode]!, mode === "fichas") : [];
    if (mode === "fichas3") fichasJs.setFichasData(titles);
    const values = { showsCards: Boolean(mode), cards: fichasJs.fichasToHtml(titles), len: wanted.len ?? 10_000 };
    mirvela.content("empty", mirvela.template("empty", values, false))?.classList.add("fichasScroll");
    mirvela.linearLoading(false);
    if (!mode || mode === "fichas4") return;
    layOutTitles();
  },
} satisfies PageScript<"empty">;

/**
 * With a count of 50, ofTheFirst gives 50 copies of the first cached title, and otherwise up to 52
 * different ones; an empty cache gives none. Fill repeats one object, so the cloning is what makes
 * each card's record its own.
 */
function copies(count: number, ofTheFirst: boolean): Ficha[] {
  const cached = Object.values(fichasJs.fichasData) as Ficha[];
  const titles = ofTheFirst && cached[0] ? Array<Ficha>(count).fill(cached[0]) : cached.slice(0, count + 2);
  return titles.map((title) => structuredClone(title));
}
