/*
 * Invents Spanish names for titles and episodes by filling sentence patterns with words drawn at
 * random. A pattern is a function that takes the source of chance and draws its words only when it
 * is called, so the same one gives a new text each time. Names of titles go through a set shared
 * by the caller, which keeps them from repeating; names of episodes have no such check. Both kinds
 * end with the same two steps, contraction and then a capital letter.
 */
import type { GenreKey } from "./genres.ts";
import type { Random } from "./random.ts";
import {
  adjectives,
  animals,
  codeNames,
  contract,
  men,
  months,
  type Noun,
  nouns,
  numbers,
  places,
  relatives,
  surnames,
  the,
  trades,
  women,
} from "./words.ts";

/**
 * Must draw all its chance from `random`, and may return text that still needs contracting and a
 * capital.
 */
type Pattern = (random: Random) => string;

/**
 * The list is chosen first, so women and men come up equally often even if one list is longer.
 */
const person = (random: Random): string => random.pick(random.chance(0.5) ? women : men);
const noun = (random: Random): Noun => random.pick(nouns);
/**
 * Changes the first character only, so names inside the text keep their capitals. A text that
 * opens with "¿" or "¡" stays as it is.
 */
export const capital = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);
/** "y" turns into "e" before its own sound. */
const and = (one: string, other: string): string => `${one} ${/^[IÍ]/.test(other) ? "e" : "y"} ${other}`;

/** An adjective in the form that its noun asks for. */
function agree(adjective: string, feminine: boolean): string {
  // Only a final "o" changes: "rojo" becomes "roja", while "verde" serves both. The result is
  // singular, so it goes with a noun's `one` and not with `many`.
  return feminine ? adjective.replace(/o$/, "a") : adjective;
}

/**
 * The noun goes first and its own gender decides the ending of the adjective.
 */
const describe = (random: Random, word: Noun): string => `${word.one} ${agree(random.pick(adjectives), word.feminine)}`;

/**
 * These fit any story, and are the only source for genres without patterns of their own, such as
 * "drama". Where a pattern calls noun() twice, the two draws are independent and may give the same
 * word.
 */
const anywhere: Pattern[] = [
  (random) => `${the(noun(random))} de ${person(random)}`,
  (random) => `${the(noun(random))} de ${random.pick(places)}`,
  (random) => describe(random, noun(random)),
  (random) => `${random.pick(numbers)} ${noun(random).many}`,
  (random) => `${noun(random).many} de ${random.pick(months)}`,
  (random) => `${the(noun(random))} sin ${noun(random).one}`,
  (random) => `Bajo ${the(noun(random))} de ${random.pick(places)}`,
];

/** Names that tell at once what kind of story it is. */
const telling: Partial<Record<GenreKey, Pattern[]>> = {
  comedia: [
    (random) => `${random.pick(relatives)} y ${the(noun(random))}`,
    (random) => `Se busca ${random.pick(trades)}`,
    (random) => `¡Ay, ${person(random)}!`,
    (random) => `Vecinos de ${random.pick(places)}`,
    (random) => `${person(random)} contra ${the(noun(random))}`,
    (random) => `¿Quién invitó a ${person(random)}?`,
    (random) => `Una boda en ${random.pick(places)}`,
    (random) => `${random.pick(relatives)} es ${random.pick(trades)}`,
    (random) => `${person(random)} se muda a ${random.pick(places)}`,
  ],
  crimen: [
    (random) => `El caso ${random.pick(surnames)}`,
    (random) => `La coartada de ${person(random)}`,
    (random) => `Nadie vio a ${person(random)}`,
    (random) => `Comisaría ${random.pick(places)}`,
    (random) => `${random.pick(surnames)} y asociados`,
  ],
  cienciaFiccion: [
    (random) => `Estación ${random.pick(codeNames)}`,
    (random) => `Protocolo ${random.pick(codeNames)}`,
    (random) => `Órbita ${random.pick(codeNames)}`,
    (random) => `Colonia ${random.int(2, 99)}`,
    (random) => `${random.pick(codeNames)} ${random.int(2060, 2399)}`,
  ],
  terror: [
    (random) => `No abras ${the(noun(random))}`,
    (random) => `Lo que guarda ${the(noun(random))}`,
    (random) => `Los muertos de ${random.pick(places)}`,
    (random) => `${person(random)} no duerme`,
  ],
  western: [
    (random) => `Balas para ${person(random)}`,
    (random) => `Polvo de ${random.pick(places)}`,
    (random) => `La ley de ${random.pick(surnames)}`,
  ],
  romance: [
    (random) => and(random.pick(women), random.pick(men)),
    (random) => `Cartas para ${person(random)}`,
    (random) => `Un ${random.pick(months)} contigo`,
    (random) => `${person(random)} en ${random.pick(places)}`,
  ],
  documental: [
    (random) => `Atlas de ${noun(random).many}`,
    (random) => `La vida secreta del ${random.pick(animals)}`,
    (random) => `El oficio de ${person(random)} ${random.pick(surnames)}`,
    (random) => `Breve historia de ${the(noun(random))}`,
    (random) => `Así suena ${random.pick(places)}`,
  ],
  belica: [
    (random) => `El frente de ${random.pick(places)}`,
    (random) => `${capital(random.pick(months))} en ${random.pick(places)}`,
    (random) => `La compañía ${random.pick(surnames)}`,
  ],
  accion: [
    (random) => `Operación ${random.pick(codeNames)}`,
    (random) => `${random.pick(surnames)}: zona ${random.int(2, 19)}`,
    (random) => `Salida ${random.int(11, 99)}`,
  ],
};

/** A new name for a story of this genre; `taken` remembers it. */
export function inventName(random: Random, genre: GenreKey, taken: Set<string>): string {
  // Tries until a name is free, with no limit on the attempts, so the patterns must offer a genre
  // more names than are asked of it.
  for (;;) {
    // Undefined for a genre that isn't in the table above.
    const own = telling[genre];
    // A genre with its own patterns uses them about half the time. Without them `own &&` stops
    // early, and no chance is drawn for the choice.
    const pattern = random.pick(own && random.chance(0.5) ? own : anywhere);
    // contract() needs the finished sentence, since a "de" in the pattern and the article from
    // the() meet only there. The capital comes last, because many patterns begin with a drawn
    // word.
    const name = capital(contract(pattern(random)));
    // Compared in the final spelling, the same form in which names are remembered.
    if (taken.has(name)) continue;
    taken.add(name);
    return name;
  }
}

/**
 * Some of these are a bare noun, so they have far fewer results than the patterns for titles.
 */
const episodePatterns: Pattern[] = [
  (random) => the(noun(random)),
  (random) => describe(random, noun(random)),
  (random) => noun(random).many,
  (random) => `${the(noun(random))} de ${person(random)}`,
  (random) => `${random.pick(numbers)} ${noun(random).many}`,
  (random) => `Adiós, ${person(random)}`,
  (random) => `Lo que sabe ${person(random)}`,
];

/**
 * Nothing remembers these names, so two episodes can end up with the same one.
 */
export const inventEpisodeName = (random: Random): string => capital(contract(random.pick(episodePatterns)(random)));
