/*
 * Asks the service for one comment, lays it out as a card in a holder that the document keeps for
 * it, and passes the captured image with the text to `sharePicture`. `commentShareIndex` is set
 * before the question goes out and cleared by `end`, when that fails or the drawing is over.
 */
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { capture, sharePicture } from "../../app/media/capture";
import { mirvela } from "../../app/mirvela";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex } from "../../app/types";
import { actions } from "../../ui/actions";
import { cardOf } from "../comments/cards";
import { subjectOf } from "../comments/subjects";
import type { Comment } from "../records";
import { rightComment } from "../rightRecords";
import "./commentShare.css";
import { shareText } from "./shareText";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** The page whose share is under way; one runs at a time. */
let commentShareIndex: PageIndex | false = false;

/** Shares a comment as a picture, or as its text alone when that can't be drawn. */
function commentShare(commentId: number): void {
  if (commentShareIndex !== false) return;
  // Kept for `end`, so that the loading bar stops on the page where it started, even if the user
  // has moved on.
  const { index } = mirvela.currentPageData;
  const end = () => {
    commentShareIndex = false;
    mirvela.linearLoading(false, index);
  };
  commentShareIndex = index;
  mirvela.linearLoading(true, index);
  ask({
    name: "comment",
    version: "v1",
    params: { commentId },
    vars: { allowAnonymous: true },
    done({ result }) {
      const comment = rightComment(required(result));
      void draw(comment).then((files) => {
        // Comes before the sharing, so that neither the bar nor the next share has to wait for it.
        end();
        return sharePicture({ ...shareText(comment), files });
      });
    },
    failed: end,
  });
}

async function draw(comment: Comment): Promise<string[]> {
  const holder = document.querySelector<HTMLElement>(".elementScreenshotIframe")!;
  try {
    const values = { ...cardOf(comment), subject: subjectOf(comment.section, comment, 200) };
    holder.innerHTML = mirvela.component("capture_frame", { card: mirvela.component("comment_share", values, false) }, false);
    // A hidden element has no layout, so it must show before it is captured.
    holder.hidden = false;
    // The `await` is needed here: without it a failed capture would escape the `catch`, and
    // `finally` would empty the holder too early.
    return [await capture(holder.querySelector(".captureBlock")!, { scale: 3, type: "image/jpeg" })];
  } catch (error) {
    mirvela.debug(`The comment could not be drawn: ${error}`);
    return [];
  } finally {
    holder.hidden = true;
    holder.replaceChildren();
  }
}

const members = { commentShare };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
