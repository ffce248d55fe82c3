/*
 * Limits a block's height when its first child is clearly taller, and puts a toggle button into
 * the block's parent. The folded height stays in `data-height`, where `toggleLongText` finds it on
 * a later tap. The `expanded` class holds the state between calls.
 */
import { setTap } from "../app/dispatch";
import { mirvela } from "../app/mirvela";
import { actions } from "./actions";
import "./longText.css";

const buttonOf = (block: HTMLElement) => block.parentElement?.querySelector(":scope > .toggleLongTextButton");

/** Folding has to hide more than this, or it isn't worth a button. */
const least = 40;

const members = {
  /** Folds the first element that matches when its text is clearly taller than `height`, else unfolds it. */
  hideLongText(selector: string, height = 150): void {
    const block = document.querySelector<HTMLElement>(selector);
    const text = block?.firstElementChild;
    if (!block || !text) return;
    // The child is measured because the block may still have a fixed height from an earlier call.
    const textHeight = text.getBoundingClientRect().height;
    block.dataset.height = String(height);
    // With the default 150, a text of 190 pixels stays whole and one of 191 folds.
    if (textHeight <= height + least) {
      block.classList.remove("hideLongText", "expanded");
      block.style.height = "";
      setTap(block, false);
      buttonOf(block)?.remove();
      return;
    }
    block.classList.add("hideLongText");
    // A repeated call keeps an expanded block open, at its text's present height.
    block.style.height = `${block.classList.contains("expanded") ? textHeight : height}px`;
    setTap(block, "actions.toggleLongText(this)");
    if (!buttonOf(block)) block.parentElement?.insertAdjacentHTML("beforeend", mirvela.component("long_text_button"));
  },

  toggleLongText(block: HTMLElement): void {
    const expand = block.classList.toggle("expanded");
    block.style.height = `${expand ? block.firstElementChild?.getBoundingClientRect().height : block.dataset.height}px`;
    const label = buttonOf(block)?.querySelector(".toggleLongTextLabel");
    if (label) label.textContent = expand ? "Ver menos" : "Ver más";
  },
};

export type LongText = typeof members;
Object.assign(actions, members);
