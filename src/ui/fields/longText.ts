import { action, thisElement } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../actions";
import "./longText.css";

const buttonOf = (block: HTMLElement) => block.parentElement?.querySelector(":scope > .toggleLongTextButton");
const textOf = (button: HTMLElement) => button.parentElement!.querySelector<HTMLElement>(":scope > .hideLongText")!;

/** Folding has to hide more than this, or it isn't worth a button. */
const least = 40;

/** An unfolded text is as high as it needs to be, also once the phone has been turned. */
function setHeight(block: HTMLElement): void {
  block.style.height = block.classList.contains("expanded") ? "" : `${block.dataset.height}px`;
}

const members = {
  /** Folds the first element that matches when its text is clearly taller than `height`, else unfolds it. */
  hideLongText(selector: string, height = 150): void {
    const block = document.querySelector<HTMLElement>(selector);
    const text = block?.firstElementChild;
    if (!block || !text) return;
    const textHeight = text.getBoundingClientRect().height;
    block.dataset.height = String(height);
    if (textHeight <= height + least) {
      block.classList.remove("hideLongText", "expanded");
      block.style.height = "";
      setTap(block, false);
      buttonOf(block)?.remove();
      return;
    }
    block.classList.add("hideLongText");
    setHeight(block);
    setTap(block, action("actions.toggleLongText", thisElement));
    if (!buttonOf(block)) block.parentElement?.insertAdjacentHTML("beforeend", mirvela.component("long_text_button"));
  },

  /** Takes the text, or the button beside it. */
  toggleLongText(touched: HTMLElement): void {
    const block = touched.matches(".toggleLongTextButton") ? textOf(touched) : touched;
    const from = block.offsetHeight;
    for (const running of block.getAnimations()) running.cancel();
    const expand = block.classList.toggle("expanded");
    setHeight(block);
    const duration = reducedMotion() ? 0 : 300;
    const unfolding = block.animate({ height: [`${from}px`, `${block.offsetHeight}px`] }, { duration, easing: standardEasing });
    // Titles further down have another place then.
    unfolding.onfinish = () => fichasJs.fichasIsVisible();
    const label = buttonOf(block)?.querySelector(".toggleLongTextLabel");
    if (label) label.textContent = expand ? "Ver menos" : "Ver más";
  },
};

export type LongText = typeof members;
Object.assign(actions, members);
