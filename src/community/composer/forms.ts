/** What the forms that send comments are made of, and how they are named. Sending itself comes with `composer.ts`. */
import { type Action, action, thisElement } from "../../app/actions/action";
import { actions } from "../../ui/actions";
import { keptForm } from "../../ui/overlays/keptForms";
import type { ThreadKey, UserRef } from "../records";

/** A reply form goes by its comment's id, every other one by its thread. */
export const formKey = (sectionOrId: number | string, pageId: number | false = false): string =>
  pageId === false ? String(sectionOrId) : `${sectionOrId}--${pageId}`;

/** What a user has sent from a form; a reply may answer another one. */
export interface Written {
  text: string;
  replyTo: string;
  replyToName: string;
}

/** Under which name a form's text is kept until the service has taken it. */
export const keptUnder = (key: string): string => `comment ${key}`;

/** The values of the component `comment_composer`. */
export interface Composer extends Partial<Written> {
  key: string;
  label: string;
  mini: boolean;
  class: string;
  attributes: Record<string, string>;
  send: Action;
  preview: Action;
}

function composer(key: string, label: string, mini: boolean, send: Action): Composer {
  const written = keptForm<Written>(keptUnder(key));
  return {
    ...written,
    key,
    label,
    mini,
    class: `lightGrey editButtons${mini ? " mini" : ""}`,
    attributes: {
      class: `textarea--${key}`,
      "data-key": key,
      "data-reply-to": written?.replyTo ?? "",
      "data-onfocus": action("actions.showCommentButtons", thisElement),
      "data-onchange": action("actions.giveUpComment", thisElement),
    },
    send,
    preview: action("actions.previewComment", thisElement),
  };
}

export const replyComposer = (commentId: number): Composer =>
  composer(formKey(commentId), "Escribe tu respuesta", true, action("actions.sendComment", thisElement, commentId));

export function threadComposer(
  { section, pageId }: ThreadKey,
  { label = "Escribe un comentario", inActivity = false, profile }: { label?: string; inActivity?: boolean; profile?: UserRef },
): Composer {
  const send = action("actions.sendComment", thisElement, section, pageId, inActivity, { profile });
  return composer(formKey(section, pageId), label, inActivity, send);
}

/** The field of the form that an element belongs to. A page may have several forms for the same comment. */
export const fieldBeside = (element: HTMLElement): HTMLTextAreaElement =>
  element.closest(".composer")!.querySelector("textarea")!;

/** Whether a picture is on its way into the text of a form. */
export const isUploading = (field: HTMLTextAreaElement): boolean =>
  Boolean(field.closest(".composer")?.querySelector(".uploadImage:not(.finalized)"));

const members = {
  showCommentButtons(field: HTMLElement): void {
    field.closest(".composer")?.querySelector(".commentButtons")?.classList.remove("hidden");
  },

  previewComment(button: HTMLElement): void {
    const field = fieldBeside(button);
    actions.previewTextarea(field, `preview_markdown--${field.dataset.key}`);
  },
};

type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
