/*
 * Asks for a title's disc editions and draws them in a lazily loaded tab. The answer goes through
 * `rightSections`, is narrowed to one season if one was given, and each edition gains its detail
 * lines and a presale mark before the `dvd` template renders it. A failed request is left to the
 * tab's own `failed`.
 */
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { registerComponents } from "../../app/templates/templates";
import { loadLazyTab } from "../../ui/tabs/lazyTabs";
import "./dvd.css";
import { detailsOf, editionsOf, formatName, rightSections } from "./editionRules";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** Fills the current page's tab "DVD / Blu-ray", or its `holder`, with a title's editions, or with those of one season. */
export function loadDvdTab(fichaId: number, season?: number, holder?: string): void {
  loadLazyTab(
    "dvd",
    (tab) =>
      ask({
        name: "ficha_dvd",
        version: "v1",
        params: { fichaId },
        vars: { allowAnonymous: true },
        failed: tab.failed,
        done({ result }) {
          // Only an undefined season keeps every section, empty ones included; season 0 is
          // filtered like any other number.
          const all = rightSections(result);
          const dvd = (season === undefined ? all : editionsOf(all, season)).map((section) => ({
            name: formatName(section.section),
            editions: section.dvd.map((edition) => ({
              ...edition,
              details: detailsOf(edition),
              presale: edition.goesOnSale?.unix && !edition.goesOnSale.reached,
            })),
          }));
          tab.show(mirvela.component("dvd", { dvd }, false));
        },
      }),
    holder,
  );
}
