import { mirvela } from "../../app/mirvela";
import { onScreen } from "../../app/pages/onPage";
import { actions } from "../../ui/actions";

/** A text of up to this height shows whole; the stylesheet cuts a higher one shorter, so that "Ver más" is worth its tap. */
const MOST = 260;

const unfolded = ":is(.commentText, .replyText):not(.expanded)";

/**
 * Folds the long texts of the current page that have not been measured yet, or `all` anew, or the one around an image. A text
 * that isn't laid out, as in a hidden tab, waits for the next call.
 */
export function hideLongComments(all = false, image: HTMLElement | false = false): void {
  const around = image && image.closest<HTMLElement>(unfolded);
  const blocks = image ? (around ? [around] : []) : onScreen(all ? unfolded : `${unfolded}:not(.checked)`);
  const heights = blocks.map((block) => (block.firstElementChild as HTMLElement).offsetHeight);
  blocks.forEach((block, i) => {
    const height = heights[i]!;
    block.classList.toggle("checked", height > 0);
    if (height > 0) block.classList.toggle("folded", height > MOST);
  });
}

function commentShowAllText(id: number, reply = false): void {
  for (const block of onScreen(`.comment--${id} .${reply ? "replyText" : "commentText"}`)) {
    block.classList.remove("folded");
    block.classList.add("expanded");
  }
}

const members = { hideLongComments, commentShowAllText };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);

// Cards that came while their page lay behind another are still to be measured, and their fields to be bound.
mirvela.onGoBack.comments = () => {
  actions.formEvents();
  hideLongComments();
};
