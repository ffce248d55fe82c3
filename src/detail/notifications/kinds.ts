/*
 * Holds, as tables, all that differs between the kinds of notification: starting values, choices,
 * switches and texts. The form page reads `kinds` for a section, asks `switchesOf` which switches
 * to show, and asks `rivalsOf` which to turn off when one is turned on. The keys of a kind's
 * `values` decide which switches it has, so adding a switch to a kind starts there.
 */
import type { Option } from "../../ui/menus/selectOne";
import type { NotificationKind, NotificationValues, SelectField, SwitchField } from "./records";

/**
 * `field` names the entry of the values that the chosen option is written to, so a kind's `values`
 * needs the same key for a starting choice.
 */
export interface Select {
  field: SelectField;
  heading: string;
  options: Option<number>[];
}

interface Kind {
  /** What its form starts with. */
  values: NotificationValues;
  selects: Select[];
  /** The code and the text for one that the title has already. */
  duplicate: [code: number, text: string];
  /** What the user is asked before one is deleted, and the height of that dialog. */
  deletion: [text: string, height: number];
}

/** Options whose values are their places. */
const counted = (...texts: string[]): Option<number>[] => [...texts.entries()];

const sites: Select = {
  field: "sites",
  heading: "Sitios",
  options: counted("En mis sitios con notificación", "En mis sitios", "En cualquier sitio"),
};

/**
 * The places run from 0 for 30 days to 6 for 1 day, so the starting `warning` of 2 in "vod_expire"
 * means 7 days. Putting a new option anywhere but last would give the later numbers another
 * meaning. The last text stands apart because it is singular.
 */
const beforeExpiry = counted(
  ...[30, 14, 7, 5, 3, 2].map((days) => `${days} días antes de que expire`),
  "1 día antes de que expire",
);
/**
 * Place 0 is no reminder, so the hours start at 1, and the starting `reminder` of 2 means 12 hours
 * before.
 */
const reminders = counted("Sin recordatorio", ...[24, 12, 6, 3].map((hours) => `${hours} horas antes de la emisión`));
/**
 * Here too 0 means none. The starting `warning` of 4 in "tv_broadcast" is therefore 20 minutes,
 * while the same field in "vod_expire" counts days from another list.
 */
const beforeBroadcast = counted(
  "Sin aviso",
  ...[60, 45, 30, 20, 15, 10].map((minutes) => `${minutes} minutos antes de la emisión`),
);

/**
 * The numbers are codes, not places, so the rows can be put in another order but must keep their
 * numbers. 0 is a real choice here, the country of origin, and must not be taken for a missing
 * value.
 */
const countries: Option<number>[] = [
  [255, "Cualquier país"],
  [0, "País de origen"],
  [2, "España"],
  [31, "México"],
  [8, "Argentina"],
  [30, "Chile"],
  [1, "Estados Unidos"],
  [3, "Reino Unido"],
  [52, "Portugal"],
  [7, "Francia"],
  [9, "Italia"],
  [17, "Alemania"],
  [13, "Japon"],
  [14, "China"],
  [33, "India"],
  [49, "Rusia"],
];

/**
 * Codes as well, numbered apart from the countries: 7 is "V.O" here and France there.
 */
const languages: Option<number>[] = [
  [255, "Cualquier idioma"],
  [7, "V.O"],
  [1, "Castellano"],
  [2, "Español latino"],
  [3, "Català"],
  [4, "Euskera"],
  [5, "Galego"],
  [6, "Inglés"],
  [9, "Portugués"],
  [10, "Frances"],
  [11, "Italiano"],
  [12, "Aleman"],
  [13, "Japonés"],
  [14, "Chino"],
  [15, "Hindi"],
  [16, "Bengalí"],
  [17, "Árabe"],
  [18, "Ruso"],
];

/**
 * The starting values must not have two switches of one `exclusive` group on, because rivals are
 * turned off only when the user turns a switch on. The `type` of "release_date" has neither a
 * select nor a switch, so it is sent as it stands here.
 */
