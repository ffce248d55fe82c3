import { mirvela } from "../../app/mirvela";
import { followKeyboard } from "../../shell/device/keyboard";
import { lineHeight, textareaLines } from "../../ui/fields/fieldRules";
import { textHeight } from "../../ui/fields/textareas";
import { type Copy, chatScrollBottom, currentCopy } from "./copies";
import { sendMessage } from "./sending";

export const fieldOf = ({ page }: Pick<Copy, "page">) => page.querySelector<HTMLTextAreaElement>(".chatInput textarea");

export function bindInput(copy: Copy): void {
  const field = fieldOf(copy)!;
  field.addEventListener("input", () => chatInputSize(copy));
  // The field keeps the focus, and so the keyboard stays.
  field.nextElementSibling!.addEventListener("mousedown", (event) => event.preventDefault());
  followKeyboard(chatKeyboardShow, () => {});
  const resized = () => {
    if (copy === currentCopy()) fitWindow(copy);
  };
  addEventListener("resize", resized);
  mirvela.cleanUpWithPage(copy.index, () => removeEventListener("resize", resized));
}

/** Keeps the end in sight. A browser makes room for its keyboard by a smaller window, and there the user wants to see it too. */
export function fitWindow(copy: Copy): void {
  chatInputSize(copy, false);
  if (copy.state.isAtEnd || document.activeElement === fieldOf(copy)) chatScrollBottom(copy);
}

/** One to four lines; the messages make room for them. */
export function chatInputSize(copy: Copy, scroll = true): void {
  const field = fieldOf(copy)!;
  field.parentElement!.classList.toggle("hasText", field.value.trim() !== "");
  const lines = textareaLines(textHeight(field), 4, 1);
  if (field.rows === lines) return;
  field.rows = lines;
  copy.list.style.paddingBottom = `${(lines - 1) * lineHeight}px`;
  if (scroll) chatScrollBottom(copy);
}

export function chatSendMessage(): void {
  const copy = currentCopy();
  const field = copy && fieldOf(copy);
  if (!field?.value.trim()) return;
  const text = field.value;
  field.value = "";
  chatInputSize(copy!, false);
  sendMessage(text, copy!.state.chat);
}

function chatKeyboardShow(): void {
  const copy = currentCopy();
  if (copy) chatScrollBottom(copy);
}
