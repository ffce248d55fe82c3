import { toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { combineDefault } from "../../app/values/values";

export interface HomeSection {
  key: "tv" | "pendingEpisodes" | "pendingMovies" | "activity" | "popular";
  name: string;
}

export const defaultHomeOrder: HomeSection[] = [
  { key: "tv", name: "TV" },
  { key: "pendingEpisodes", name: "Capítulos pendientes" },
  { key: "pendingMovies", name: "Películas pendientes" },
  { key: "activity", name: "Actividad" },
  { key: "popular", name: "Lo más popular de la semana" },
];

/** Each section once, in the order that the user has given them. */
export const homeOrder = (): HomeSection[] => combineDefault(defaultHomeOrder, toList(mirvela.getData("homeOrder")));

/** What the settings screen says under its row. */
export const homeOrderSummary = (): string =>
  homeOrder()
    .map(({ name }) => name)
    .join(", ");
