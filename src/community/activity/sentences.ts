/*
 * Builds the Spanish sentence that says what an activity item is about. `activityText` lays out
 * the sentences by section and type and picks one, taking those for marks from `markSentence`. A
 * pair without a sentence falls back to the item's own plain text, escaped.
 */
import { escape, html, type Markup, raw } from "../../app/templates/markup";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { type Activity, activitySections } from "../records";

const marks = ["Ha empezado a seguir", "Ha marcado como pendiente", "Ha marcado como favorita", "Ha visto"];

/** Series, films and documentaries have four codes each, and after those one each for "abandoned". */
function markSentence(type: number): string | undefined {
  // Codes 1 to 12 run through the four marks three times: 6 gives (6 - 1) % 4 = 1, "Ha marcado
  // como pendiente". 13 to 15 mean abandoned, and a higher code has no sentence.
  if (type > 12) return type <= 15 ? "Ha marcado como abandonada" : undefined;
  return marks[(type - 1) % marks.length];
}

/** What an item of a mark, a score or a comment says; `about` is the name of its subject. */
export function activityText({ section, type, data, plainText }: Activity, about: Markup): Markup {
  // The name is markup already; `raw` keeps `html` from escaping it a second time.
  const name = raw(about);
  // Every sentence below is built on each call, whichever is picked, so parts that an item lacks
  // must fall back to empty text instead of failing.
  const { season, episode } = data.ficha ?? {};
  const ofSeason = raw(html`<span>T${season?.season ?? ""}, ${season?.name ?? ""}</span>`);
  const rating = data.rating ?? "";
  const mark = markSentence(type);
  const sentences: Record<number, Record<number, Markup | undefined>> = {
    [activitySections.mark]: { [type]: mark ? html`${mark} ${name}` : undefined },
    [activitySections.rating]: {
      1: html`Ha valorado ${name} con un ${rating}`,
      2: html`Ha actualizado su valoracion de ${name} a un ${rating}`,
      3: html`Ha valorado la ${ofSeason} de ${name} con un ${rating}`,
      4: html`Ha actualizado su valoración de la ${ofSeason} de ${name} a un ${rating}`,
    },
    [activitySections.comment]: {
      0: html`El comentario ha sido borrado por el usuario`,
      1: html`Ha comentado en ${name}`,
      2: html`Ha comentado en el capítulo ${episode ? episodeLabel(episode) : ""} de ${name}`,
      3: html`Ha comentado en la noticia ${name}`,
      4: html`Ha comentado en la ficha de ${name}`,
      5: html`Ha comentado en la lista ${name}`,
      7: html`Comentario en el perfil de ${name}`,
      9: html`Ha comentado en la ${ofSeason} de ${name}`,
    },
  };
  return sentences[section]?.[type] ?? escape(plainText);
}
