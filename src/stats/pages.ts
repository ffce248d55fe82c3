/*
 * Registers the statistics page with its header, and adds its parameters and data to the screen
 * types. The two header buttons name methods of the userStats that is in scope.
 */
import { action } from "../app/actions/action";
import { mirvela } from "../app/mirvela";
import type { StatsFilters } from "./records";
import type { UserStatsApp } from "./screen/userStatsApp";

declare module "../app/pages/screens" {
  interface Screens {
    user_stats: Screen<StatsFilters, { userStats: UserStatsApp }>;
  }
}

mirvela.pages("user_stats", {
  config: () => ({
    header: "goBack",
    reloadable: false,
    allowAnonymous: true,
    headerNotShadow: true,
    headerTransparent: true,
    headerImmersive: true,
    reloadablePosition: "top",
    headerButtons: {
      share: { materialIcon: "share", label: "Compartir resumen", function: action("userStats.share") },
      year: {
        materialIcon: "date_range",
        label: "Elegir año",
        class: "headerButtonSelectYear",
        function: action("userStats.selectYear"),
      },
    },
  }),
  // Imported only when called; a value import of UserStatsApp above would load the screen's code
  // along with this registration.
  script: () => import("./screen/userStats"),
});
