/*
 * Fits badge tiles to the window and opens a dialog about a single badge. `spreadTiles` needs the
 * grid to be drawn already; it measures at once and at each resize until the page is cleaned up.
 * `showBadgeDetails` is called by name through the scope and finds its badge in the page's data,
 * so a page has to store its badges there.
 */
import { addToScope } from "../../../app/actions/scope";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { escape, html } from "../../../app/templates/markup";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex } from "../../../app/types";
import { actions } from "../../../ui/actions";
import { closeButton } from "../../../ui/overlays/dialog";
import { findBadge, holdersText, tileRow } from "./badgeRules";
import "./badges.css";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** Spreads a page's tiles over the window's width, now and after each change of size; `spread` hears how many make a row. */
export function spreadTiles(index: PageIndex, spread?: (perRow: number) => void): void {
  const grid = onPage(index, ".badgeTiles");
  if (!grid) return;
  const measure = () => {
    // A resize may still come after the grid has left the document and before the page is cleaned
    // up.
    if (!grid.isConnected) return;
    // A window of 360 pixels without safe areas leaves 328, which gives 7 tiles with gaps of 8.
    const { perRow, gap } = tileRow(innerWidth - 32 - mirvela.safeArea.left - mirvela.safeArea.right);
    grid.style.cssText = `--perRow: ${perRow}; row-gap: ${gap}px`;
    spread?.(perRow);
  };
  measure();
  addEventListener("resize", measure);
  mirvela.cleanUpWithPage(index, () => removeEventListener("resize", measure));
}

function showBadgeDetails(groupId: number, value: number): void {
  // Both kinds of page keep their list under `badges`. Without a list or a match no dialog opens.
  const badge = findBadge(pageData(["user", "badges"])?.badges, { groupId, value });
  if (!badge) return;
  actions.dialog({
    header: escape(badge.name),
    text: html`<div class="badgeDialog"><img class="badgeDialogImage" src="${badge.image}" alt=""><div>${holdersText(badge)}</div></div>`,
    width: Math.min(innerWidth - 32, 360),
    height: 180,
    buttons: [closeButton],
  });
}

const operations = { showBadgeDetails };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
