/*
 * Builds the fixed option lists once, at import, and combines them with fetched catalogues on
 * request. An option pairs the key that goes into a filter record with the label that is shown.
 * Short lists come from label-to-key objects, while prices, ratings, durations and years are
 * generated by range. titleOptions puts them all into one table by field name, adding an empty
 * choice in front where the field has one. Missing catalogues merely leave their fields with fewer
 * options.
 */
import type { FilterOption, FilterOptionTable } from "../../ui/controls/defaultRules";
import type { Country, Genre, OfferFilter, VodSite, YearRange } from "../records";

export interface Option extends FilterOption {
  key: number | string;
}

/** Catalogues as far as they have been fetched. */
export interface Catalogues {
  sites?: VodSite[] | null;
  genres?: Genre[] | null;
  countries?: Country[] | null;
  years?: YearRange | null;
}

/**
 * Labels are the object's property names, so two options of one list can't share a label; the list
 * keeps the order in which they are written.
 */
const options = (labels: Record<string, number | string>): Option[] =>
  Object.entries(labels).map(([value, key]) => ({ key, value }));
const named = (list: { id: number; name: string }[] | null | undefined): Option[] =>
  (list ?? []).map(({ id, name }) => ({ key: id, value: name }));
/** The label of an empty choice. */
const none = (value: string): FilterOption => ({ value, empty: true });

/**
 * Both ends are included. Rounding the count absorbs floating-point error, and toFixed(1) turns
 * sums such as 0.6000000000000001 into 0.6, so a step finer than one decimal would yield repeated
 * keys. From 0.2 to 30 by 0.2 gives 149 + 1 = 150 numbers.
 */
const range = (from: number, to: number, step: number): number[] =>
  Array.from({ length: Math.round((to - from) / step) + 1 }, (_, i) => Number((from + i * step).toFixed(1)));

const titleTypes = options({ Películas: 2, Series: 1, Documentales: 3 });

export const offerKinds = options({
  Gratis: "free",
  "Con anuncios": "ads",
  Registro: "reg",
  Suscripción: "sub",
  Alquiler: "rent",
  Compra: "buy",
  "Compra física": "phy_buy",
} satisfies Record<string, OfferFilter>);

export const qualities = options({ SD: "sd", HD: "hd", "4K": "4k" });
export const versions = options({ HDR: "hdr" });
export const ageRatings = options({ APTA: "APTA", "7+": "7", "12+": "12", "16+": "16", "18+": "18", X: "X" });

const expiries = options({ "Expira en 1 semana": 7, "Expira en 1 mes": 31, "Expira en 1 año": 365 });
const serieStates = options({
  "En emisión": 1,
  "En parón de la temporada": 7,
  "En espera de nueva temporada": 2,
  "En espera de renovación": 6,
  "En espera de estreno": 5,
  Finalizada: 3,
  Cancelada: 4,
});

export const prices: Option[] = range(0.2, 30, 0.2).map((key) => ({ key, value: `${key.toFixed(2)} €` }));
export const ratings: Option[] = range(1, 10, 0.1).map((key) => ({ key, value: `${key === 10 ? key : key.toFixed(1)}+ ★` }));

/**
 * A full hour has no minutes part: 60 gives "1h", 90 gives "1h 30m".
 */
const inHours = (minutes: number): string => `${Math.floor(minutes / 60)}h${minutes % 60 ? ` ${minutes % 60}m` : ""}`;
/** The longest duration that can be chosen in minutes, and how the record writes a span without an upper end. */
export const LONGEST = 200;
export const UNLIMITED = 999;
const minutes: Option[] = range(1, LONGEST, 1).map((key) => ({ key, value: key > 60 ? inHours(key) : `${key}m` }));
/**
 * The key 201 is one step past the longest duration and means "200 minutes or more"; as a range's
 * upper end it is recorded as UNLIMITED.
 */
const andLonger = { key: LONGEST + 1, value: `${inHours(LONGEST)}+` };
const durations: Option[] = [...minutes, andLonger];
/** Under a moving finger the full hour is the first to read in hours. */
export const durationSteps: Option[] = durations.map((option) => (option.key === 60 ? { key: 60, value: inHours(60) } : option));
/** Stands where the range ends. */
const unlimited: Option = { key: UNLIMITED, value: andLonger.value, rangeKey: andLonger.key, ignoreInRange: true };

/**
 * Newest year first. Without a year range the list is empty, so a menu offers just its empty
 * choice.
 */
export const yearOptions = (years: YearRange | null | undefined): Option[] =>
  years
    ? range(years.min, years.max, 1)
        .map((key) => ({ key, value: String(key) }))
        .reverse()
    : [];

/** What the fields of lists of titles can be set to. */
export function titleOptions({ sites, genres, countries, years }: Catalogues): FilterOptionTable {
  // Both year fields share this one array; only their empty choices differ.
  const allYears = yearOptions(years);
  return {
    fichaType: [none("Todo"), ...titleTypes],
    available: [none("Todo"), { key: "my_sites", value: "Mis sitios" }, ...named(sites)],
    availableType: offerKinds,
    availableQuality: qualities,
    availableVersion: versions,
    availablePrice: prices,
    genres: [none("Todos"), ...named(genres)],
    fromYear: [none("Desde"), ...allYears],
    toYear: [none("Hasta"), ...allYears],
    country: [none("Todos"), ...named(countries)],
    fromDuration: [none("Durar entre"), ...durations, unlimited],
    toDuration: [none("Hasta"), ...durations, unlimited],
    rating: ratings,
    contentRating: ageRatings,
    aboutToExpire: [none("Todo"), ...expiries],
    serieStatus: [none("Cualquiera"), ...serieStates],
  };
}
