import type { Split } from "./transforms";

/** Changes a field's text at its selection as if it had been typed. On the current page the user goes on writing there. */
export function rewrite(field: HTMLTextAreaElement, change: (text: Split) => Split): void {
  const { value, selectionStart: start, selectionEnd: end } = field;
  const { before, selected, after } = change({
    before: value.slice(0, start),
    selected: value.slice(start, end),
    after: value.slice(end),
  });
  field.value = before + selected + after;
  if (field.closest(".mainPage, .dialog")) field.focus({ preventScroll: true });
  field.setSelectionRange(before.length, before.length + selected.length);
  field.dispatchEvent(new Event("input", { bubbles: true }));
}
