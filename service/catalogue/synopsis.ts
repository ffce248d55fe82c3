/*
 * Writes a short Spanish plot from sentence templates. The title's id seeds the generator, which
 * first draws a cast of names, a place and a noun, then one opening, one turn that suits the first
 * genre, and one ending. The three templates are filled from the same cast, so people and things
 * recur through the text. Articles are merged with their prepositions at the very end.
 */
import type { GenreKey } from "./genres.ts";
import { Random } from "./random.ts";
import type { Title } from "./title.ts";
import { contract, men, type Noun, nouns, places, surnames, the, women } from "./words.ts";

/**
 * The words one synopsis shares among its sentences; `the` and `a` hold the same noun.
 */
interface Cast {
  hero: string;
  other: string;
  place: string;
  /** With its article: "el faro", "una llave". */
  the: string;
  a: string;
  name: string;
}

type Sentence = (cast: Cast) => string;

/**
 * Templates may write "de" or "a" straight before `the`, because "de el faro" is turned into "del
 * faro" once the text is joined.
 */
const openings: Sentence[] = [
  ({ hero, place, the }) => `${hero} vuelve a ${place} después de veinte años para vender ${the} de la familia.`,
  ({ hero, place, a }) => `En ${place} nunca pasa nada, hasta que ${hero} encuentra ${a} donde no debería haber nada.`,
  ({ hero, other, the }) => `${hero} y ${other} no se hablan desde el verano de ${the}.`,
  ({ hero, place, name }) => `La familia ${name} lleva tres generaciones en ${place}, y ${hero} preferiría no saber por qué.`,
  ({ hero, the }) => `A ${hero} le quedan once días de contrato y un encargo imposible: recuperar ${the}.`,
];

/**
 * Genres without an entry, such as drama, fall back to anyTurn. Only the first genre counts, so a
 * comedy with romance takes a comedy turn.
 */
const turns: Partial<Record<GenreKey, Sentence[]>> = {
  comedia: [
    ({ other }) => `El plan era sencillo, pero nadie contaba con ${other}, con dos bodas el mismo día ni con una cabra.`,
    ({ other, place }) => `Para salir del lío tendrá que fingir que vive con ${other}, y medio ${place} está invitado a cenar.`,
  ],
  crimen: [
    ({ other, the }) => `La única persona que sabe la verdad es ${other}, y ha desaparecido junto con ${the}.`,
    ({ other }) => `Cada pista lleva a ${other}, y eso es justo lo que alguien quiere que parezca.`,
  ],
  terror: [
    ({ other }) => `Por las noches se oye la voz de ${other}, que murió hace un año.`,
    ({ the }) => `Las reglas de la casa son tres, y la primera es no acercarse a ${the} después de las doce.`,
  ],
  cienciaFiccion: [
    ({ other }) => `La señal que llega cada noche repite un nombre, el de ${other}, que todavía no ha nacido.`,
    ({ the }) => `A bordo todo obedece a una sola máquina, y la máquina ha empezado a preguntar por ${the}.`,
  ],
  romance: [
    ({ other, the }) => `Entonces aparece ${other} con una maleta, muy poca paciencia y la otra mitad de ${the}.`,
    ({ other, place }) => `${other} solo está de paso por ${place}, o eso dice cada mañana desde hace un mes.`,
  ],
  documental: [
    ({ place }) => `Durante cuatro años, las cámaras acompañan a quienes siguen haciéndolo a mano en ${place}.`,
    ({ the }) => `Imágenes inéditas y las voces de quienes estuvieron allí reconstruyen la historia de ${the}.`,
  ],
};

const anyTurn: Sentence[] = [
  ({ other, the }) => `Lo que parecía un trámite se complica cuando ${other} reclama ${the}.`,
  ({ other }) => `Con la ayuda de ${other} descubrirá que hay promesas que no caducan.`,
];

const endings: Sentence[] = [
  ({ place }) => `Antes de que acabe la semana, todo ${place} tendrá que elegir de qué lado está.`,
  () => "Hay puertas que solo se abren una vez.",
  ({ hero }) => `Y ${hero} nunca aprendió a perder.`,
  () => "Una historia sobre lo que se hereda, lo que se debe y lo que se calla.",
];

/** What a title is about, in three sentences; the same ones every time. */
export function synopsisOf({ id, genreKeys }: Pick<Title, "id" | "genreKeys">): string {
  const random = new Random(id * 53);
  const noun = random.pick(nouns);
  // Drawn without putting back, so hero and other differ as long as no name stands twice in the
  // two lists. The cast to a pair relies on there being at least two names.
  const [hero, other] = random.some([...women, ...men], 2) as [string, string];
  const cast: Cast = { hero, other, place: random.pick(places), name: random.pick(surnames), the: the(noun), a: withA(noun) };
  const turn = random.pick(turns[genreKeys[0]!] ?? anyTurn);
  // The opening is drawn after the turn although it is read first; swapping the draws would change
  // the existing texts.
  return contract([random.pick(openings), turn, random.pick(endings)].map((sentence) => sentence(cast)).join(" "));
}

/**
 * Being a constant, it doesn't exist until the module has loaded this far, so synopsisOf can't be
 * called earlier.
 */
const withA = ({ one, feminine }: Noun): string => `${feminine ? "una" : "un"} ${one}`;
