import { platform } from "../../platform";
import { mirvela } from "../mirvela";
import { decodeReferences, removeTags } from "../values/text";

const members = {
  /** The screen that was reported last. */
  titleFirebase: { full: "", title: "", page: "", tab: "" },

  /** A title, which may hold markup and line breaks, as one line of plain text. */
  formatTitleFB(title = ""): string {
    return decodeReferences(removeTags(title)).replace(/\s+/g, " ").trim();
  },

  /** Reports what the user looks at, once for each change. */
  firebaseSetPage(title = "", page = "", tab = ""): void {
    const shownTab = tab || activeTab();
    const full = screenName(title, page, shownTab);
    if (!full || full === mirvela.titleFirebase.full) return;
    mirvela.titleFirebase = { full, title, page, tab: shownTab };
    platform.analytics?.setScreen(full);
  },

  /** Reports the current page again after a change of its tab. */
  firebaseSetPageTab(tab = ""): void {
    const { config, page } = mirvela.currentPageData;
    const title = config.titleFB || config.title;
    mirvela.firebaseSetPage(title ? mirvela.formatTitleFB(title) : mirvela.titleFirebase.title, page || "", tab);
  },

  /** Reports who is there: a user's id, or 1 for somebody without an account. */
  firebaseSetUser(user: number | string = 1): void {
    platform.analytics?.setScreen(user === 1 ? `anonymous-${mirvela.rand()}` : String(user));
  },
};

export type Analytics = typeof members;
Object.assign(mirvela, members);

const activeTab = (): string => document.querySelector(".mainPage .tabButtons [tab].active")?.getAttribute("tab") ?? "";

function screenName(title: string, page: string, tab: string): string {
  const place = page + (tab && ` | ${tab}`);
  return place ? `${place} - ${title}` : title;
}
