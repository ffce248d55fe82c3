/*
 * Holds the options and rules of a title's report, without touching the page. A choice grows from
 * section to subsection and, for offers, to a site; `inSection` starts it afresh when the section
 * changes. `whatIsMissing` then decides whether it can go out, and `reportMessage` joins site,
 * place and words into one text.
 */
import type { Option } from "../../ui/menus/selectOne";

/** What the user has chosen in the report of a title. */
export interface ReportChoice {
  section?: number;
  subsection?: string;
  /** The site's name. */
  site?: string;
}

/**
 * This section has no list of subsections: `inSection` fills in "other" at once.
 */
export const OTHER_SECTION = 5;
export const OFFERS_SECTION = 7;
/**
 * Stands where a site's name would, and goes into the message like one.
 */
const OTHER_SITE = "another";
const other = "Otro (Especificar en el mensaje)";

/**
 * The order here is the order of the options, not that of the codes.
 */
export const sections: Option<number>[] = [
  [1, "Información"],
  [2, "Imágenes"],
  [OFFERS_SECTION, "Disponible en..."],
  [6, "Emisiones en Televisión"],
  [3, "DVD / Blu-ray"],
  [OTHER_SECTION, other],
];

/**
 * The keys matter beyond this table: one that contains "other" makes a message compulsory in
 * `whatIsMissing`. A section without an entry gives an empty list.
 */
const fichaReportSelectOptions: Record<number, Option<string>[]> = {
  1: [
    ["info-wrong", "La información es errónea"],
    ["info-old", "La información esta desactualizada"],
    ["info-tmdb", "El enlace de TheMovieDB no es el correcto (Imagen de cabecera incorrecta)"],
    ["info-tvdb", "El enlace de TheTVDB no es el correcto (Listado de capítulos erróneos)"],
    ["info-other", other],
  ],
  2: [
    ["img-old", "La imagen principal es de baja calidad"],
    ["img-c-old", "La imagen de cabecera es de baja calidad"],
    ["img-c-wrong", "La imagen de cabecera no es la correcta (Enlace de TheMovieDB incorrecto)"],
    ["img-other", other],
  ],
  3: [
    ["dvd-wrong", "Hay uno o más DVD / Blu-Ray que no pertenecen a esta ficha"],
    ["dvd-other", other],
  ],
  6: [
    ["tv-wrong", "Las próximas emisiones en televisión no pertenecen a esta ficha"],
    ["tv-empty", "Deberían de aparecer próximas emisiones en televisión (Especificar en el mensaje)"],
    ["tv-other", other],
  ],
  [OFFERS_SECTION]: [
    ["vod-site-empty", "Hay contenido disponible en este sitio"],
    ["vod-old", "El contenido ya no esta disponible en este sitio"],
    ["vod-wrong", "Hay contenido disponible que no pertenece a esta ficha"],
    ["vod-episodes", "Los capítulos no están correctamente sincronizados"],
    ["vod-empty", "También esta disponible en otros sitios (Especificar en el mensaje)"],
    ["vod-other", other],
  ],
};

/**
 * Left out of the options unless the title is a series; a key that is renamed above must be
 * renamed here too.
 */
const onlyForSeries = ["info-tvdb", "vod-episodes"];

/**
 * Without a section, 0 finds no entry and the list is empty.
 */
export const subsectionsOf = (section = 0, isSerie = false): Option<string>[] =>
  (fichaReportSelectOptions[section] ?? []).filter(([key]) => isSerie || !onlyForSeries.includes(key));

/**
 * A name is both key and label, so a site that is listed twice would give two equal options; the
 * set keeps the first. The option for other sites comes last, even when no sites are known.
 */
export const siteOptions = (sites: { name: string }[]): Option<string>[] => [
  ...[...new Set(sites.map(({ name }) => name))].map((name) => [name, name] as const),
  [OTHER_SITE, "Otros..."],
];

/** Another section forgets what was chosen under the last one. */
export function inSection(choice: ReportChoice, section: number): ReportChoice {
  // The same object comes back, so subsection and site survive.
  if (section === choice.section) return choice;
  return section === OTHER_SECTION ? { section, subsection: "other" } : { section };
}

/** What the user is told when the report can't go out yet. */
export function whatIsMissing({ section, subsection, site }: ReportChoice, message: string): string | undefined {
  // The checks go in the order in which the user chooses, so the first gap is the one that is
  // told.
  if (!section) return "Tiene que seleccionar una sección";
  if (!subsection) return "Tiene que seleccionar una subsección";
  // A site is asked for only with offers; the other sections never need one.
  if (section === OFFERS_SECTION && !site) return "Se ha dejado de seleccionar la última selección";
  // From here on the message is empty or "0", and only some choices can do without one.
  if (message !== "" && message !== "0") return undefined;
  // This key has no "other" in it, so without a check of its own it would pass with no message.
  if (subsection === "tv-empty") return "Tiene que escribir un mensaje";
  // The subsection is searched, as the keys range from "other" to "vod-other". The site is
  // compared whole, since a real name may contain the word.
  const isOther = subsection.includes("other") || site === OTHER_SITE;
  return isOther ? 'Tiene que escribir un mensaje si selecciona la sección "Otro"' : undefined;
}

/** The service has one field for the site, the season or episode, and the user's words. */
export const reportMessage = ({ site }: ReportChoice, place: string, message: string): string =>
  [...[site, place].filter(Boolean), message].join(": ");
