import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import type { Field } from "../../ui/fields/inputs";
import { withdraw } from "../../ui/overlays/snackbar";
import { tell } from "../../ui/overlays/tell";
import "./privateMessages.css";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const limits = { subject: { maxlength: 255 }, message: { maxlength: 65000 } };

export const messageForm = (verb: string, send: Action, subject = ""): Markup =>
  mirvela.component("private_message_form", { verb, send, subject, limits }, false);

/** Takes the place of what was said of the attempt before, which would otherwise keep it from being shown. */
export function tellOfForm(key: string, text: Markup, seconds = 6): void {
  withdraw(key);
  tell(key, text, seconds, { bottom: true });
}

/** The fields of the current page's form; nothing, after a message of that key, while one of them is empty. */
export function filledFields(key: string): { subject: Field; message: Field } | undefined {
  const field = (name: string) => document.querySelector<Field>(`.mainPage .privateMessageForm [name="${name}"]`)!;
  const [subject, message] = [field("subject"), field("message")];
  if (!subject.value.trim()) tellOfForm(key, html`Tiene que escribir un asunto.`);
  else if (!message.value.trim()) tellOfForm(key, html`Tiene que escribir un mensaje.`);
  else return { subject, message };
}

export function emptyField(field: Field): void {
  field.value = "";
  actions.formEventsKeyup(field);
}
