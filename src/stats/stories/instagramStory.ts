import { capture } from "../../app/media/capture";
import type { Markup } from "../../app/templates/markup";
import type { StoryTheme } from "./themes";

/** A story in its colours, as an element to look at or as pictures of 1080 × 1920. */
export class InstagramStory {
  readonly #markup: Markup;
  readonly #theme: StoryTheme;

  constructor(markup: Markup, theme: StoryTheme) {
    this.#markup = markup;
    this.#theme = theme;
  }

  element(): HTMLElement {
    return this.#create(this.#markup, false);
  }

  /** A transparent picture is a sticker: the content alone, as large as that is. */
  capture(transparent = false): Promise<string> {
    return pictureOf(this.#create(this.#markup, transparent));
  }

  background(): Promise<string> {
    return pictureOf(this.#create("" as Markup, false));
  }

  #create(markup: Markup, transparent: boolean): HTMLElement {
    const { top, bottom, class: classes } = this.#theme;
    const element = document.createElement("div");
    element.classList.add("instagramStory--capture", ...classes);
    element.innerHTML = markup;
    if (transparent) element.classList.add("instagramStory--sticker");
    else element.style.background = `linear-gradient(180deg, ${top} 0%, ${bottom} 100%)`;
    return element;
  }
}

async function pictureOf(element: HTMLElement): Promise<string> {
  element.inert = true;
  document.body.append(element);
  try {
    return await capture(element);
  } finally {
    element.remove();
  }
}
