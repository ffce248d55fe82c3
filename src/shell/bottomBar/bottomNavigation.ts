import { animateScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import type { BarePage } from "../../app/pages/screens";
import { floatTab } from "../../titles/floatingTabs/floatTab";
import { type BottomNavigationChoice, chosenDestinations, defaultChoices, destinations } from "./destinations";
import "./bottomNavigation.css";

const hidden = ["hide--1", "hide--2"];
const shown = ["show--1", "show--2"];

const members = {
  bottomNavigationData: destinations,
  defaultBottomNavigation: defaultChoices,
  /** The bar is switched on. */
  bottomNavigationActive: false,
  /** The tall form, with a label under every icon. */
  bottomNavigationBigActive: false,

  /** Draws the bar from what the user chose. */
  updateBottomNavigation(): void {
    const { on, saved } = storedBottomNavigation();
    const active = chosenDestinations(saved).filter((item) => item.active);
    mirvela.bottomNavigationActive = on;
    mirvela.generateCssVars();
    const buttons = active.map(({ key, icon, name, shortName }) => ({
      key,
      icon,
      name: shortName ?? name,
      current: key === mirvela.currentPageData.page,
    }));
    const bar = findBar();
    bar.classList.toggle("active", on);
    bar.innerHTML = on ? mirvela.component("bottom_navigation_buttons", { buttons }, false) : "";
  },

  /** Slides the bar in, by fading (1) or rising (2), for a page that shows it. */
  showBottomNavigation(variant: 1 | 2 = 1): void {
    if (isHidden()) slide(`show--${variant}`);
  },

  /** Takes the bar away, at once (1) or sinking (2), for a page without it. */
  hideBottomNavigation(variant: 1 | 2 = 1): void {
    if (!isHidden()) slide(`hide--${variant}`);
  },

  /** Marks the button of the page that is shown. */
  markBottomNavigation(page: string): void {
    const previous = document.querySelector(".bottomNavigationButton.active");
    const next = document.querySelector(`.bottomNavigationButton--${page}`);
    previous?.classList.remove("active");
    previous?.removeAttribute("aria-current");
    next?.classList.add("active");
    next?.setAttribute("aria-current", "page");
  },

  bottomNavigationGo(key: BarePage): void {
    if (destinations[key]?.requiresAccount && mirvela.requiresAccount(true)) return;
    const { page, currentScroll } = mirvela.currentPageData;
    if (page === key) {
      if (currentScroll) animateScroll(currentScroll, { top: 0 }, 300);
    } else {
      const open = mirvela.history.findLast((data) => data.page === key && document.querySelector(`.page--${data.index}`));
      if (open) {
        mirvela.movePageIndexToFront(open.index);
        return;
      }
    }
    mirvela.loadPage(key, false, false, false, false, { upAnimation: true });
  },

  /** The bar's height: 0 when it is off, or, if asked, when the current page doesn't show it. */
  bottomNavigationHeight(onlyIfShown = false, extra = 0): number {
    const isGone = !mirvela.bottomNavigationActive || (onlyIfShown && !mirvela.currentPageData.config.bottomNavigation);
    return isGone ? 0 : (mirvela.bottomNavigationBigActive ? 80 : 56) + extra;
  },

  /** Switches the tall form on or off, or over. */
  bottomNavigationBig(on?: boolean): void {
    mirvela.bottomNavigationBigActive = on ?? !mirvela.bottomNavigationBigActive;
    findBar().classList.toggle("big", mirvela.bottomNavigationBigActive);
    mirvela.generateCssVars();
  },

  calcShowBottomNavigationBig(): void {
    const hasRoom = innerWidth > 340;
    if (hasRoom !== mirvela.bottomNavigationBigActive) mirvela.bottomNavigationBig(hasRoom);
  },
};

/** What the user has saved of the bar; it is on until he switches it off. */
export function storedBottomNavigation(): { on: boolean; saved: BottomNavigationChoice[] | null } {
  return { on: Number(mirvela.getData("bottomNavigationActive", 1)) !== 0, saved: mirvela.getData("bottomNavigation") };
}

const findBar = () => document.querySelector<HTMLElement>(".bottomNavigation")!;
const isHidden = () => hidden.some((name) => findBar().classList.contains(name));

function slide(name: string): void {
  const bar = findBar();
  bar.classList.remove(...hidden, ...shown);
  bar.classList.add(name);
  mirvela.generateCssVars();
  floatTab.resize(false, true);
}

export type BottomNavigation = typeof members;
Object.assign(mirvela, members);
