/*
 * Builds the action sheet of a title from the cached records and hands it to
 * `actions.actionSheet`. Rows for the episode come first, then the marks, and with `full` also the
 * title's other actions, sharing and the sites that offer it. Rows carry their work as `action`
 * values with a function's name and its arguments, so nothing is done to the title while the sheet
 * is being built.
 */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { escape, html } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import type { ActionSheetRow } from "../../ui/overlays/actionSheet";
import { fichasJs } from "../fichasJs";
import { episodeLabel, episodePicture } from "../marks/episodeRules";
import { marks } from "../marks/markKinds";
import type { Episode } from "../records";
import type { CachedFicha } from "../titleMerge";
import { offerRows, titleHeader } from "./offers";
import "./titleSheet.css";

const separator: ActionSheetRow = { separator: true };

const members = {
  /** The sheet with all that can be done to a title; only its marks without `full`. */
  changeMarkedMenu(_element: Element | false, titleId: number, full = false, episodeId: number | false = false): void {
    const title = fichasJs.fichasData[titleId];
    // Without a cached title there is nothing to build rows from, and no sheet opens.
    if (!title) return;
    const episode = episodeId ? fichasJs.episodeData[episodeId] : undefined;
    // An episode that isn't in `episodeData` gets no row, and the separator goes with it.
    const sheets = episode ? [episodeRow(episode), separator] : [];
    sheets.push(...markRows(title));
    if (full) {
      // `true` makes opening a site mark the episode as seen first. That depends on `episodeId`
      // alone, so it also holds when the episode has no row of its own.
      const offers = offerRows(titleId, episodeId, true);
      sheets.push(separator, ...titleRows(title));
      if (episode) sheets.push(episodeShareRow(episode));
      // The separator is added together with the offers, so that the sheet doesn't end in one.
      if (offers.length) sheets.push(separator, ...offers);
    }
    actions.actionSheet({
      ...titleHeader(titleId),
      subtitle: [title.type, title.year].filter(Boolean).join(" · "),
      button: { icon: "open_in_new", label: "Abrir en una pestaña", function: action("fichasJs.addToFloatTab", titleId) },
      sheets,
    });
  },
};

export type TitleSheet = typeof members;
Object.assign(fichasJs, members);

function episodeRow(episode: Episode): ActionSheetRow {
  const { id, user } = episode;
  // The row offers the opposite of this state: a seen episode is shown active, and its action
  // passes false to `markEpisode`.
  const viewed = Boolean(user?.viewed);
  const label = episodeLabel(episode);
  return {
    text: viewed
      ? html`Desmarcar capítulo <span>${label}</span>`
      : html`Marcar capítulo <span class="dropdownMenu--episodeNum">${label}</span>`,
    active: viewed,
    icon: episodePicture(viewed, mirvela.inDarkTheme()),
    iconSize: 22,
    function: action("fichasJs.markEpisode", false, id, !viewed, true),
  };
}

function markRows({ id, isSerie, user }: CachedFicha): ActionSheetRow[] {
  const idle = mirvela.inDarkTheme() ? "_grey_invert" : "_grey";
  return marks
    .filter(({ onlySeries }) => isSerie || !onlySeries)
    .map(({ kind, name }) => {
      const active = user.marked === kind;
      // For `viewed` this gives `mark_viewed.svg` when active, otherwise `mark_viewed_grey.svg`,
      // or `mark_viewed_grey_invert.svg` in the dark theme.
      const icon = `mark_${kind}${active ? "" : idle}.svg`;
      return { text: escape(name), active, icon, iconSize: 36, function: action("fichasJs.markFicha", id, kind) };
    });
}

function titleRows({ id, user }: CachedFicha): ActionSheetRow[] {
  // A score of 0 stands for none, so it leads to the text for a first rating.
  const isRated = Boolean(user.rating);
  return [
    {
      text: html`Abrir en una nueva pestaña`,
      materialIcon: "open_in_new",
      function: action("fichasJs.addToFloatTab", id),
    },
    separator,
    { text: html`Añadir a la lista/s`, materialIcon: "playlist_add", function: action("fichasJs.addToLists", id) },
    { text: html`Recomendar`, materialIcon: "people", function: action("fichasJs.recommend", id) },
    {
      text: isRated ? html`Actualizar valoración` : html`Valorar`,
      active: isRated,
      materialIcon: "star_outline",
      function: action("fichasJs.ratingFichaPopup", id),
    },
    separator,
    { text: html`Compartir`, materialIcon: "share", function: action("fichaShare", id) },
  ];
}

const episodeShareRow = ({ id }: Episode): ActionSheetRow => ({
  text: html`Compartir capítulo`,
  materialIcon: "share",
  function: action("episodeShare", id),
});
