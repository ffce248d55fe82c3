/** Importing this gives a title screen all its actions: the menu with its rows, the note's icons, reports and the status. */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import "../reports/titleReport";
import "../status/serieStatus";
import { noteHeading } from "./note";
import { shownTitle } from "./shownTitle";
import "./updates";

function fichaMoreMenu(id: number): void {
  // The note waits for the title's answer: one that was written without it would take the place of the stored one.
  const knowsNote = shownTitle().userNoteMarkdown !== undefined;
  const findEpisodes: MenuItem = {
    text: html`Actualizar los capítulos`,
    materialIcon: "youtube_searched_for",
    function: action("fichaFindEpisodes", id),
  };
  const rows: MenuItem[] = [
    { text: html`Añadir a la lista/s`, materialIcon: "playlist_add", function: action("fichasJs.addToLists", id) },
    { text: html`Recomendar`, materialIcon: "people", function: action("fichasJs.recommend", id) },
    { text: noteHeading(), materialIcon: "assignment", function: action("fichaEditNote", id), disabled: !knowsNote },
    { separator: true },
    { text: html`Configurar notificaciones`, materialIcon: "settings", function: action("fichaNotificationsConfig", id) },
    { separator: true },
    ...(shownTitle().isSerie ? [findEpisodes] : []),
    { text: html`Actualizar datos de la ficha`, materialIcon: "update", function: action("fichaUpdateData", id) },
    { text: html`Reportar error en la ficha`, materialIcon: "bug_report", function: action("fichaReportError", id) },
  ];
  actions.dropdownMenu(".mainPage .fichaMore", rows, false, true);
}

function fichaNotificationsConfig(id: number): void {
  if (!mirvela.requiresAccount(true)) mirvela.loadPage("ficha_notifications_config", false, { id });
}

const operations = { fichaMoreMenu, fichaNotificationsConfig };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
