import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import type { Field } from "../../ui/fields/inputs";
import { tell } from "../../ui/overlays/tell";
import "./privateMessages.css";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const limits = { subject: { maxlength: 255 }, message: { maxlength: 65000 } };

export const messageForm = (verb: string, send: Action, subject = ""): Markup =>
  mirvela.component("private_message_form", { verb, send, subject, limits }, false);

export const tellOfForm = (key: string, text: Markup, seconds = 6): void => tell(key, text, seconds, { bottom: true });

interface FilledForm {
  params: { subject: string; message: string };
  /** Empties a field that has been sent. What the user has written since stays. */
  empty(name: "subject" | "message"): void;
}

/** The current page's form; nothing, after a message of that key, while one of its fields is empty. */
export function filledForm(key: string): FilledForm | undefined {
  const field = (name: string) => document.querySelector<Field>(`.mainPage .privateMessageForm [name="${name}"]`)!;
  const fields = { subject: field("subject"), message: field("message") };
  const params = { subject: fields.subject.value, message: fields.message.value };
  const empty = (name: keyof typeof fields): void => {
    if (fields[name].value !== params[name]) return;
    fields[name].value = "";
    actions.formEventsKeyup(fields[name]);
  };
  if (!params.subject.trim()) tellOfForm(key, html`Tiene que escribir un asunto.`);
  else if (!params.message.trim()) tellOfForm(key, html`Tiene que escribir un mensaje.`);
  else return { params, empty };
}
