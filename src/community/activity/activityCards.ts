/**
 * Activity cards for any screen: `activityCards(result)` goes into the page over its whole width, and `cardsShown()` follows.
 * A list that goes on is drawn by `showActivity`. The side inset is the style variable `--margin`.
 */

import { action } from "../../app/actions/action";
import { listOf } from "../../app/api/door";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { everywhere, onScreen } from "../../app/pages/onPage";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { type CommentRenderOptions, comments, repliesAsComments } from "../comments/cards";
import { appendCards, notShown, replaceCards } from "../comments/place";
import { cacheSubjects, nameInSentence, subjectOf } from "../comments/subjects";
import { formKey, threadComposer } from "../composer/forms";
import { type Activity, activitySections, commentSections, type UserRef } from "../records";
import { rightActivity } from "../rightRecords";
import "./activity.css";
import { activityText } from "./sentences";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** What the component `activity` draws as its value `activity`. The options are for the comments under each item. */
function processActivity(list: Activity[], commentConfig: CommentRenderOptions = {}): object[] {
  // `cardOf` gets the records as `rightActivity` leaves them, so whatever hands over a raw list
  // need not prepare it first.
  const items = listOf(rightActivity)(list);
  // A shallow copy of each author is handed over, so a field set on it there doesn't change the
  // item that is drawn.
  actions.setUsersData(items.map(({ by }) => ({ ...by })));
  cacheSubjects(items.map(({ data }) => data));
  return items.map((item) => cardOf(item, commentConfig));
}

export function activityCards(list: Activity[], commentConfig?: CommentRenderOptions): Markup {
  return mirvela.component("activity", { activity: processActivity(list, commentConfig) }, false);
}

/** Draws an answer into a holder of the class `activityItems`, which a new wall post finds too; with `more` after what it shows. */
export function showActivity(holder: HTMLElement, list: Activity[], more: boolean): void {
  // With `more`, items whose cards already stand directly in the holder are left out: if it shows
  // 7 and 8 and the answer brings 8 and 9, only 9 is added. Without `more` even an empty answer
  // replaces what is shown.
  const added = more ? notShown(listOf(rightActivity)(list), holder, "activity") : [];
  if (!more) replaceCards(holder, activityCards(list));
  else if (added.length) appendCards(holder, activityCards(added));
}

/** The box in which to write on a member's wall. */
export function activityForm({ id, name, avatar }: UserRef): Markup {
  // Both ids pass through `Number`, so "12" and 12 count as the same member. Without a user the
  // right side is NaN, which equals nothing, and the label names the member.
  const label = Number(id) === Number(mirvela.user?.id) ? "Comenta en tu perfil" : `Comenta en el perfil de ${name}`;
  const composer = threadComposer({ section: commentSections.wall, pageId: id }, { label, profile: { id, name, avatar } });
  return mirvela.component("activity_form", { composer }, false);
}

function cardOf(item: Activity, options: CommentRenderOptions): object {
  // The section decides how `type` is read. For a comment it tells what kind of subject was
  // commented on; in any other section the subject is taken to be a title.
  const { id, section, type, data } = item;
  const isComment = section === activitySections.comment;
  // An item of a section that isn't listed gets no subject and no sentence built here; its own
  // `htmlText` is shown after `cleanMarkup`.
  const isKnown = Object.values(activitySections).includes(section);
  const about = isComment ? type : commentSections.title;
  const subject = isKnown ? subjectOf(about, { ...data, news_item: data.news }) : undefined;
  // Type 0 is a comment that its user has deleted, so no comment card is drawn for it, only the
  // sentence.
  const comment = isComment && type !== 0 ? data.comment : undefined;
  // A comment item shows its one comment in the place of a thread. Any other item gets a thread
  // only if somebody has replied; otherwise this is false and the card comes without a form, which
  // `focusCommentActivity` then draws on demand.
  const thread = !isComment && item.comments.length > 0 && repliesAsComments(threadOf(id), item.comments, options);
  return {
    ...item,
    own: item.by.id === Number(mirvela.user?.id),
    htmlText: isKnown
      ? activityText(item, nameInSentence(subject ?? { name: data.user?.name ?? "" }))
      : cleanMarkup(item.htmlText),
    subject,
    imageOnclick: about !== commentSections.person && subject?.open,
    isComment,
    commentId: comment?.id,
    profileComment: isComment && type === commentSections.wall,
    commentHtml: comment ? comments([comment], { ...options, notAvatar: true }) : thread,
  };
}

/**
 * The same key has to serve the drawn thread and the empty one that is added later, since
 * `focusCommentActivity` looks for the form by this section and id.
 */
const threadOf = (activityId: number) => ({ section: commentSections.activity, pageId: activityId });

function focusCommentActivity(id: number): void {
  // Only the first match on screen is used, although the item may be shown in several places.
  const [place] = onScreen(`.activity--${id} .activityComment`);
  if (!place) return;
  // An empty thread is drawn just to get its form. Where the form exists this is skipped, because
  // a redraw with an empty list would take the shown replies away.
  if (!place.querySelector(`.comment--${formKey(commentSections.activity, id)}`)) {
    replaceCards(place, repliesAsComments(threadOf(id), []));
  }
  place.querySelector("textarea")?.focus();
}

function focusActivityReply(button: HTMLElement): void {
  // The button has to lie inside an activity card; the first field of that card gets the focus.
  button.closest(".activity")!.querySelector("textarea")?.focus();
}

function deleteActivity(activityId: number, confirmed = false): void {
  // Runs twice for one deletion: the first call only opens the question, and its confirming button
  // calls this again with `true`, which sends the request.
  if (!confirmed) {
    const text =
      "¿Seguro que quieres borrar esta actividad? Todos los comentarios realizados a la actividad también serán borrados.";
    const remove = action("actions.deleteActivity", activityId, true);
    askToConfirm({ header: "Borrar actividad", text, verb: "Borrar", confirmed: remove, height: 252 });
    return;
  }
  sendForm({
    name: "delete_activity",
    version: "v1",
    key: activityId,
    params: { activityId },
    vars: { method: "GET", changes: ["activity"] },
    done() {
      // Cards go only once the request is done, and then every copy of the item, not just the one
      // that was tapped.
      for (const card of everywhere(`.activity--${activityId}`)) card.remove();
    },
  });
}

const members = { processActivity, focusCommentActivity, focusActivityReply, deleteActivity };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
// The declaration above gives these members their types; this line puts them on the object at run
// time, where actions named by text, such as "actions.deleteActivity", expect them. A new member
// belongs in `members` to get both.
Object.assign(actions, members);