export const kinds: Record<NotificationKind, Kind> = {
  release_date: {
    values: {
      type: 3,
      country: 255,
      language: 255,
      onlyNotVod: 1,
      onlyRegularEpisodes: 1,
      onlyFirstEpisode: 0,
      onlyLastOfSeason: 0,
    },
    selects: [
      { field: "country", heading: "País", options: countries },
      { field: "language", heading: "Idioma", options: languages },
    ],
    duplicate: [36, "Ya hay una notificación con la misma configuración en esta ficha"],
    deletion: ["¿Seguro que quiere dejar de recibir este tipo de notificaciones?", 204],
  },
  vod_news: {
    values: { sites: 0, onlyNotSeen: 1, onlyPending: 0, onlyLastOfSeason: 0 },
    selects: [sites],
    duplicate: [47, "Ya hay una notificación de disponibilidad VOD en la ficha actual"],
    deletion: ["¿Seguro que quiere dejar de recibir notificaciones de disponibilidad en esta ficha?", 204],
  },
  vod_expire: {
    values: { sites: 0, warning: 2, onlyNotSeen: 1, onlyPending: 0 },
    selects: [sites, { field: "warning", heading: "Aviso", options: beforeExpiry }],
    duplicate: [48, "Ya hay una notificación de expiración VOD en la ficha actual"],
    deletion: ["¿Seguro que quiere dejar de recibir notificaciones de contenido que expirara en esta ficha?", 228],
  },
  tv_broadcast: {
    values: { reminder: 2, warning: 4, onlyNotSeen: 1, onlyPending: 0 },
    selects: [
      { field: "reminder", heading: "Recordatorio", options: reminders },
      { field: "warning", heading: "Aviso", options: beforeBroadcast },
    ],
    duplicate: [35, "Ya tiene configurada actualmente una notificación de emisión en TV"],
    deletion: ["¿Seguro que quiere dejar de recibir notificaciones de emisiones en TV en esta ficha?", 204],
  },
};

/**
 * The order here is the order in each form. For "release_date" a series gets four of these
 * switches, while a title that is no series gets only "onlyNotVod"; the other kinds then have
 * none.
 */
const switches: { field: SwitchField; label: string; hint: string }[] = [
  {
    field: "onlyNotVod",
    label: "Solo si no hay notificaciones de disponibilidad previas",
    hint: "Solo se enviará la notificación si no hay otras notificaciones de disponibilidad previas (VOD)",
  },
  {
    field: "onlyRegularEpisodes",
    label: "Excluir capítulos extras",
    hint: "No se le enviaran notificaciones de capítulos extras",
  },
  {
    field: "onlyFirstEpisode",
    label: "Solo el primer capítulo.",
    hint: "Solo se enviará la notificación de estreno del primer capitulo (1X01)",
  },
  {
    field: "onlyNotSeen",
    label: "Solo capítulos no vistos",
    hint: "Solo se enviará la notificación si el capítulo no está visto",
  },
  {
    field: "onlyPending",
    label: "Solo capítulos pendientes",
    hint: "Solo se enviará la notificación si el capítulo es el siguiente pendiente de ver",
  },
  {
    field: "onlyLastOfSeason",
    label: "Solo último capítulo de la temporada",
    hint: "Solo se enviará notificación del último capítulo de la temporada (Ultimo capítulo de todas las temporadas)",
  },
];

/** The switches of a kind's form; all but one are about episodes. */
export const switchesOf = (kind: NotificationKind, isSerie: boolean) =>
  switches.filter(({ field }) => field in kinds[kind].values && (isSerie || field === "onlyNotVod"));

/**
 * A field belongs in one group at most, since `rivalsOf` stops at the first that has it.
 * "onlyFirstEpisode" gives the other two of its group, and "onlyNotVod", which is in none, gives
 * an empty list. A rival that the current form does not show is simply not found there.
 */
const exclusive: SwitchField[][] = [
  ["onlyNotSeen", "onlyPending"],
  ["onlyRegularEpisodes", "onlyFirstEpisode", "onlyLastOfSeason"],
];

/** The switches that can't be on together with this one. */
export const rivalsOf = (field: SwitchField): SwitchField[] =>
  exclusive.find((group) => group.includes(field))?.filter((other) => other !== field) ?? [];
