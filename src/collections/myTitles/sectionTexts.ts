/*
 * Holds the sentences that stand in place of a section's titles when there are none to show. Each
 * table is keyed by tab and mark, as in "series:pending", the same form in which sections are
 * asked for and reported as private. `showSection` picks the table by whose titles they are and
 * whether the section is kept private, and then looks the key up.
 */
import type { CollectionTab } from "../records";

/**
 * Partial, because not every pair is a section: there is no "movie:following". The price is that
 * the compiler doesn't report a forgotten text; its lookup gives undefined, and the notice is
 * drawn blank.
 */
type Texts = Partial<Record<`${CollectionTab}:${string}`, string>>;

/**
 * For the user's own sections, addressed to himself. It is the only table with "episode:pending",
 * as another member's page has no tab of episodes.
 */
export const myFichasEmpty: Texts = {
  "episode:pending": "No tienes ningún capitulo pendiente de ver",
  "series:following": "No sigues ninguna serie",
  "series:pending": "No tienes ninguna serie marcada como pendiente",
  "series:favorite": "No tienes ninguna serie marcada como favorita",
  "series:viewed": "No tienes ninguna serie marcada como vista",
  "series:abandoned": "No tienes ninguna serie marcada como abandonada",
  "movie:pending": "No tienes ninguna película marcada como pendiente",
  "movie:favorite": "No tienes ninguna película marcada como favorita",
  "movie:viewed": "No tienes ninguna película marcada como vista",
  "movie:abandoned": "No tienes ninguna película marcada como abandonada",
  "documentary:following": "No sigues ninguna serie documental",
  "documentary:pending": "No tienes ningún documental marcado como pendiente",
  "documentary:favorite": "No tienes ningún documental marcado como favorito",
  "documentary:viewed": "No tienes ningún documental marcado como visto",
  "documentary:abandoned": "No tienes ningún documental marcado como abandonado",
};

/**
 * For a section of another member that may be seen but has no titles in it.
 */
export const userMyFichasEmpty: Texts = {
  "series:following": "Este usuario no sigue ninguna serie",
  "series:pending": "Este usuario no tiene ninguna serie marcada como pendiente",
  "series:favorite": "Este usuario no tiene ninguna serie marcada como favorita",
  "series:viewed": "Este usuario no tiene ninguna serie marcada como finalizada",
  "series:abandoned": "Este usuario no tiene ninguna serie marcada como abandonada",
  "movie:pending": "Este usuario no tiene ninguna película marcada como pendiente",
  "movie:favorite": "Este usuario no tiene ninguna pelicula marcada como favorita",
  "movie:viewed": "Este usuario no tiene ninguna pelicula marcada como vista",
  "movie:abandoned": "Este usuario no tiene ninguna película marcada como abandonada",
  "documentary:following": "Este usuario no sigue ninguna serie documental",
  "documentary:pending": "Este usuario no tiene ningun documental marcado como pendiente",
  "documentary:favorite": "Este usuario no tiene ningún documental marcado como favorito",
  "documentary:viewed": "Este usuario no tiene ningún documental marcado como visto",
  "documentary:abandoned": "Este usuario no tiene ningún documental marcado como abandonado",
};

/**
 * For a section that its owner keeps private. It is used even if titles have come with the answer,
 * so a new section of the default order needs a text here as well as in the two tables above.
 */
export const userMyFichasIsPrivate: Texts = {
  "series:following": "No puedes ver las series que sigue",
  "series:pending": "No puedes ver las series que tiene como pendientes",
  "series:favorite": "No puedes ver las series que tiene como favoritas",
  "series:viewed": "No puedes ver las series que tiene como finalizadas",
  "series:abandoned": "No puedes ver las series que tiene como abandonadas",
  "movie:pending": "No puedes ver las películas que tiene como pendientes",
  "movie:favorite": "No puedes ver las películas que tiene como favoritas",
  "movie:viewed": "No puedes ver las películas que tiene como vistas",
  "movie:abandoned": "No puedes ver las películas que tiene como abandonadas",
  "documentary:following": "No puedes ver los documentales que sigue",
  "documentary:pending": "No puedes ver los documentales que tiene como pendientes",
  "documentary:favorite": "No puedes ver los documentales que tiene como favoritos",
  "documentary:viewed": "No puedes ver los documentales que tiene como vistos",
  "documentary:abandoned": "No puedes ver los documentales que tiene como abandonados",
};
