/*
 * Holds the Spanish texts from which the sample comments are drawn, grouped by what they are said
 * about. They are stored as written, with markdown, spoilers and mentions still in source form,
 * and become markup only when a comment is read. Between them they use bold, italics,
 * strikethrough, quotes, lists, links and pictures, so the sample threads show these at work.
 */
import { coverImage } from "../pictures/images.ts";
import { WEB } from "../server/webSite.ts";

/**
 * Titles rated above 7 draw on all of these and two doubts; the others get three of them. The
 * mention needs its quotes to become a link and the spoiler both its tags.
 */
export const praise = [
  "Entré sin esperar nada y me quedé hasta el último crédito.",
  "La fotografía es **una barbaridad**: cada plano podría colgarse en el salón.",
  "Tarda en arrancar, pero cuando lo hace ya no te suelta. Paciencia con el principio.",
  "Qué bien escritos están los secundarios. Nadie está ahí solo para dar la réplica.",
  "La segunda vez es todavía mejor: [spoiler]las pistas estaban todas en la primera escena[/spoiler] y no vi ninguna.",
  "La música me ha acompañado toda la semana camino del trabajo.",
  "> Nadie se va del todo mientras alguien le guarde el sitio.\n\nSolo por esa frase ya merece la pena.",
  "Se la puse a mi madre, que se duerme con todo, y me pidió más.",
  `Si os gustó, no os perdáis [Línea Nueve](${WEB}/linea-nueve-f1), que tiene el mismo aire.`,
  "Pequeña, honesta y sin trampas. Ojalá se hicieran más así.",
  "Gracias a '@nerea' por insistir tanto. Tenías razón.",
  "No recuerdo la última vez que un silencio me puso tan _nerviosa_.",
];

/**
 * The blank lines in the last text part its headings from the lists, which gives two separate
 * lists.
 */
export const doubts = [
  "Buena idea, media hora de más.",
  "Se deja ver, aunque mañana no me acordaré de ningún nombre.",
  "El reparto hace lo que puede con unos diálogos que lo explican todo dos veces.",
  "Iba para sobresaliente hasta que [spoiler]resulta que todo era un sueño[/spoiler]. ¿En serio?",
  "Preciosa por fuera y un poco hueca por dentro.",
  "~~La mejor del año~~ Una más, por mucho que diga el cartel.",
  "No es para mí, pero entiendo a quien le entusiasme.",
  "Lo mejor:\n\n- El sonido\n- Los exteriores\n\nLo peor:\n\n- Ese final con prisas",
];

/**
 * Used in two ways: picked at random for replies, and by position under activities. There the
 * first friend gets the third text and the fifth friend the seventh, the one with a spoiler, so a
 * new order changes who says what.
 */
export const answers = [
  "Totalmente de acuerdo.",
  "Pues a mí me pasó justo lo contrario.",
  "Me has convencido, esta noche cae.",
  "Lo has explicado mejor de lo que yo sabría.",
  "¿Mejora después del principio? Estoy a punto de dejarla.",
  "Mejora, y mucho. Aguanta un poco.",
  "Yo sigo dándole vueltas a [spoiler]la carta que nunca llega a abrir[/spoiler].",
  "Apuntada para el fin de semana.",
];

/**
 * A person gets at most two comments, so the three texts suffice without a repetition.
 */
export const onPeople = [
  "Mejora cualquier cosa en la que aparece.",
  "Merece muchos más premios de los que tiene.",
  "Sus primeros trabajos siguen siendo mis favoritos.",
];

export const onLists = [
  "¡Qué buena selección! Me llevo tres.",
  "Echo de menos algún clásico, pero la sigo.",
  "Justo lo que buscaba para estas vacaciones.",
];

/**
 * Joined by blank lines, which makes each entry a paragraph of its own; a single line break would
 * only start a new line within the same one.
 */
export const longReview = [
  "He tardado una semana en escribir esto porque no sabía por dónde empezar.",
  "Lo primero que llama la atención es el ritmo. No tiene ninguna prisa, y sin embargo no sobra un minuto: cada conversación deja caer algo que vuelve más tarde, cuando ya lo habías olvidado.",
  "Lo segundo es el lugar. Hay historias que podrían ocurrir en cualquier parte, y esta solo puede ocurrir ahí, con ese viento y esa luz de las cinco de la tarde.",
  "Y luego está el reparto, que parece llevar toda la vida cenando en la misma mesa. Se interrumpen, se perdonan a medias y callan justo lo que callaría cualquiera.",
  "¿Defectos? Alguno. La trama del hermano se resuelve demasiado deprisa y hay una canción que suena una vez de más. Nada que empañe lo demás.",
].join("\n\n");

/**
 * A function, because the address of the picture depends on the title. In the plain text of the
 * comment the picture disappears and only the sentence before it remains.
 */
export const withPicture = (titleId: number): string => `Este plano lo resume todo:\n\n![Un fotograma](${coverImage(titleId)})`;
