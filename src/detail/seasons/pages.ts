/*
 * Registers the pages of a season and of an episode and types what they are given. Both are drawn
 * by the same plain page module.
 */
import { mirvela } from "../../app/mirvela";

declare module "../../app/pages/screens" {
  interface Screens {
    season: Screen<{ id: number }, { isSerie: true; fichaTitle: string; label: string; name: string; url: string }>;
    episode: Screen<{ id: number }, { isSerie: true; fichaTitle: string; label: string; name: string; url: string }>;
  }
}

mirvela.pages("season", {
  config: () => ({ header: "close", reloadable: true, allowAnonymous: true, removePrevHistoryKey: "season" }),
  // The three modules are loaded before the page module is requested; if one import fails, the
  // whole script fails.
  script: () =>
    Promise.all([import("./seasonsTab"), import("../menu/moreMenu"), import("../reports/trailerReport")]).then(
      () => import("../../plainPage"),
    ),
});

mirvela.pages("episode", {
  config: () => ({ header: "close", reloadable: true, allowAnonymous: true, removePrevHistoryKey: "episode" }),
  script: () => import("../../plainPage"),
});
