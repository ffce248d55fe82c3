import { actions } from "../actions";
import { lineHeight, textareaLines } from "./fieldRules";

/** The height of the field's text in its own type and width; the block that measures it stands off screen. */
export function textHeight(field: HTMLTextAreaElement, text = field.value): number {
  const measure = document.querySelector<HTMLElement>(".textareaHeight");
  if (!measure || !text) return 0;
  measure.style.width = `${field.clientWidth}px`;
  // A last empty line has no height of its own.
  measure.textContent = text.endsWith("\n") ? `${text}.` : text;
  return measure.clientHeight;
}

/** Scrolls a text area that is too small for its text to the line of that character, as typing there would. */
export function scrollToCharacter(field: HTMLTextAreaElement, position: number): void {
  const bottom = textHeight(field, field.value.slice(0, position));
  const paddings = 16;
  field.scrollTop = Math.max(bottom + paddings - field.clientHeight, Math.min(field.scrollTop, bottom - lineHeight));
}

/** Gives a text area the height of its content; returns whether that changed. */
export function fitTextarea(field: HTMLTextAreaElement): boolean {
  const container = field.closest<HTMLElement>(".textarea");
  const box = container?.querySelector<HTMLElement>(":scope > :first-child");
  if (!container || !box) return false;
  const bound = (name: string, otherwise: number) => Number(container.getAttribute(name)) || otherwise;
  const lines = textareaLines(textHeight(field), bound("rows", Number.POSITIVE_INFINITY), bound("minRows", 1));
  if (bound("current", 1) === lines) return false;
  container.setAttribute("current", String(lines));
  const height = 32 + lineHeight * lines;
  box.style.height = lines === 1 ? "" : `${height}px`;
  field.style.height = lines === 1 ? "" : `${height - 8}px`;
  return true;
}

/** On a turned phone the texts have other lines. */
addEventListener("resize", () => {
  for (const field of document.querySelectorAll<HTMLTextAreaElement>(":is(.mainPage, .dialogs) .textarea textarea"))
    fitTextarea(field);
});

const members = {
  formInputSize(field: HTMLTextAreaElement): void {
    if (fitTextarea(field)) setTimeout(() => actions.inputAlign(), 150);
  },
};

export type Textareas = typeof members;
Object.assign(actions, members);
