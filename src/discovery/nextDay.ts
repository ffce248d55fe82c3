/** What a page says of today, tomorrow and yesterday is true for one day only. */
import { mirvela } from "../app/mirvela";
import { pageContent } from "../app/pages/onPage";
import type { PageIndex } from "../app/types";
import { platform } from "../platform";

interface Dated {
  day: number;
  renew(): void;
  /** The user has come back to it on another day. */
  isDue?: boolean;
}

/** By the element that shows it, so that a page which has been emptied starts anew. */
const shown = new WeakMap<HTMLElement, Dated>();
let isFollowing = false;

/** The number of the day that the phone's calendar shows. */
export function dayNumber(): number {
  const now = new Date();
  return Date.UTC(now.getFullYear(), now.getMonth(), now.getDate()) / 86_400_000;
}

/** Says of which day a page's content is. `renew` runs when the user comes back to the page, or to the app, on another one. */
export function renewNextDay(index: PageIndex, renew: () => void, day = dayNumber()): void {
  const content = pageContent(index);
  if (content) shown.set(content, { day, renew });
  if (isFollowing) return;
  isFollowing = true;
  mirvela.onGoBack.nextDay = look;
  platform.app.onResume(look);
  // What was due may have found no network. Anything else stays as it is under the user's fingers.
  addEventListener("online", () => datedInFront()?.isDue && look());
}

function datedInFront(): Dated | undefined {
  const content = pageContent(mirvela.currentPageData.index);
  return content ? shown.get(content) : undefined;
}

function look(): void {
  const dated = datedInFront();
  if (!dated || dated.day === dayNumber()) return;
  dated.isDue = true;
  dated.renew();
}
