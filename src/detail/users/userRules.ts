import type { FilterChanges } from "../../filters/engine/filterRecord";
import type { Order } from "../../filters/lists/orderSheet";
import { marks } from "../../titles/marks/markKinds";

export const usualOrder = "newer";

/** The tabs, each by the section that it shows. */
export const userSections = (isSerie: boolean): { section: string; name: string }[] => [
  { section: "", name: "Todo" },
  { section: "rating", name: "Valorada" },
  ...marks
    .filter(({ onlySeries }) => isSerie || !onlySeries)
    .map(({ kind, name }) => ({ section: kind, name: isSerie && kind === "viewed" ? "Finalizada" : name })),
  { section: "comment", name: "Críticas" },
];

/** The service orders by score only among friends, and where everybody has one. */
export function userOrders({ section, onlyFriends }: FilterChanges): Order[] {
  const disabled = !Number(onlyFriends) && section !== "rating" && section !== "comment";
  return [
    { key: "best_rating", text: "Mejor valorado", icon: "star", disabled },
    { key: "bad_rating", text: "Peor valorado", icon: "star_half", disabled },
    { key: usualOrder, text: "Más reciente", icon: "arrow_upward" },
    { key: "oldest", text: "Más antiguo", icon: "arrow_downward" },
  ];
}

export const isOrderAllowed = (filters: FilterChanges): boolean =>
  !userOrders(filters).find(({ key }) => key === filters.order)?.disabled;

/** How far somebody has come in a series; nothing where he has seen none, or nobody knows how many there are. */
export function progressOf(viewed = 0, available = 0): { viewedEpisodes: number; percent: number } | undefined {
  const viewedEpisodes = Math.min(viewed, available);
  return viewedEpisodes > 0 ? { viewedEpisodes, percent: (100 * viewedEpisodes) / available } : undefined;
}
