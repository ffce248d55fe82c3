/*
 * Lets the user switch the bottom bar on or off and choose and sort its destinations. The page is
 * drawn once from the stored choice; from then on the rows in the document hold the working state,
 * and saving reads their order and ticks back. Each accepted change goes to storage first, and the
 * bar and the settings subtitle are then redrawn from there.
 */
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import { actions } from "../../ui/actions";
import "../../ui/reorder/sortList";
import { tell } from "../../ui/overlays/tell";
import { writeSubtitle } from "../settingsSubtitle";
import { storedBottomNavigation } from "./bottomNavigation";
import { type BottomNavigationChoice, bottomNavigationSummary, chosenDestinations } from "./destinations";
import template from "./settings_bottom_navigation.page.hbs";

/**
 * Both bounds are allowed: 3, 4 or 5 ticked rows are saved, 2 or 6 are not.
 */
const least = 3;
const most = 5;

export default {
  template,
  load() {
    const { on, saved } = storedBottomNavigation();
    const markup = mirvela.template("settings_bottom_navigation", { on, destinations: chosenDestinations(saved) });
    mirvela.content("settings_bottom_navigation", markup);
    actions.listEvents();
    actions.checkboxEvents();
  },
} satisfies PageScript<"settings_bottom_navigation">;

/**
 * Queried anew on each call, so the result follows the order in which the rows stand at that
 * moment.
 */
const rows = (): HTMLElement[] => [
  ...document.querySelectorAll<HTMLElement>(".pageName--settings_bottom_navigation.mainPage .listSort"),
];
const checkbox = (row: HTMLElement): HTMLElement => row.querySelector<HTMLElement>(".checkbox")!;
const isTicked = (row: HTMLElement): boolean => checkbox(row).classList.contains("active");

function bottomNavigationShow(): void {
  switchBar(1);
}

function bottomNavigationHide(): void {
  switchBar(0);
}

function switchBar(on: 0 | 1): void {
  mirvela.setData("bottomNavigationActive", on);
  showChanges();
}

/**
 * Unticked rows are saved too, with active false, so that they keep their place in the order.
 */
function saveBottomNavigation(): void {
  const choices: BottomNavigationChoice[] = rows().map((row) => ({ key: row.getAttribute("key")!, active: isTicked(row) }));
  mirvela.setData("bottomNavigation", choices);
  showChanges();
}

/**
 * Storage must be written before this runs, since both calls read the choice from there and take
 * no arguments.
 */
function showChanges(): void {
  mirvela.updateBottomNavigation();
  updateSettingsBottomNavegation();
}

/** Keeps three to five destinations: the tap that would break this is undone at once. */
function bottomNavigationCheckLimit(key: string): void {
  // The tapped box has already changed by now: a sixth tick gives 6 and "Max", unticking one of
  // three gives 2 and "Min". Neither is saved.
  const ticked = rows().filter(isTicked).length;
  if (ticked <= most && ticked >= least) {
    saveBottomNavigation();
    return;
  }
  const [name, text] = ticked > most ? ["Max", `Máximo ${most}`] : ["Min", `Mínimo ${least}`];
  tell(`bottomNavigationCheckLimit${name}`, escape(text), 4);
  actions.checkboxClick(checkbox(rows().find((row) => row.getAttribute("key") === key)!));
}

function updateSettingsBottomNavegation(): void {
  const { on, saved } = storedBottomNavigation();
  writeSubtitle("bottomNavigation", bottomNavigationSummary(on, saved));
}

const operations = {
  bottomNavigationShow,
  bottomNavigationHide,
  saveBottomNavigation,
  bottomNavigationCheckLimit,
  updateSettingsBottomNavegation,
};
addToScope(operations);
type Own = typeof operations;
/**
 * Derives the scope's types from operations, so a function added there is declared as well.
 */
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
