/*
 * Holds the catalogue of screens that the bottom bar can lead to, and turns a user's saved choice
 * into a full, ordered list of them. The saved choice carries only keys and ticks; icons, names
 * and the account rule are looked up here by key, so they can change without touching what is
 * stored. The bar, its settings page and the summary line all go through chosenDestinations.
 */
import type { BarePage } from "../../app/pages/screens";
import { combine } from "../../app/values/values";
import type { IconName } from "../../ui/styles/icons";

export interface BottomNavigationButton {
  key: BarePage;
  icon: IconName;
  /**
   * Used in full by the summary line, even where the bar has a shorter label.
   */
  name: string;
  /** The bar's own label, where the full name is too long for it. */
  shortName?: string;
  requiresAccount?: true;
}

/**
 * The form in which a choice is stored. The key is a plain string because an old choice may name a
 * destination that is gone.
 */
export interface BottomNavigationChoice {
  key: string;
  active: boolean;
}

const all: BottomNavigationButton[] = [
  { key: "home", icon: "home", name: "Inicio", requiresAccount: true },
  { key: "my_fichas", icon: "calendar_view_month", name: "Tus fichas", requiresAccount: true },
  { key: "recommendations", icon: "people", name: "Recomend", requiresAccount: true },
  { key: "explore", icon: "explore", name: "Explorar" },
  { key: "calendar", icon: "date_range", name: "Calendario" },
  { key: "coming_soon", icon: "view_day", name: "Próximos estrenos", shortName: "Estrenos" },
  { key: "lists", icon: "format_list_bulleted", name: "Listas" },
  { key: "tops", icon: "leaderboard", name: "Tops" },
  { key: "trailers", icon: "movie", name: "Trailers" },
  { key: "tv_broadcasts", icon: "tv", name: "Programación TV", shortName: "TV" },
  { key: "activity", icon: "view_agenda", name: "Actividad", requiresAccount: true },
  { key: "vod_list", icon: "ondemand_video", name: "Novedades Netflix, HBO, Filmin...", shortName: "Novedades" },
  { key: "latest_reviews", icon: "rate_review", name: "Últimas críticas", shortName: "Críticas" },
  { key: "chats", icon: "chat", name: "Chats", requiresAccount: true },
  { key: "private_messages", icon: "email", name: "Mensajes privados", shortName: "Mensajes", requiresAccount: true },
];

/** The app's main screens, by page name. */
export const destinations: Record<string, BottomNavigationButton> = Object.fromEntries(all.map((item) => [item.key, item]));

/**
 * Only decides which defaults start ticked; their order comes from defaultChoices. Five is also
 * the most that the settings page accepts.
 */
const activeAtFirst = ["home", "my_fichas", "explore", "vod_list", "activity"];

/**
 * The order here is the one a new user sees, and the source of the entries that a saved choice
 * lacks.
 */
export const defaultChoices: BottomNavigationChoice[] = [
  "home",
  "my_fichas",
  "explore",
  "vod_list",
  "recommendations",
  "calendar",
  "coming_soon",
  "lists",
  "trailers",
  "tv_broadcasts",
  "activity",
  "latest_reviews",
  "chats",
  "private_messages",
].map((key) => ({ key, active: activeAtFirst.includes(key) }));

/** The user's order and choice, completed with what he hasn't seen yet; destinations that no longer exist are left out. */
export function chosenDestinations(saved: BottomNavigationChoice[] | null): (BottomNavigationButton & { active: boolean })[] {
  // The saved array is copied so that merging can't alter the caller's. An unknown key yields an
  // empty array, which flatMap drops; hasOwn also keeps out inherited names such as "constructor".
  return combine(defaultChoices, [...(saved ?? [])]).flatMap(({ key, active }) =>
    Object.hasOwn(destinations, key) ? { ...destinations[key]!, active } : [],
  );
}

/** The settings screen's line on the bar. */
export function bottomNavigationSummary(on: boolean, saved: BottomNavigationChoice[] | null): string {
  // Inactive entries vanish from the line, so with two active ones it reads "Activada, Inicio,
  // Explorar".
  const names = chosenDestinations(saved).flatMap(({ active, name }) => (active ? name : []));
  return `${on ? "Activada" : "Desactivada"}, ${names.join(", ")}`;
}
