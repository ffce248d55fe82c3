/*
 * Swaps the content blocks of all elements that match a selector. Old blocks are removed at once
 * or, when animated, fade out while the new ones are already in place. Two counters on `mirvela`
 * number the blocks, one for removals and one for additions.
 */
import { mirvela } from "../mirvela";
import type { Markup } from "../templates/markup";

const members = {
  addHtmlAnimationIndex: 0,
  addHtmlAnimationRemoveIndex: 0,

  /** Replaces the content of every matching element, with a cross-fade when it is to be animated. */
  addHtmlAnimation(selector: string, markup: Markup, animate = false, absolute = false, transparent = false): void {
    const places = [...document.querySelectorAll<HTMLElement>(selector)];
    const placing = [absolute && "positionAbsolute", transparent && "transparent"].filter((name) => name !== false);
    for (const place of places) {
      place.classList.add("positionRelative");
      // Only direct `div` children are replaced; text and other elements in the place stay.
      for (const old of place.querySelectorAll(":scope > div")) {
        if (animate) fadeOut(old, placing);
        else old.remove();
      }
    }
    // Raised after the loop, so that all blocks that leave in one call share a number.
    if (animate) mirvela.addHtmlAnimationRemoveIndex++;
    for (const place of places) {
      // A match inside a block that is fading out gets nothing, as it is about to disappear with
      // that block.
      if (!place.closest(".removing")) place.append(newBlock(markup, animate, placing));
    }
    mirvela.addHtmlAnimationIndex++;
  },
};

export type ReplaceContent = typeof members;
Object.assign(mirvela, members);

function fadeOut(block: Element, placing: string[]): void {
  block.classList.remove("showHtmlAnimation");
  block.classList.add("removing", `addHtmlAnimationRemove--${mirvela.addHtmlAnimationRemoveIndex}`, ...placing);
  setTimeout(() => block.remove(), 400);
}

function newBlock(markup: Markup, animate: boolean, placing: string[]): HTMLElement {
  const index = mirvela.addHtmlAnimationIndex;
  const block = document.createElement("div");
  block.classList.add("showHtml", `addHtmlAnimation--${index}`, ...placing);
  // The index grows with each call, so a newer block lies above the older one during the
  // cross-fade.
  block.style.zIndex = String(index);
  block.innerHTML = markup;
  if (animate) {
    block.classList.add("showHtmlAnimation");
    setTimeout(() => block.classList.remove("showHtmlAnimation"), 400);
  }
  return block;
}
