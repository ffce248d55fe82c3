/*
 * Draws the tiles for sites and channels, reads the choice back from their classes and saves it.
 * `active` on a tile or its bell says that it is on, and `changed` on the grid says that there is
 * something to save. A save builds the new catalogue from the tiles, puts it in place at once, and
 * then sends it. The turning functions have to set both classes, since the saves look at nothing
 * else.
 */
import { addToScope } from "../../../app/actions/scope";
import { ask } from "../../../app/api/ask";
import { mirvela } from "../../../app/mirvela";
import { registerComponents } from "../../../app/templates/templates";
import { writeSubtitle } from "../../../shell/settingsSubtitle";
import { actions } from "../../../ui/actions";
import "../../../ui/reorder/sortItems";
import { fitTiles } from "../tiles";
import { channelsSummary, chosenSites, sitesSummary } from "./choiceRules";
import "./choices.css";

/**
 * The tiles by which a user chooses his sites and channels, in the settings and in the onboarding. The tiles themselves are
 * the choice until it is saved, and their grid knows whether it was touched.
 */
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** Draws the cached sites into an element of a page. */
export function settingsVodShow(place: Element, onboarding = false): void {
  place.innerHTML = mirvela.component("settings_vod", { vod: mirvela.getSource("vod_sites"), onboarding }, false);
  fitTiles(place.querySelector(".tiles")!, 140, 2);
  // Needs the tiles in the page. Channels have no such step, as no order is saved for them.
  actions.sortItemsEvents();
}

/** Draws the cached channels into an element of a page. */
export function settingsChannelsShow(place: Element, onboarding = false): void {
  place.innerHTML = mirvela.component("settings_channels", { channels: mirvela.getSource("channels"), onboarding }, false);
  fitTiles(place.querySelector(".tiles")!, 120, 2);
}

/**
 * Saves the current page's sites if they were touched; `saved` follows at once when they weren't. Who gives it waits for the
 * outcome; otherwise the call goes out until it is answered.
 */
export function settingsVodSave(saved?: () => void, failed?: () => void): void {
  // Empty when the grid wasn't touched and also when the page has no such tiles.
  const tiles = touchedTiles(".settingsVod");
  if (!tiles.length) {
    saved?.();
    return;
  }
  // The tiles come in document order, and chosenSites makes that the order of the sites.
  const choices = tiles.map((tile) => ({ id: idOf(tile), hide: !isOn(tile), notifications: isOn(bellOf(tile)) }));
  const sites = chosenSites(mirvela.getSource("vod_sites") ?? [], choices);
  // Read now, since another page may be current when the answer arrives.
  const opener = mirvela.prevPageData();
  const showAgain = () => {
    mirvela.setApiSources("vod_sites", sites);
    writeSubtitle("vod", sitesSummary(sites));
  };
  // Cache and subtitle show the choice without waiting for the answer; ask gets the same function.
  showAgain();
  ask({
    name: "user_vod_sites",
    version: "v1",
    vars: {
      type: "set",
      method: "POST",
      isForm: true,
      subject: "own sites",
      changes: ["vod_sites"],
      untilAnswered: !saved,
      showAgain,
    },
    params: {
      hidden: byId(sites, ({ user }) => user.hide),
      notifications: byId(sites, ({ user }) => user.notifications),
      order: byId(sites, (_, place) => place),
    },
    done() {
      saved?.();
      // Its places to watch follow the choice.
      const { index, page } = mirvela.currentPageData;
      // Reloads only if the user is back on the page he came from and it is one of these two;
      // anywhere else he isn't disturbed.
      if (opener && opener.index === index && (page === "ficha" || page === "episode")) mirvela.reloadPage();
    },
    failed,
  });
}

/** The same for the channels. */
export function settingsChannelsSave(saved?: () => void, failed?: () => void): void {
  const tiles = touchedTiles(".settingsChannel");
  if (!tiles.length) {
    saved?.();
    return;
  }
  // Only what is off is collected, so a channel without a tile counts as on: of channels 1, 2 and
  // 3 with tile 2 off, 1 and 3 are the user's.
  const off = tiles.filter((tile) => !isOn(tile)).map(idOf);
  const channels = (mirvela.getSource("channels") ?? []).map((each) => ({ ...each, userChannel: !off.includes(each.id) }));
  const showAgain = () => {
    mirvela.setApiSources("channels", channels);
    writeSubtitle("tvChannels", channelsSummary(channels));
  };
  showAgain();
  ask({
    name: "user_channels",
    version: "v1",
    vars: {
      type: "set",
      method: "POST",
      isForm: true,
      subject: "own channels",
      changes: ["channels"],
      untilAnswered: !saved,
      showAgain,
    },
    params: { channels: byId(channels, ({ userChannel }) => userChannel) },
    done: () => saved?.(),
    failed,
  });
}

/**
 * An object from id to number, with true and false as 1 and 0. Sites 3 and 1, in that order, give
 * the `order` 3: 0, 1: 1.
 */
const byId = <Entry extends { id: number }>(entries: Entry[], value: (entry: Entry, place: number) => number | boolean) =>
  Object.fromEntries(entries.map((entry, place) => [entry.id, Number(value(entry, place))]));

const tilesOf = (selector: string): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(`.mainPage ${selector}`)];
const touchedTiles = (kind: string): HTMLElement[] => tilesOf(`.tiles.changed ${kind}`);
const idOf = (tile: HTMLElement): number => Number(tile.dataset.id);
const bellOf = (tile: HTMLElement): HTMLElement => tile.querySelector(".choiceBell")!;
const isOn = (element: HTMLElement): boolean => element.classList.contains("active");

/**
 * Without `on` the state is reversed. The pressed state goes to the inner switch if there is one,
 * else to the element itself, as for a bell. The grid counts as changed even if `on` was already
 * the state.
 */
function turn(element: HTMLElement, on = !isOn(element)): void {
  element.classList.toggle("active", on);
  (element.querySelector(".choiceSwitch") ?? element).ariaPressed = String(on);
  element.closest(".tiles")!.classList.add("changed");
}

/**
 * The bell gets the tile's new state instead of being reversed by itself: switching a site on also
 * turns on its bell, whatever that was before.
 */
function turnSite(tile: HTMLElement, on = !isOn(tile)): void {
  turn(tile, on);
  turn(bellOf(tile), on);
}

const operations = {
  settingsVodSave,
  settingsChannelsSave,
  settingsVodActive: (button: HTMLElement): void => turnSite(button.parentElement!),
  settingsVodNots: (bell: HTMLElement): void => turn(bell),
  settingsChannelActive: (button: HTMLElement): void => turn(button.parentElement!),
  settingsVodAll(on = true): void {
    for (const tile of tilesOf(".settingsVod")) turnSite(tile, on);
  },
  settingsChannelAll(on = true): void {
    for (const tile of tilesOf(".settingsChannel")) turn(tile, on);
  },
  // Moving a tile alters no `active` class, so without this mark a new order alone wouldn't be
  // saved.
  settingsVodSorted(): void {
    tilesOf(".tiles.sortableItems")[0]?.classList.add("changed");
  },
  settingsChoiceCancel(): void {
    // Before going back, so that a save called on the way finds no touched tiles and sends
    // nothing.
    tilesOf(".tiles")[0]?.classList.remove("changed");
    mirvela.goBack();
  },
};
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
