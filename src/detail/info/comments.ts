/** What people say of a title, a season or an episode: the best of it among the information, and all of it in a tab. */

import { toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { comments } from "../../community/comments/cards";
import type { Comment } from "../../community/records";
import { type CommentThreadConfig, commentBody, loadComments } from "../../community/threads/thread";
import { loadLazyTab } from "../../ui/tabs/lazyTabs";
import { infoItem } from "./infoItem";

/** The page calls `hideLongComments` once it is drawn. */
export function featuredItem(heading: string, featured: Comment[]): Markup | false {
  const cards = toList(featured).map((comment) => comments([comment], { notForm: true }));
  if (!cards.length) return false;
  const content = mirvela.component("ficha_info_featured", { cards }, false);
  return infoItem({ name: "featured", heading, count: cards.length, content });
}

function followFeatured({ target: strip }: Event): void {
  if (!(strip instanceof Element) || !strip.matches(".fichaInfoFeatured")) return;
  const cards = [...strip.children];
  const inSight = Math.round((strip.scrollLeft * cards.length) / strip.scrollWidth);
  for (const [place, card] of cards.entries()) card.classList.toggle("active", place === inSight);
}
addEventListener("scroll", followFeatured, true);

/** Fills the current page's tab `comments`, or its `holder`. A thread that is there already stays, with what is written in it. */
export function loadThreadTab(thread: CommentThreadConfig, holder?: string): void {
  loadLazyTab(
    "comments",
    ({ index, show, failed }) => {
      const config = { form: true, more: true, order: 2, showLoading: true, index, ...thread };
      if (!document.querySelector(".mainPage .commentBody")) show(commentBody(config));
      loadComments(config, undefined, failed);
    },
    holder,
  );
}
