import { html } from "../../app/templates/markup";
import type { FilterOption } from "../../ui/controls/defaultRules";
import type { MenuItem } from "../../ui/menus/dropdownMenu";

/** The kinds of mark by which a user narrows a screen to his own titles. A code is a group, a hyphen and a state in it. */
const groups = [
  { heading: "Capítulos", prefix: "C", kinds: { "2-1": "Vistos", "2-2": "No vistos", "2-3": "Pendientes" } },
  {
    heading: "Capítulos/Series",
    prefix: "S",
    kinds: { "0-1": "Siguiendo", "0-2": "Pendientes", "0-3": "Favoritas", "0-4": "Finalizadas", "0-5": "Abandonadas" },
  },
  {
    heading: "Películas/Documentales",
    prefix: "P",
    kinds: { "1-2": "Pendientes", "1-3": "Favoritas", "1-4": "Vistas", "1-5": "Abandonadas" },
  },
];

const offered = (withEpisodes: boolean) =>
  groups.slice(withEpisodes ? 0 : 1).map(({ heading, prefix, kinds }) => ({
    heading,
    kinds: Object.entries(kinds).map(([code, text]) => ({ code, text, label: `${prefix}: ${text}` })),
  }));

/** The codes with what a select box calls them: all twelve, or the nine of whole titles. */
export const typeMarkedOptions = (withEpisodes = true): FilterOption[] =>
  offered(withEpisodes).flatMap(({ kinds }) => kinds.map(({ code, label }) => ({ key: code, value: label })));

export const allTypeMarked: string[] = typeMarkedOptions()
  .map(({ key }) => String(key))
  .sort();

/** The rows of a menu in which several are chosen; each has its code as `value`, and the key "typeMarked--<code>". */
export function typeMarkedRows(chosen: readonly unknown[], withEpisodes = true): MenuItem[] {
  return offered(withEpisodes).flatMap(({ heading, kinds }, i): MenuItem[] => [
    ...(i ? [{ separator: true }] : []),
    { subHeader: heading },
    ...kinds.map(({ code, text, label }) => ({
      text: html`${text}`,
      selectText: label,
      value: code,
      key: `typeMarked--${code}`,
      active: chosen.includes(code),
      notClose: true,
    })),
  ]);
}
