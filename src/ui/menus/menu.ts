import { action, steps, thisElement } from "../../app/actions/action";
import type { _dom } from "../../app/frame/dom";
import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { pictureStyle } from "../content/picture";
import { bottomBars } from "../overlays/bottomBars";
import { dismissMenu, focusOverlay } from "../overlays/overlayFocus";
import type { MenuItem } from "./dropdownMenu";
import { type Box, backInWindow, type MenuPlace, type MenuWindow } from "./menuPlacement";

/** What dropdown menus and select menus have in common: how their rows are drawn, and that a tap tells the menu first. */
export interface Menu {
  rows: MenuItem[];
  place: MenuPlace;
  /** Height of the scrolling rows, where a footer takes some of the menu's. */
  scrollHeight?: number;
  multiple?: boolean;
  width?: number;
  class?: string;
  zIndex?: number;
  /** Runs before the row's own action. */
  onTap(row: MenuItem, index: number): void;
}

let openMenu: Menu | undefined;
let windowWidth = 0;

/** A phone that is turned would leave the menu away from its anchor; one that shows its keyboard doesn't. */
function onResize(): void {
  if (actions.dropdownMenuActived && innerWidth !== windowWidth) dismissMenu();
}

export function menuWindow(): MenuWindow {
  return {
    width: innerWidth,
    height: innerHeight,
    statusBar: mirvela.statusBarHeight || 0,
    bottomInset: mirvela.safeArea.bottom || 0,
    reserve: mirvela.returnHigher(mirvela.currentKeyboardHeight, bottomBars()),
  };
}

/** Where an element stands once the page or panel that carries it has slid in. */
export function layoutBox(element: HTMLElement): Box {
  const { top, left } = element.getBoundingClientRect();
  const carrier = element.closest(".page, .leftMenu, .rightMenu");
  const { m41: x, m42: y } = new DOMMatrix(carrier ? getComputedStyle(carrier).transform : "");
  return { top: top - y, left: left - x, width: element.offsetWidth, height: element.offsetHeight };
}

export function drawMenu(menu: Menu): void {
  openMenu = menu;
  windowWidth = innerWidth;
  mirvela.event(window, "resize", onResize);
  const { place, width } = menu;
  const host = document.querySelector(".id--dropdownMenu")!;
  host.innerHTML = mirvela.component(
    "dropdown_menu",
    {
      ...menu,
      ...rowViews(menu),
      index: actions.dropdownMenuItem,
      upward: place.upward,
      origin: `${place.upward ? "bottom" : "top"} ${place.right === undefined ? "left" : "right"}`,
      style: styleText({
        top: place.top,
        bottom: place.bottom,
        left: place.left,
        right: place.right,
        width,
        "min-width": width,
        "max-width": width,
        "max-height": place.maxHeight,
      }),
    },
    false,
  );
  actions.dropdownMenuActived = true;
  const element = host.firstElementChild as HTMLElement;
  actions.scrollToActive(".id--dropdownMenu .scrollY");
  Object.assign(element.style, backInWindow(place, element.offsetWidth, windowWidth));
  focusOverlay(element);
  requestAnimationFrame(() => element.classList.add("show2"));
}

/** Puts other rows into the open menu, which keeps its place and size. */
export function replaceRows(menu: Menu): void {
  openMenu = menu;
  document.querySelector(".id--dropdownMenu .dropdownMenuRows")!.innerHTML = mirvela.component(
    "dropdown_menu_rows",
    rowViews(menu),
    false,
  );
  actions.scrollToActive(".id--dropdownMenu .scrollY");
}

/** The first step of every row's tap. */
export function tapRow(element: HTMLElement): void {
  const index = Number(element.dataset.row);
  openMenu?.onTap(openMenu.rows[index]!, index);
}

/** What a tap writes where the menu keeps its choice. */
export function writeLabel(label: _dom, row: MenuItem): void {
  if (row.isEmpty) actions.selectMenuIsEmpty(label);
  else label.text(row.textSelect ?? row.text ?? "");
}

/** A value as attributes, hidden inputs and keys write it: nothing, 0 and an empty list are the empty text. */
export const valueText = (value: unknown): string => String(value || "");

/** `add` keeps the earlier rows, for a menu whose rows are being replaced; `folded` are known without being shown. */
export function indexRows(rows: MenuItem[], add = false, folded: MenuItem[] = []): void {
  actions.currentDropdownMenu = rows;
  const byValue = [...folded, ...rows]
    .filter(({ value }) => value !== undefined)
    .map((row) => [valueText(row.value), row] as const);
  actions.currentDropdownMenuKey = { ...(add && actions.currentDropdownMenuKey), ...Object.fromEntries(byValue) };
}

function rowViews({ rows, place, scrollHeight = place.maxHeight, multiple }: Menu) {
  const offsets = [...place.startOffsets];
  const views = rows.map((row, index) => ({
    ...row,
    index,
    multiple,
    value: valueText(row.value),
    translate: row.fixed ? 0 : offsets.shift(),
    // In a menu with check marks these alone show the state of the footer's rows.
    highlighted: row.active && !(row.fixed && multiple),
    picture: pictureStyle(row),
    bare: !row.icon && !row.image && !row.materialIcon && !multiple,
    function: steps(action("actions.dropdownMenuTap", thisElement), row.function),
  }));
  return {
    scrollHeight,
    scrolling: views.filter((row) => !row.fixed),
    fixed: views.filter((row) => row.fixed),
  };
}

const styleText = (pixels: Record<string, number | undefined>): string =>
  Object.entries(pixels)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}: ${value}px`)
    .join("; ");
