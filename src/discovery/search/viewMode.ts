import { mirvela } from "../../app/mirvela";

/** Found titles are rows, unless the user has chosen cards. */
export const searchFichasInListView = (): boolean => Boolean(Number(mirvela.getData("searchFichasInListView", 1)));

export const viewButton = () =>
  searchFichasInListView()
    ? ({ materialIcon: "view_list", label: "Ver en cuadrícula" } as const)
    : ({ materialIcon: "view_module", label: "Ver en lista" } as const);
