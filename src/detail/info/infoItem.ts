/** The information tabs of titles, seasons and episodes are one column (class `fichaInfo`) of such items. */
import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import "./info.css";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

export interface InfoItem {
  /** Its content is found as `fichaInfoContent--<name>`, the whole item as `fichaInfoItem--<name>`. */
  name: string;
  heading: string;
  /** Stands in brackets after the heading. */
  count?: number;
  content: Markup;
  /** They stand at the heading's right end. */
  controls?: Markup;
  /** Makes the heading a way on, with a chevron. */
  opens?: Action;
  selectable?: boolean;
  hidden?: boolean;
  /** Further classes of the content. */
  class?: string;
}

export const infoItem = (item: InfoItem): Markup => mirvela.component("info_item", item, false);

/** Items one after the other; absent ones are left out. */
export const together = (...items: (Markup | false | undefined)[]): Markup => items.filter(Boolean).join("") as Markup;
