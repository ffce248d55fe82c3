/*
 * Keeps a table of hand-written titles and turns its compact rows into records with named fields.
 * The rows are tuples so that each title fits in little space, and the mapping at the end gives
 * every position its name. Ages stand in the place of years, so a row doesn't depend on the day
 * for which the catalogue is made.
 */
import type { SceneName } from "../pictures/scenes.ts";
import type { GenreKey, TopicKey } from "./genres.ts";
import { type Kind, kinds, type Status, statuses } from "./title.ts";

/** Titles written by hand: the best known ones, which a new user meets first. */
export interface Flagship {
  name: string;
  /**
   * Also the first entry of a row, ahead of the name.
   */
  scene: SceneName;
  kind: Kind;
  genres: GenreKey[];
  topics: TopicKey[];
  /** Years since its first showing. */
  age: number;
  rating: number;
  votes: number;
  /**
   * Numbers from 1 to 6 in these rows, not sorted; the mapping keeps the order in which they are
   * written.
   */
  sites: number[];
  /**
   * In the table, each series has both a status and a number of seasons, and films and
   * documentaries have neither. The type doesn't enforce this, so a new series has to be given
   * both by hand.
   */
  status?: Status;
  seasons?: number;
}

/**
 * Short names that keep the rows readable.
 */
const { series, film, documentary } = kinds;

/**
 * The order here must match the one taken apart below. Age, rating and votes are three plain
 * numbers side by side, so the compiler won't notice if two are swapped: 1, 8.04, 12418 means one
 * year old, rated 8.04 by 12,418 votes.
 */
type Row = [SceneName, string, Kind, GenreKey[], TopicKey[], number, number, number, number[], Status?, number?];

/**
 * An age of 0, as "Órbita baja" has, is a title first shown in the current year.
 */
const rows: Row[] = [
  ["linea9", "Línea Nueve", series, ["misterio", "suspense"], ["barrio"], 1, 8.04, 12418, [1, 2, 3], statuses.onAir, 2],
  ["colmenas", "Mil colmenas", documentary, ["documental"], ["naturaleza"], 3, 8.1, 5230, [3]],
  ["orbita", "Órbita baja", film, ["cienciaFiccion", "aventura"], ["espacio"], 0, 7.2, 9840, [4, 1, 5]],
  ["cordillera", "Cordillera Norte", series, ["drama", "aventura"], ["montana"], 6, 8.2, 9310, [2], statuses.ended, 4],
  ["enero", "Ladrones de enero", film, ["crimen", "accion"], ["atracos"], 3, 7.4, 15020, [5]],
  ["berta", "Jardín Berta", film, ["familiar", "animacion"], ["amistad"], 3, 6.6, 4120, [1]],
  [
    "insomnio",
    "Ciudad Insomnio",
    series,
    ["cienciaFiccion", "suspense"],
    ["inteligencia"],
    1,
    7.6,
    8230,
    [1, 3],
    statuses.newSeason,
    1,
  ],
  ["cero", "Cero grados", film, ["drama", "romance"], ["supervivencia"], 1, 7.9, 10760, [2, 4]],
  ["hielo", "Bajo el hielo azul", documentary, ["documental"], ["mar", "naturaleza"], 1, 8.6, 21904, [3, 5]],
  ["marea", "La marea de Inés", series, ["drama", "familiar"], ["mar"], 2, 7.5, 6105, [5, 1, 3], statuses.onAir, 1],
  ["almagre", "Sol de Almagre", film, ["western"], ["venganza"], 4, 6.9, 5480, [4, 2]],
  ["gatos", "Vals para dos gatos", film, ["animacion", "musical"], ["musica", "amistad"], 4, 8.0, 13390, [5, 2]],
  ["amapola", "Hotel Amapola", series, ["comedia", "misterio"], ["barrio"], 4, 7.9, 11870, [1, 4], statuses.onAir, 3],
  ["lince", "Nombre de lince", documentary, ["documental"], ["naturaleza"], 2, 8.8, 18260, [3, 1]],
  ["fondo", "Doble fondo", film, ["suspense", "crimen"], ["espias"], 3, 7.1, 7940, [2, 3]],
  ["faro", "El faro de Brisa", series, ["misterio", "drama"], ["mar", "pueblo"], 2, 8.4, 16750, [1, 3, 5], statuses.onAir, 2],
  ["tren", "El tren de la salina", film, ["drama"], ["carretera"], 2, 7.0, 3980, [4]],
  ["eco", "La casa del eco", film, ["terror", "misterio"], ["fantasmas"], 2, 6.8, 8870, [2]],
  [
    "tormentas",
    "Mapa de tormentas",
    series,
    ["accion", "cienciaFiccion"],
    ["apocalipsis"],
    1,
    7.7,
    7320,
    [1, 2],
    statuses.onAir,
    1,
  ],
  [
    "cinta",
    "Cara B, pista cuatro",
    series,
    ["comedia", "musical"],
    ["musica", "adolescencia"],
    5,
    7.3,
    6640,
    [5],
    statuses.renewal,
    3,
  ],
  ["olmo", "La raíz del olmo", film, ["drama", "historia"], ["pueblo", "guerraCivil"], 7, 7.8, 9050, [4, 3]],
  ["proyector", "Sesión de las cinco", documentary, ["documental"], ["periodismo"], 9, 7.4, 2870, [4, 6]],
  ["noche", "Guardia en Cabo Nieve", film, ["terror", "suspense"], ["mar"], 5, 6.4, 4410, [2, 6]],
];

/**
 * Rows that end after the sites leave `status` and `seasons` undefined, though both keys exist on
 * the record.
 */
export const flagships: Flagship[] = rows.map(
  ([scene, name, kind, genres, topics, age, rating, votes, sites, status, seasons]) => ({
    scene,
    name,
    kind,
    genres,
    topics,
    age,
    rating,
    votes,
    sites,
    status,
    seasons,
  }),
);
