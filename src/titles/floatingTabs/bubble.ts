/** The bubble that floats over all pages: one small mosaic of posters for each tab. */
import "./bubble.css";
import { reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import { background } from "../../ui/content/picture";
import { shownPosterSize } from "../cards/posters";
import { fichasJs } from "../fichasJs";
import { bubble, followBubble, highlight, placeAsStored, restingBox } from "./bubblePlace";
import { floatTab } from "./floatTab";
import { floatTabs, type Tab } from "./tabState";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/**
 * Slots run row by row over three columns, 0 at the top left and 4 in the middle; the arithmetic
 * in putInSlot and fly relies on that order.
 */
const SLOTS = 9;
const SLOT_PITCH = 17;
/**
 * Milliseconds for which an element marked as hidden stays in the document before it is removed.
 */
const LEAVING = 300;

const members = {
  show(): void {
    bubble.classList.remove("away");
  },

  /** Returns how many groups were shown until now. */
  hide(): number {
    // Read before the class goes on, so a second call in a row answers 0.
    const shown = bubble.classList.contains("away") ? 0 : floatTabs.size;
    bubble.classList.add("away");
    return shown;
  },

  resize(_ignored?: unknown, animate = false): void {
    placeAsStored(animate);
  },
};

export type Bubble = typeof members;
Object.assign(floatTab, members);

if (mirvela.currentPageData.config.floatTab === false) floatTab.hide();
followBubble();

export const frameOf = (index: number) => bubble.querySelector<HTMLElement>(`.floatTabItem--${index} > .floatTab9Items`);
export const posterOf = (titleId: number): string =>
  mirvela.posterSize(fichasJs.fichasData[titleId]?.poster ?? "", shownPosterSize());

/**
 * Slot 5, for example, gives column 2 and row 1.
 */
function putInSlot(tile: HTMLElement, slot: number): HTMLElement {
  tile.style.setProperty("--column", String(slot % 3));
  tile.style.setProperty("--row", String(Math.floor(slot / 3)));
  return tile;
}

/**
 * The template goes in first because frameOf finds the new group by its index in the document. The
 * nine spans added to it carry no title id, so showTiles neither counts nor removes them and they
 * stay as empty places.
 */
export function createGroup(tab: Tab, delay: number): void {
  const { index, owner } = tab;
  const label = owner === mirvela.user?.id ? "Mis pestañas" : `Pestañas de ${actions.usersData[owner]?.name ?? ""}`;
  bubble.firstElementChild!.insertAdjacentHTML("beforeend", mirvela.component("float_tab_group", { index, delay, label }, false));
  frameOf(index)!.append(...Array.from({ length: SLOTS }, (_, slot) => putInSlot(document.createElement("span"), slot)));
  // The first group appears in place; with others already there the bubble glides to make room.
  placeAsStored(floatTabs.size > 1);
  highlight();
  showTiles(tab);
}

export function closeGroup(index: number, animate: boolean): void {
  // A preview of this group would be left without the place it shrinks back to, so it closes at
  // once.
  if (floatTab.contextMenuTabIndex === index) floatTab.contextMenuOff(false);
  const group = frameOf(index)?.parentElement;
  group?.classList.add("hide");
  if (animate) setTimeout(() => group?.remove(), LEAVING);
  else group?.remove();
  // The room the bubble needs is reckoned from the size of floatTabs, so a tab still in that map
  // counts here as well.
  placeAsStored(animate);
}

/** A poster that flies into the bubble from that place on the screen. */
interface Flight {
  titleId: number;
  from: DOMRect;
}

/** Brings a group's mosaic in line with the first titles of its tab: tiles come, go and close up. */
export function showTiles({ index, titles }: Tab, flight?: Flight): void {
  const frame = frameOf(index);
  if (!frame) return;
  const shown = [...titles.keys()].slice(0, SLOTS);
  // Tiles on their way out are passed over: a title that returns within those 300 ms gets a new
  // tile.
  const drawn = new Map(
    Array.from(frame.querySelectorAll<HTMLElement>("[data-id]:not(.hide)"), (tile) => [Number(tile.dataset.id), tile]),
  );
  // Compares order as well as content: tiles 4,7 against titles 7,4 count as a change and light
  // the bubble up.
  if (flight || String([...drawn.keys()]) !== String(shown)) highlight();
  for (const [id, tile] of drawn) {
    if (shown.includes(id)) continue;
    tile.classList.add("hide");
    setTimeout(() => tile.remove(), LEAVING);
  }
  for (const [slot, id] of shown.entries()) {
    // A tile that stays is only given its new slot, so the same element moves up when one before
    // it goes.
    if (drawn.has(id)) putInSlot(drawn.get(id)!, slot);
    else frame.append(putInSlot(newTile(id, id === flight?.titleId), slot));
  }
  // A title beyond the first nine has slot -1 here, which fly turns into the middle one.
  if (flight && !reducedMotion()) fly(flight, frame, shown.indexOf(flight.titleId));
}

function newTile(titleId: number, isFlying: boolean): HTMLElement {
  const tile = document.createElement("span");
  tile.dataset.id = String(titleId);
  tile.style.cssText = background(posterOf(titleId));
  tile.classList.toggle("animationDelay", isFlying);
  return tile;
}

/** The poster pops out of its place and lands on its slot; one that has none lands in the middle. */
function fly({ titleId, from }: Flight, frame: HTMLElement, slot: number): void {
  // The bubble may still be gliding, so the target is where the frame will come to rest.
  const box = restingBox(frame);
  const place = slot < 0 ? 4 : slot;
  // Lines up the centres of poster and frame, then shifts by whole slots: slot 5 lies 17 px to the
  // right of the centre and level with it.
  const left = box.left + (box.width - from.width) / 2 + SLOT_PITCH * ((place % 3) - 1);
  const top = box.top + (box.height - from.height) / 2 + SLOT_PITCH * (Math.floor(place / 3) - 1);
  const poster = document.querySelector(".floatTabAnimation")!.appendChild(document.createElement("div"));
  poster.style.cssText = `${background(posterOf(titleId))}; width: ${from.width}px; height: ${from.height}px`;
  const at = (x: number, y: number, scale: number, turn: number) => ({
    transform: `translate(${x}px, ${y}px) scale(${scale}) rotate(${turn}deg)`,
    easing: standardEasing,
  });
  // The poster leaves its place for 300 ms, lands at 600 ms and fades in the last 100 ms over the
  // tile beneath.
  const landed = at(left, top, 0.4, 0);
  const way = [
    at(from.left, from.top, 1, 0),
    { ...at(from.left, from.top, 1.4, -15), offset: 3 / 7 },
    { ...landed, opacity: 1, offset: 6 / 7 },
    { ...landed, opacity: 0 },
  ];
  poster.animate(way, 700).onfinish = () => poster.remove();
}
