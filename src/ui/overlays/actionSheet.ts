import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import type { IconName } from "../styles/icons";
import "./actionSheet.css";
import { background, pictureStyle } from "../content/picture";
import { focusOverlay } from "./overlayFocus";
import { spareHeight, swipeToHide } from "./sheetSwipe";

export interface ActionSheetRow {
  separator?: boolean;
  subHeader?: string;
  disabled?: boolean;
  text?: Markup;
  function?: Action | "";
  /** Whether a tap hides the sheet first; absent follows the sheet's own choice. */
  hideOnclick?: boolean;
  active?: boolean;
  materialIcon?: IconName;
  /** File below `./img/`. */
  icon?: string;
  image?: string;
  iconSize?: number;
  iconBackground?: string;
  imageBorderRadius?: number;
  rightText?: string;
  /** Lets others find the row as `actionSheetItem--<key>`. */
  key?: string;
  class?: string;
  value?: string;
}

export interface ActionSheetOptions {
  title?: string;
  titleHtml?: Markup;
  subtitle?: string;
  icon?: IconName;
  image?: string;
  imageBorderRadius?: number;
  /** A mosaic of four. */
  images?: string[];
  /** `label` says in words what the icon shows. */
  button?: { icon: IconName; label: string; filled?: boolean; function?: Action } | false;
  headerFunction?: Action | "";
  sheets?: ActionSheetRow[];
  html?: Markup;
  hideOnclick?: boolean;
  /** Docked: part of a page instead of an overlay above it. */
  standar?: boolean;
  darkenApp?: boolean;
  fixedSize?: boolean;
  bigHeader?: boolean;
  /** The share of the screen that stays free above a long sheet. */
  topZone?: number;
}

const hide = action("actions.actionSheetHide");

const members = {
  /** Opens a sheet above whatever sheets there are. */
  actionSheet(options: ActionSheetOptions): void {
    const { standar, fixedSize, bigHeader, topZone = 0.33 } = options;
    const host = document.querySelector(".actionSheets")!;
    host.insertAdjacentHTML("beforeend", mirvela.component("action_sheet", sheetView(options), false).trim());
    const sheet = host.lastElementChild as HTMLElement;
    const scroller = sheet.querySelector<HTMLElement>(".actionSheetScroll")!;
    const body = sheet.querySelector<HTMLElement>(".actionSheetBody")!;
    const content = body.querySelector<HTMLElement>(".actionSheetHtml, .actionSheetItems");

    if (!standar || options.darkenApp) mirvela.darkenApp(true, hide);
    if (!fixedSize) swipeToHide(scroller, body, actions.actionSheetHide);
    actions.actionSheetHeight = (bigHeader ? 98 : 66) + (content?.offsetHeight ?? 0);
    // A short sheet stands on the bottom edge; a longer one leaves the top zone free and scrolls.
    const height = body.offsetHeight - spareHeight;
    sheet.style.setProperty("--top", `max(100vh - ${height}px, ${topZone * 100}vh - var(--sa-banner) / 2)`);
    mirvela.generateCssVars();
    if (standar) return;
    actions.actionSheetActived = true;
    focusOverlay(sheet);
  },
};

function sheetView(options: ActionSheetOptions) {
  const { button, headerFunction, images, sheets = [], hideOnclick = false } = options;
  return {
    ...options,
    image: pictureStyle({ image: options.image, imageBorderRadius: options.imageBorderRadius }),
    images: images && Array.from({ length: 4 }, (_, i) => images[i] && background(images[i])),
    button: button && { ...button, function: hideOnclick && button.function ? steps(hide, button.function) : button.function },
    headerFunction: headerFunction && steps(hide, headerFunction),
    sheets: sheets.map((row) => ({
      ...row,
      picture: pictureStyle(row),
      function: (row.hideOnclick ?? hideOnclick) ? steps(hide, row.function || null) : row.function,
    })),
  };
}

export type ActionSheet = typeof members;
Object.assign(actions, members);
