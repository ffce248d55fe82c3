import { type Action, action, thisElement } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { everywhere } from "../../app/pages/onPage";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { UserRef } from "../../community/records";
import { actions } from "../../ui/actions";
import type { Field } from "../../ui/fields/inputs";
import { keptForm, newestForm } from "../../ui/overlays/keptForms";
import { giveUpForm, startSending } from "../../ui/overlays/sentForms";
import { objectTo } from "../../ui/overlays/tell";
import "./privateMessages.css";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const attributes = {
  subject: { maxlength: 255 },
  message: { maxlength: 65000, "data-onchange": action("privateMessageGiveUp", thisElement) },
};

/** Of a new message. */
interface Recipients {
  sendTo?: number[];
  /** The member at whose profile it was begun, if it goes to him. */
  member?: number;
}

interface Written extends Recipients {
  subject: string;
  message: string;
}

/** `name` is that of the form in `keptForms`: it opens with what the service hasn't taken. */
export const messageForm = (name: string, verb: string, send: Action, subject = ""): Markup =>
  mirvela.component("private_message_form", { name, verb, send, subject, ...keptForm<Written>(name), attributes }, false);

/**
 * The name of the form for a new message. What was begun at a member's profile and goes to him comes back there; everything else
 * comes back to whoever opens the form without a member.
 */
export const newMessageForm = (member?: number): string =>
  newestForm<Written>("new private message", (written) => written.member === member) ??
  `new private message on page ${mirvela.currentPageData.index}`;

/** To whom the message goes that such a form opens with. */
export const keptRecipients = (name: string): UserRef[] =>
  (keptForm<Written>(name)?.sendTo ?? []).map((id) => actions.usersData[id] as UserRef);

type FieldName = "subject" | "message";

interface FilledForm {
  params: Record<FieldName, string>;
  /** The service has it. Empties those fields, also on a page that was opened meanwhile; what was written since stays. */
  taken(...names: FieldName[]): void;
  failed(): void;
}

/**
 * The current page's form, to be sent at once; nothing, after a message of that key, while one of its fields is empty, and
 * nothing while the same is on its way.
 */
export function filledForm(key: string, recipients: Recipients = {}): FilledForm | undefined {
  const form = document.querySelector<HTMLElement>(".mainPage .privateMessageForm")!;
  const name = form.dataset.name!;
  const valueOf = (field: FieldName) => form.querySelector<Field>(`[name="${field}"]`)!.value;
  const params = { subject: valueOf("subject"), message: valueOf("message") };
  const missing =
    (!params.subject.trim() && html`Tiene que escribir un asunto.`) ||
    (!params.message.trim() && html`Tiene que escribir un mensaje.`);
  if (missing) {
    objectTo(key, missing, 6);
    return undefined;
  }
  const sending = startSending(name, { ...params, ...recipients });
  return (
    sending && {
      params,
      failed: sending.failed,
      taken(...names) {
        sending.taken();
        for (const each of names) empty(name, each, params[each]);
      },
    }
  );
}

function empty(form: string, name: FieldName, sent: string): void {
  for (const field of everywhere<Field>(`.privateMessageForm[data-name="${form}"] [name="${name}"]`)) {
    if (field.value !== sent) continue;
    field.defaultValue = field.value = "";
    actions.formEventsKeyup(field);
  }
}

function privateMessageGiveUp(field: HTMLTextAreaElement): void {
  if (!field.value) giveUpForm(field.closest<HTMLElement>(".privateMessageForm")!.dataset.name!);
}

const operations = { privateMessageGiveUp };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
