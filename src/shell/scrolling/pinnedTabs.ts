/**
 * For pages that scroll as one piece under their header: a first block, then a tab bar of the class `pinningTabs`, then the
 * tab pages. The bar sticks under the header and hides with it, and the header takes over the page's title.
 */
import { mirvela } from "../../app/mirvela";
import { currentPageElement } from "../../app/pages/onPage";
import { html, type Markup, raw } from "../../app/templates/markup";
import type { PageData, PageIndex } from "../../app/types";
import { background } from "../../ui/content/picture";
import { type HeaderLook, type Landmarks, lookAt } from "./headerPosition";
import { showOverCover } from "./overCover";
import "./pinnedTabs.css";

export interface PinnedTabs {
  /** What the header shows once the first block has gone under it; see `picturedTitle`. */
  title(): Markup;
  /** Scroll offsets, asked for anew after a change of size. Without `pinned` the bar's place is measured. */
  landmarks?(): Partial<Landmarks>;
}

declare module "../../app/pages/screens" {
  interface SharedData {
    pinnedTabs?: PinnedTabs & { at?: Landmarks; look?: Partial<HeaderLook>; tab?: string };
  }
}

/** Call it when the page is drawn, and again when the bar has come or moved. Returns and resizes need no call. */
export function pinTabs(index: PageIndex, tabs: PinnedTabs): void {
  const page = mirvela.getPageData(index);
  if (!page) return;
  page.data.pinnedTabs = { ...tabs };
  if (page === mirvela.currentPageData) refresh();
}

/** A header's title behind a small poster or a round avatar. */
export function picturedTitle(title: string, image: string, kind: "poster" | "avatar" = "poster"): Markup {
  const classes = kind === "poster" ? "fichaHeaderImage" : `avatar${image ? "" : " faceless"}`;
  const picture = html`<span class="${classes}" style="${background(image)}"></span>`;
  return html`<div class="picturedTitle">${raw(picture)}<span class="ellipsis">${title}</span></div>`;
}

const part = (selector: string) => currentPageElement()?.querySelector<HTMLElement>(selector);
const content = () => part(":scope > .content");
const activeTab = () => part(".pinningTabs [tab].active")?.getAttribute("tab") ?? undefined;

function refresh(): void {
  const page = mirvela.currentPageData;
  const tabs = page.data.pinnedTabs;
  if (!tabs) return;
  const given = tabs.landmarks?.() ?? {};
  const pinned = given.pinned ?? measure() ?? page.config.startHideHeaderIn ?? 0;
  tabs.at = { pinned, titled: given.titled ?? pinned, covered: given.covered };
  tabs.tab = activeTab();
  // A page that was rebuilt has a new frame, whose look is that of its top.
  tabs.look &&= { titled: tabs.look.titled };
  page.config.startHideHeaderIn = pinned;
  // A page that has never scrolled is at its top, and asking would lay it out before its time.
  follow(page, Object.keys(page.scrolls).length ? (content()?.scrollTop ?? 0) : 0);
}

/** The offset at which the bar reaches the header. Only a bar in the flow tells where it belongs. */
function measure(): number | undefined {
  const [bar, scroller, header] = [part(".pinningTabs"), content(), part(":scope > .headerOverflow")];
  if (!bar || !scroller || !header) return undefined;
  const { position, transform } = bar.style;
  Object.assign(bar.style, { position: "static", transform: "none" });
  const top = bar.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop;
  Object.assign(bar.style, { position, transform });
  return Math.round(top - header.offsetTop - header.offsetHeight);
}

/** Touches the document only where the look changes. */
function follow(page: PageData, position: number): void {
  const tabs = page.data.pinnedTabs;
  if (!tabs?.at) return;
  const look = lookAt(position, tabs.at);
  const before = tabs.look ?? { titled: part(".headerTitle .picturedTitle") ? undefined : false };
  tabs.look = look;
  if (look.titled !== before.titled) mirvela.headerTitle(look.titled ? tabs.title() : html``, true, true, true);
  if (look.pinned === before.pinned && look.overCover === before.overCover) return;
  part(".pinningTabs")?.classList.toggle("elevation-2", look.pinned);
  part(".header")?.classList.toggle("notShadow", look.pinned || look.overCover);
  if (tabs.at.covered === undefined || look.overCover === before.overCover) return;
  showOverCover(look.overCover);
}

/** All tabs share one scroll position, so another one would open somewhere in its middle. */
function openAtItsTop(button: HTMLElement): void {
  const page = mirvela.currentPageData;
  const [tabs, scroller, tab] = [page.data.pinnedTabs, content(), button.getAttribute("tab")!];
  if (!tabs?.at || !scroller || tab === tabs.tab || "isAButton" in button.dataset) return;
  tabs.tab = tab;
  const top = tabs.at.pinned + (page.headerScrollStatus || 1);
  if (scroller.scrollTop <= top) return;
  page.scrolls[page.currentScrollName] = top;
  scroller.scrollTop = top;
}

mirvela.onHeaderScroll.pinnedTabs = (position, index) => {
  if (mirvela.currentPageData.index === index) follow(mirvela.currentPageData, position);
};
mirvela.headerScrollEnd.pinnedTabs = () => {
  part(".pinningTabs")?.classList.toggle("tucked", mirvela.currentPageData.headerScrollStatus > 0);
};
mirvela.onGoBack.pinnedTabs = refresh;
mirvela.globalEvent(".pinningTabs [tab]", "click", openAtItsTop);
addEventListener("resize", refresh);
