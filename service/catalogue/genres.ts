/*
 * Defines the genres and the finer topics, each with a fixed id and a Spanish name under a key
 * that other code can write as a word. The key types are derived from the two tables, so a
 * misspelt key fails the type check. At the end both tables are joined into one list of records,
 * where a flag tells topics from genres.
 */
import type { Genre } from "../../src/filters/records.ts";

/** By name, so that the rest of the catalogue can speak of genres in words. */
const mainGenres = {
  accion: [1, "Acción"],
  animacion: [2, "Animación"],
  aventura: [3, "Aventura"],
  belica: [4, "Bélica"],
  cienciaFiccion: [5, "Ciencia ficción"],
  comedia: [6, "Comedia"],
  crimen: [7, "Crimen"],
  documental: [8, "Documental"],
  drama: [9, "Drama"],
  familiar: [10, "Familiar"],
  fantasia: [11, "Fantasía"],
  historia: [12, "Historia"],
  misterio: [13, "Misterio"],
  musical: [14, "Musical"],
  romance: [15, "Romance"],
  suspense: [16, "Suspense"],
  terror: [17, "Terror"],
  western: [18, "Western"],
} as const satisfies Record<string, readonly [number, string]>;

/**
 * Ids start at 101, clear of the main genres' 1 to 18, because both kinds share one list. `as
 * const` keeps the exact keys and values for the types below, while `satisfies` checks the shape
 * without widening them.
 */
const topicNames = {
  adolescencia: [101, "Adolescencia"],
  amistad: [102, "Amistad"],
  apocalipsis: [103, "Apocalipsis"],
  atracos: [104, "Atracos"],
  barrio: [105, "Vida de barrio"],
  boda: [106, "Bodas"],
  carretera: [107, "Viaje por carretera"],
  cocina: [108, "Cocina"],
  deporte: [109, "Deporte"],
  detectives: [110, "Detectives"],
  espacio: [111, "Viajes espaciales"],
  espias: [112, "Espías"],
  fantasmas: [113, "Fantasmas"],
  guerraCivil: [114, "Guerra civil"],
  hospital: [115, "Hospitales"],
  inteligencia: [116, "Inteligencia artificial"],
  juicios: [117, "Juicios"],
  mar: [118, "El mar"],
  montana: [119, "Montaña"],
  musica: [120, "Músicos"],
  naturaleza: [121, "Naturaleza"],
  navidad: [122, "Navidad"],
  periodismo: [123, "Periodismo"],
  pueblo: [124, "Pueblos"],
  supervivencia: [125, "Supervivencia"],
  venganza: [126, "Venganza"],
  viajesTiempo: [127, "Viajes en el tiempo"],
} as const satisfies Record<string, readonly [number, string]>;

/**
 * A new line in a table extends its key type by itself.
 */
export type GenreKey = keyof typeof mainGenres;
export type TopicKey = keyof typeof topicNames;

/**
 * genreId("drama") gives 9.
 */
export const genreId = (key: GenreKey): number => mainGenres[key][0];
export const topicId = (key: TopicKey): number => topicNames[key][0];

/**
 * The keys are dropped here; Object.values keeps the order in which the table is written.
 */
const records = (table: Record<string, readonly [number, string]>, isTopic: boolean): Genre[] =>
  Object.values(table).map(([id, name]) => ({ id, name, isTopic }));

/**
 * Genres come first, then topics, so a place in the list isn't an id: topic 101 stands at index
 * 18.
 */
export const genres: Genre[] = [...records(mainGenres, false), ...records(topicNames, true)];
