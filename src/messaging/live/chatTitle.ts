/*
 * Draws a chat's picture and name, either from a chat at hand or, for a mere reference, from what
 * `chatsData` knows of it.
 */
import { html, type Markup, raw } from "../../app/templates/markup";
import { pictureStyle } from "../../ui/content/picture";
import { chatJs } from "../chatJs";
import { type Chat, type ChatRef, chatKey, chatTypes } from "../records";

/**
 * Without a style the attribute stays empty instead of reading "undefined".
 */
const styleOf = (image?: string): string => pictureStyle({ image }) ?? "";

/** A group shows four of its members, or empty places. */
export function chatPicture({ type, image, images = [] }: Chat): Markup {
  if (type !== chatTypes.group) return html`<span class="avatar" style="${styleOf(image)}"></span>`;
  // Always four places: with two images the last two are drawn empty, and a fifth image is left
  // out.
  const slots = [0, 1, 2, 3].map((slot) => html`<span style="${styleOf(images[slot])}"></span>`).join("") as Markup;
  return html`<span class="avatar group">${raw(slots)}</span>`;
}

export const chatName = ({ name, subname }: Chat): Markup =>
  subname ? html`<span class="grey">${subname}</span> ${name}` : html`${name}`;

/** Empty for a chat that the app doesn't know yet. */
export function chatTitle(ref: ChatRef): Markup {
  const chat = chatJs.chatsData.get(chatKey(ref));
  if (!chat) return html``;
  return html`<div class="chatTitle">${raw(chatPicture(chat))}<span class="ellipsis">${raw(chatName(chat))}</span></div>`;
}
