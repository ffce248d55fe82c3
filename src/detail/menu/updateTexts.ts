/*
 * Builds the texts for the dialogs and messages about updating a title or its episodes. They work
 * from the title's outside links alone and send nothing. Names and addresses are escaped once,
 * when a link is built; the finished link then goes through `raw`, or its tags would be shown as
 * text.
 */
import { action } from "../../app/actions/action";
import { html, type Markup, raw } from "../../app/templates/markup";
import type { UpdateRefusal } from "./endpoints";

/** An outside database that a title is linked to. */
export interface Source {
  name: string;
  link: string;
}

/**
 * The last link of a name wins, and if that one has no address the result is undefined. The check
 * of `name` matters too: an undefined name would match an entry that has none.
 */
export function sourceNamed(name: string | undefined, links: Partial<Source>[] = []): Source | undefined {
  const link = links.findLast((entry) => entry.name === name)?.link;
  return name && link ? { name, link } : undefined;
}

const linkTo = ({ name, link }: Source): Markup =>
  html`<a role="link" tabindex="0" data-onclick="${action("mirvela.openUrl", link)}">${name}</a>`;

export const findEpisodesText = (source: Source): Markup =>
  html`Se procederá a buscar más capítulos nuevos y a actualizar los actuales desde la base de datos ${raw(linkTo(source))}`;

export function foundEpisodesText(count: number, source: string): Markup {
  if (count === 1) return html`Se ha encontrado 1 capítulo nuevo`;
  if (count) return html`Se han encontrado ${count} capítulos nuevos.`;
  return html`No se ha encontrado ningún capítulo, si cree que falta alguno, añádelo en ${source} y vuelva a pulsar en buscar más capítulos al cabo de un tiempo.`;
}

export function updateDataText(links: Partial<Source>[] = []): Markup {
  // This list sets the order and leaves out other databases; a source without a link drops out
  // through the empty array.
  const sources = ["FilmAffinity", "TheMovieDB"].flatMap((name) => sourceNamed(name, links) ?? []);
  // `join` gives a plain string, so the cast marks it as markup again.
  const names = (sources.map(linkTo).join(" y ") || "sus fuentes") as Markup;
  return html`Esto actualizará los datos de la ficha mediante los datos de ${raw(names)}. Es posible que algunos datos no se actualicen si están bloqueados por un moderador. Solo es posible actualizar la misma ficha 1 vez al día.`;
}

export const refusalText = ({ ago = "", remains = "", otherRecentlyUpdated }: UpdateRefusal): Markup =>
  otherRecentlyUpdated
    ? html`Se ha realizado hace ${ago} segundos una actualización a otra ficha, para evitar problemas de rendimiento, solo es posible realizar una actualización cada 20 segundos, tendrá que esperar ${remains} segundos para realizar la actualización.`
    : html`Se ha realizado hace ${ago} una actualización a esta ficha, para evitar problemas de rendimiento, solo es posible realizar una actualización a la misma ficha 1 vez al dia, tendrá que esperar ${remains} para realizar la actualización.`;
