/** What the forms that send comments are made of, and how they are named. Sending itself comes with `composer.ts`. */
import { type Action, action, thisElement } from "../../app/actions/action";
import { actions } from "../../ui/actions";
import type { ThreadKey, UserRef } from "../records";

/** A reply form goes by its comment's id, every other one by its thread. */
export const formKey = (sectionOrId: number | string, pageId: number | false = false): string =>
  pageId === false ? String(sectionOrId) : `${sectionOrId}--${pageId}`;

/** The values of the component `comment_composer`. */
export interface Composer {
  key: string;
  label: string;
  mini: boolean;
  class: string;
  attributes: Record<string, string>;
  send: Action;
  preview: Action;
}

function composer(key: string, label: string, mini: boolean, send: Action): Composer {
  return {
    key,
    label,
    mini,
    class: `lightGrey editButtons${mini ? " mini" : ""}`,
    attributes: { class: `textarea--${key}`, "data-key": key, "data-onfocus": action("actions.showCommentButtons", thisElement) },
    send,
    preview: action("actions.previewComment", key),
  };
}

export const replyComposer = (commentId: number): Composer =>
  composer(formKey(commentId), "Escribe tu respuesta", true, action("actions.sendComment", commentId));

export function threadComposer(
  { section, pageId }: ThreadKey,
  { label = "Escribe un comentario", inActivity = false, profile }: { label?: string; inActivity?: boolean; profile?: UserRef },
): Composer {
  const send = action("actions.sendComment", section, pageId, inActivity, { profile });
  return composer(formKey(section, pageId), label, inActivity, send);
}

const members = {
  showCommentButtons(field: HTMLElement): void {
    field.closest(".composer")?.querySelector(".commentButtons")?.classList.remove("hidden");
  },

  previewComment(id: number | string, pageId: number | false = false): void {
    const key = formKey(id, pageId);
    actions.previewTextarea(`.mainPage .textarea--${key}`, `preview_markdown--${key}`);
  },
};

type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
