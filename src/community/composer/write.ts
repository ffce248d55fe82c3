import { scrollToCharacter } from "../../ui/fields/textareas";
import type { Split } from "./transforms";

export const isWritingElsewhere = (field: HTMLTextAreaElement): boolean =>
  document.activeElement !== field && Boolean(document.activeElement?.matches("input, textarea"));

/**
 * Changes a field's text at its selection as if it had been typed. On the current page the user goes on writing there, unless he
 * has turned to another field.
 */
export function rewrite(field: HTMLTextAreaElement, change: (text: Split) => Split): void {
  const { value, selectionStart: start, selectionEnd: end } = field;
  const { before, selected, after } = change({
    before: value.slice(0, start),
    selected: value.slice(start, end),
    after: value.slice(end),
  });
  const newEnd = before.length + selected.length;
  field.value = before + selected + after;
  // On iOS, a field whose selection is set takes the focus too.
  if (!isWritingElsewhere(field)) {
    if (field.closest(".mainPage, .dialog")) field.focus({ preventScroll: true });
    field.setSelectionRange(before.length, newEnd);
  }
  field.dispatchEvent(new Event("input", { bubbles: true }));
  scrollToCharacter(field, newEnd);
}
