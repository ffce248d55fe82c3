/*
 * Opens the page without the text, has the service render it, and puts the answer into
 * `.previewMarkdown` by way of `processCommentText`, as with a posted comment.
 */
import { ask } from "../../app/api/ask";
import { toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import type { PageScript } from "../../app/types";
import { processCommentText } from "./markdown";
import template from "./preview_markdown.page.hbs";

/** A text as the service will show it to others. */
export default {
  template,

  load({ text }) {
    const { index } = mirvela.currentPageData;
    mirvela.content("preview_markdown", mirvela.template("preview_markdown", false));
    ask({
      name: "preview_markdown",
      version: "v1",
      params: { text },
      vars: { type: "set", method: "POST", allowAnonymous: true },
      fillsPage: true,
      done({ result }) {
        // Looked up by the index taken at the start, since another page may be in front by now.
        const block = onPage(index, ".previewMarkdown");
        if (block) block.innerHTML = processCommentText(toText(result));
      },
    });
  },
} satisfies PageScript<"preview_markdown">;
