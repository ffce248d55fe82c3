import { type Action, action, steps } from "../../app/actions/action";
import { domQueryAll } from "../../app/frame/dom";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import type { IconName } from "../styles/icons";
import "./dropdownMenu.css";
import { drawMenu, indexRows, layoutBox, menuWindow, tapRow, valueText, writeLabel } from "./menu";
import { type Box, placeDropdownMenu } from "./menuPlacement";

/** One row of a dropdown or select menu. */
export interface MenuItem {
  text?: Markup;
  /** Written into the label on tap, instead of `text`. */
  textSelect?: string;
  /** Stands for the row in the summary of a multiple select box, instead of `text`. */
  selectText?: string;
  value?: string | number | false | readonly (string | number)[];
  /** Lets others find the row as `dropdownMenuItem--<key>` while the menu is open. */
  key?: string;
  function?: Action;
  /** Only the row's own `function` runs. */
  notFunctions?: boolean;
  active?: boolean;
  activeWithout?: boolean;
  without?: boolean;
  disabled?: boolean;
  separator?: boolean;
  subHeader?: string;
  fixed?: boolean;
  class?: string;
  materialIcon?: IconName;
  /** File below `./img/`. */
  icon?: string;
  image?: string;
  iconSize?: number;
  iconHeight?: number;
  iconPadding?: string;
  iconBackground?: string;
  isEmpty?: boolean;
  isAll?: boolean;
  isNull?: boolean;
  isAlone?: boolean;
  notClose?: boolean;
}

export interface DropdownMenuOptions {
  /** Beside the anchor instead of over it. */
  outside?: boolean;
  /** An explicit place below the box at (`left`, `top`) of this `height`; the anchor is ignored. */
  top?: number;
  left?: number;
  height?: number;
  width?: number;
  fullWidth?: boolean;
  /** Every row has a check mark; the rows' own actions toggle it. */
  multiple?: boolean;
  class?: string;
  zIndex?: number;
  notDarkenApp?: boolean;
  onClose?: Action;
}

const members = {
  /** The rows of the last opened menu, in their order and by their value. */
  currentDropdownMenu: false as MenuItem[] | false,
  currentDropdownMenuKey: {} as Record<string, MenuItem>,

  /**
   * Opens a menu at an anchor. A tap writes the row's text into `label`, closes the menu with `closeOnTap`, and runs the row's
   * own action; `closeAction` runs when the user closes the menu by a tap outside.
   */
  dropdownMenu(
    anchor: string | HTMLElement | false,
    rows: MenuItem[],
    label: string | false = false,
    closeOnTap = false,
    closeAction: Action | false = false,
    options: DropdownMenuOptions = {},
  ): void {
    const { outside, multiple, zIndex } = options;
    const shown = rows.filter((row) => !row.fixed);
    const below = options.top !== undefined;
    indexRows(rows);
    drawMenu({
      rows: shown,
      place: placeDropdownMenu(menuWindow(), anchorBox(anchor, options), shown, { outside, below }),
      multiple,
      width: options.fullWidth ? 280 : options.width,
      class: options.class,
      zIndex,
      onTap(row) {
        if (label && !row.notFunctions && (row.isEmpty || !multiple)) writeLabel(domQueryAll(label), row);
        if (closeOnTap) actions.hideDropdownMenu();
      },
    });
    if (options.notDarkenApp) return;
    const close = steps(action("actions.hideDropdownMenu"), closeAction || options.onClose);
    mirvela.darkenAppAboveAll(true, close, true, zIndex);
  },

  dropdownMenuTap: tapRow,

  /** The row of the last opened menu that has this value. */
  dropdownMenuData(value: unknown): MenuItem {
    return actions.currentDropdownMenuKey[valueText(value)] ?? {};
  },

  /** Brings the first active row of a scrolling area to its middle. */
  scrollToActive(selector: string): void {
    const area = document.querySelector<HTMLElement>(selector);
    const row = area?.querySelector<HTMLElement>(".active");
    if (!area || !row) return;
    const above = row.offsetTop - (row.offsetParent === area ? 0 : area.offsetTop);
    area.scrollTop = Math.round(above + row.offsetHeight / 2 - area.clientHeight / 2);
  },
};

function anchorBox(anchor: string | HTMLElement | false, { outside, top, left = 0, height = 0 }: DropdownMenuOptions): Box {
  const element = typeof anchor === "string" ? document.querySelector<HTMLElement>(anchor) : anchor;
  if (top !== undefined) return { top, left, width: element ? element.offsetWidth : 0, height };
  if (!element) return { top: 0, left, width: 0, height };
  const box = layoutBox(element);
  if (!outside) return box;
  // An anchor that is drawn larger, such as a held bubble, counts with the size that it goes back to.
  const grown = (element.getBoundingClientRect().width - box.width) / 2;
  return { ...box, top: box.top + grown, left: box.left + grown };
}

export type DropdownMenu = typeof members;
Object.assign(actions, members);
