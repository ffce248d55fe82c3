import { bezier } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { degIs, returnDeg } from "../../ui/touch/angles";
import { followTouch } from "../../ui/touch/gesture";
import { isPageCovered } from "../sideMenus/pageCovered";
import { pullProgress } from "./pullProgress";
import "./pullToReload.css";

const ease = bezier(0.2, 0.6, 0.2, 1);

let retraction: ReturnType<typeof setTimeout> | undefined;
/** The bar is at full length, and the finger has felt it. */
let armed = false;

const members = {
  /** Set by other gestures while a pull must not start. */
  disableReloading: false,

  /** Shows the reload bar at that part of its length; `commit` turns it into the loading bar. */
  linearReloading(progress: number, commit = false): void {
    clearTimeout(retraction);
    const isFull = progress >= 1;
    const strip = findStrip();
    if (strip) {
      strip.style.cssText = `transform: scaleX(${Math.min(progress, 1)})`;
      strip.parentElement!.classList.toggle("active", isFull);
    }
    if (isFull !== armed) mirvela.vibration("medium");
    armed = isFull;
    if (!commit) return;
    mirvela.linearLoading(true);
    mirvela.hiddenLinearReloading(true);
  },

  /** Lets the current page's reload bar fade; `delayed` leaves the loading bar time to cover it. */
  hiddenLinearReloading(delayed = false): void {
    clearTimeout(retraction);
    armed = false;
    const strip = findStrip();
    if (!strip) return;
    const delay = delayed ? 250 : 0;
    strip.style.transition = `opacity 0.25s ${delay}ms`;
    strip.style.opacity = "0";
    retraction = setTimeout(() => {
      strip.style.cssText = "";
      strip.parentElement!.classList.remove("active");
    }, delay + 250);
  },

  reloadPage(showBar = true): void {
    if (showBar) mirvela.linearReloading(1, true);
    const { page, parameters } = mirvela.currentPageData;
    if (page) mirvela.pagesCache[page]!.load(parameters, true);
  },

  linearReloadingEvents(): void {
    // Not passive, though it prevents nothing itself: only then may the moves that follow be prevented.
    window.addEventListener("touchstart", startPull, { passive: false });
  },
};

const findStrip = () => document.querySelector<HTMLElement>(".mainPage > .linearReloading > div");

function mayPull(touched: Element): boolean {
  return mirvela.currentPageData.config.reloadable === true && !mirvela.disableReloading && !isPageCovered() && isAtTop(touched);
}

/** Nothing is left above what the finger would scroll; a header scrolls what the page scrolled last. */
function isAtTop(touched: Element): boolean {
  const content = touched.closest(".content");
  const scrollers = content ? [touched.closest(".contentScroll"), content] : [mirvela.currentPageData.currentScroll];
  return scrollers.every((scroller) => !scroller || scroller.scrollTop <= 0);
}

function startPull(event: TouchEvent): void {
  if (event.touches.length > 1 || !mayPull(event.target as Element)) return;
  const { clientX: startX, clientY: startY } = event.touches[0]!;
  let isPull: boolean | undefined;
  let progress = 0;
  followTouch(event, {
    move(move) {
      const { clientX, clientY } = move.touches[0]!;
      // The first move decides for the whole touch.
      if (isPull === undefined) {
        isPull = isDownward(returnDeg(startY, startX, clientY, clientX));
        if (isPull) actions.touchEffectEnd();
      }
      if (!isPull) return;
      move.preventDefault();
      progress = pullProgress(startY, clientY, innerHeight);
      mirvela.linearReloading(ease(progress));
    },
    end() {
      if (progress === 1) mirvela.reloadPage();
      else if (isPull) mirvela.hiddenLinearReloading();
    },
    cancel() {
      if (isPull) mirvela.hiddenLinearReloading();
    },
  });
}

const isDownward = (angle: number) => angle < 0 && degIs("vertical", angle);

export type PullToReload = typeof members;
Object.assign(mirvela, members);
