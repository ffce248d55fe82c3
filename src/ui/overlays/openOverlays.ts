import { dom } from "../../app/frame/dom";
import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { leaveOverlay } from "./overlayFocus";
import "./overlays.css";

/** What the page engine and the gestures ask of menus and sheets from the start, before the script that opens them. */
const members = {
  dropdownMenuActived: false,
  /** Counts the closed menus; an open one carries the number in a class. */
  dropdownMenuItem: 0,
  actionSheetActived: false,
  /** Height of the last opened sheet, which its page keeps clear of. */
  actionSheetHeight: 0,

  /** `zIndex` restyles the fading menu, so that something else can come above it. */
  hideDropdownMenu({ zIndex }: { zIndex?: number } = {}): void {
    if (!actions.dropdownMenuActived) return;
    const menus = [...document.querySelectorAll<HTMLElement>(".id--dropdownMenu > .dropdownMenu")];
    for (const menu of menus) {
      leaveOverlay(menu);
      menu.classList.remove("show", "show2");
      menu.classList.add("hide");
      if (zIndex !== undefined) menu.style.zIndex = String(zIndex);
    }
    for (const select of document.querySelectorAll(".select.active")) select.classList.remove("active");
    mirvela.darkenAppAboveAll(false);
    setTimeout(() => dom(menus).remove(), 200);
    actions.dropdownMenuActived = false;
    actions.dropdownMenuItem++;
  },

  /** Hides the modal sheets; only when there is none, the docked sheet of the page. */
  actionSheetHide(): void {
    const sheets = [...document.querySelectorAll<HTMLElement>(".actionSheets > .actionSheet:not(.hide)")];
    const modal = sheets.filter((sheet) => !sheet.classList.contains("actionSheetStandar"));
    const hidden = modal.length ? modal : sheets;
    for (const sheet of hidden) {
      leaveOverlay(sheet);
      sheet.classList.add("hide");
    }
    setTimeout(() => dom(hidden).remove(), 300);
    if (!actions.dialogActived) mirvela.darkenApp(false);
    actions.actionSheetActived = false;
  },
};

export type OpenOverlays = typeof members;
Object.assign(actions, members);
