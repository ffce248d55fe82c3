/*
 * Fetches the badges and draws them in one go. The answer is first put right by the record
 * readers, and `rowOf` adds the texts that the template shows. The user's own badges also go into
 * the page's data, where `showBadgeDetails` looks for them.
 */
import { action } from "../../../app/actions/action";
import { ask } from "../../../app/api/ask";
import { listOf, required } from "../../../app/api/door";
import { mirvela } from "../../../app/mirvela";
import { pageData } from "../../../app/pages/pageData";
import type { PageScript } from "../../../app/types";
import type { OwnBadge } from "../records";
import { rightBadge, rightOwnBadge } from "../rightRecords";
import { findBadge, holdersText } from "./badgeRules";
import template from "./badges.page.hbs";
import { spreadTiles } from "./badgeTiles";

/** All badges, those that the user has, and how far he is from the others. */
export default {
  template,
  load(highlight) {
    // Held from the start, as another page may be in front when the answer comes.
    const { index } = mirvela.currentPageData;
    const data = pageData("badges")!;
    ask({
      name: "badges",
      version: "v1",
      vars: { subject: `badges ${index}` },
      fillsPage: true,
      done({ result }) {
        const badges = listOf(rightOwnBadge)(required(result).badges).map(rowOf);
        data.badges = listOf(rightBadge)(result.userBadges);
        // Searched among all badges, so one that the user lacks can be highlighted too; a
        // `highlight` of false stays false.
        const values = { badges, userBadges: data.badges, highlightBadge: highlight && findBadge(badges, highlight) };
        mirvela.contentOf(index, mirvela.template("badges", values, false));
        // Has to follow the drawing: without a `.badgeTiles` in the page it returns at once.
        spreadTiles(index);
      },
    });
  },
} satisfies PageScript<"badges">;

const rowOf = (badge: OwnBadge) => ({ ...badge, holders: holdersText(badge), earnedWith: earnedWith(badge) });

/**
 * A comment goes before a list when both are there; with neither the result is empty.
 */
function earnedWith({ user: { data } }: OwnBadge) {
  if (data?.comment) return { text: "este comentario", open: action("actions.loadComment", data.comment.id) };
  return data?.list && { text: "esta lista", open: action("actions.loadList", data.list.id) };
}
