import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { HeaderButton } from "../../app/types";

/** Where the user's choice between rows and cards for his pending episodes is stored, and what holds without one. */
export interface ViewChoice {
  key: string;
  rows: boolean;
}

export const viewOfMyTitles: ViewChoice = { key: "myFichasListEpisodes", rows: true };
export const viewOfExpanded = (source: string): ViewChoice => ({
  key: `myFichasExpandListEpisodes--${source}`,
  rows: source === "home",
});

export const showsRows = ({ key, rows }: ViewChoice): boolean => Boolean(Number(mirvela.getData(key, rows)));

const iconOf = (rows: boolean) => (rows ? "view_list" : "view_module");

export const viewButton = (choice: ViewChoice, toggle: Action): HeaderButton => ({
  materialIcon: iconOf(showsRows(choice)),
  label: "Cambiar la vista de los capítulos",
  class: "myFichasListEpisodes",
  function: toggle,
});

/** Keeps the choice, and shows it in the current page's header. */
export function chooseView({ key }: ViewChoice, rows: boolean): void {
  mirvela.setData(key, Number(rows));
  document.querySelector(".mainPage .myFichasListEpisodes")?.replaceChildren(iconOf(rows));
}
