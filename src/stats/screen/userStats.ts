import { addToScope, scope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { registerComponents } from "../../app/templates/templates";
import type { PageScript } from "../../app/types";
import { highlightFichasList } from "../sections/rankedList";
import { closeShareSheet } from "../stories/shareSheet";
import "./entrance.css";
import template from "./user_stats.page.hbs";
import "./userStats.css";
import { UserStatsApp } from "./userStatsApp";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** A member's viewing record, of one year or of all time. */
export default {
  template,

  load(parameters, reload = false) {
    const data = pageData("user_stats");
    const { index } = mirvela.currentPageData;
    // Drawn anew, after a lost connection, it would forget which tabs the user has chosen.
    if (reload || !data || onPage(index, ".userStats")) return;
    const content = mirvela.content("user_stats", mirvela.template("user_stats", false))!;
    data.userStats ??= new UserStatsApp(parameters, index);
    scope.userStats = data.userStats;
    data.userStats.start();
    mirvela.event(content, "scroll", followScroll, { passive: true });
    mirvela.event(content, "mouseover click", highlightRow);
    followWidth(content, data.userStats);
    mirvela.scrollEvents();
  },

  goBack() {
    const userStats = pageData("user_stats")?.userStats;
    scope.userStats = userStats;
    userStats?.endEntrance();
  },

  leaving() {
    closeShareSheet();
    scope.userStats = false;
  },
} satisfies PageScript<"user_stats">;

/** Tells of a turned phone once its size is right, and of a change under another page on the way back. */
function followWidth(content: HTMLElement, userStats: UserStatsApp): void {
  const observer = new ResizeObserver(([entry]) => entry!.contentRect.width && userStats.resize(entry!.contentRect.width));
  observer.observe(content);
  mirvela.cleanUpWithPage(userStats.index, () => observer.disconnect());
}

function highlightRow({ target }: Event): void {
  const row = (target as Element).closest<HTMLElement>(".userStats--fichasList--row:not(.active)");
  if (row) highlightFichasList(row);
}

/** The header's icons get a ground before anything but posters comes under them. */
function followScroll({ currentTarget }: Event): void {
  const content = currentTarget as HTMLElement;
  const page = content.parentElement!;
  const isScrolled = content.scrollTop > 16;
  // Nobody who goes on to read has to wait for the entrance.
  if (isScrolled && !page.matches(".userStatsScrolled")) pageData("user_stats")?.userStats?.endEntrance();
  page.classList.toggle("userStatsScrolled", isScrolled);
}

/** The statistics of the page on screen; no action of theirs is in reach at other times. */
addToScope({ userStats: false });
declare module "../../app/actions/scope" {
  interface Scope {
    userStats: UserStatsApp;
  }
}
