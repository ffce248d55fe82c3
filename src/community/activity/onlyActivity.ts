/*
 * Asks for a single activity item and draws it as the whole content of its page, with the same
 * cards as the lists but with no reply folded.
 */
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageContent } from "../../app/pages/onPage";
import { html, raw } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import { replaceCards } from "../comments/place";
import { stayAtHighlight } from "../comments/replies";
import { activityCards } from "./activityCards";

/** One item with all that was written on it; a notification names the comment to go to. */
export default {
  load({ id, commentId }, reload = false) {
    // Noted before the request, so that the answer fills the page that asked even if another one
    // is current by then.
    const { index } = mirvela.currentPageData;
    ask({
      name: "only_activity",
      version: "v1.2",
      params: { activityId: id },
      vars: { brings: ["comment"] },
      fillsPage: true,
      done({ result }) {
        const content = pageContent(index);
        // Without a `commentId` the highlight is NaN, which equals no reply's id, so nothing is
        // marked.
        const card = activityCards([required(result)], { allReplies: true, highlight: Number(commentId) });
        if (content) replaceCards(content, html`<div class="onlyActivityPage">${raw(card)}</div>`);
        if (index === mirvela.currentPageData.index && !reload) stayAtHighlight();
      },
    });
  },
} satisfies PageScript<"only_activity">;
