import { mirvela } from "../../app/mirvela";
import { indexOrCurrent } from "../../app/pages/pageIndex";
import type { OptionalIndex, PageIndex } from "../../app/types";
import { fichasJs } from "../fichasJs";
import { packGrids } from "./packing";
import { alignRules, cardSizes, columnsOf, containerWidth, sizeRules } from "./sizingRules";

const members = {
  /**
   * Sizes and packs the cards in the grids (`fichasResize`) of a page, which screens call after they have drawn cards. With a
   * selector only the grids that it names are new.
   */
  fichasResize(selector: string | false = false, resize = true, pageIndex: OptionalIndex = false): void {
    const index = indexOrCurrent(pageIndex);
    number(selector || `${mirvela.pageSelect(index)} .fichasResize`, "fichasResize");
    if (resize) fichasJs.fichasResizeResize(index);
    if (index !== mirvela.currentPageData.index) mirvela.fichasLoadedInAnotherIndex(index);
  },

  fichasResizeResize(pageIndex: OptionalIndex = false): void {
    const { left, right } = mirvela.safeArea;
    const index = indexOrCurrent(pageIndex);
    writeRules(index, "fichasResize", (grid, name) => {
      const size = grid.dataset.fichasSize;
      const width = size === undefined ? grid.clientWidth : fichasJs.fichasSize(Number(size), innerWidth - left - right);
      const sizes = cardSizes(width);
      return { columns: sizes.columns, text: sizeRules(name, width, sizes) };
    });
    packGrids(mirvela.pageSelect(index));
  },

  fichasSize(value = 0, base = innerWidth): number {
    return containerWidth(value, base);
  },

  /** Spreads the cards of `fichasAlign` containers over their rows, without sizing them. */
  fichasAlign(selector: string | false = false, resize = true, pageIndex: OptionalIndex = false): void {
    number(selector || `${mirvela.pageSelect(indexOrCurrent(pageIndex))} .fichasAlign`, "fichasAlign");
    if (resize) fichasJs.fichasAlignResize(pageIndex);
  },

  fichasAlignResize(pageIndex: OptionalIndex = false): void {
    writeRules(indexOrCurrent(pageIndex), "fichasAlign", (container, name) => {
      const width = container.clientWidth;
      return { columns: columnsOf(width), text: alignRules(name, width) };
    });
  },

  windowResize(): void {
    fichasJs.fichasAlignResize();
    fichasJs.fichasResizeResize();
    fichasJs.fichasIsVisible();
  },
};

export type Sizing = typeof members;
Object.assign(fichasJs, members);

/** The attribute that holds a container's number, by the class of the container. */
const attributes = { fichasResize: "data-fichas-resize", fichasAlign: "fichas_align" };
type Container = keyof typeof attributes;

const last = { fichasResize: -1, fichasAlign: -1 };

/** Each container gets a class of its own, for the rules of its cards. */
function number(selector: string, kind: Container): void {
  for (const container of document.querySelectorAll<HTMLElement>(selector)) {
    if (container.hasAttribute(attributes[kind])) continue;
    container.setAttribute(attributes[kind], String(++last[kind]));
    container.classList.add(`${kind}--${last[kind]}`);
  }
}

interface Rules {
  columns: number;
  text: string;
}

/** Writes the rules of all containers of a page into the style element that its frame has for them. */
function writeRules(index: PageIndex, kind: Container, rulesOf: (container: HTMLElement, name: string) => Rules): void {
  const page = mirvela.pageSelect(index);
  const containers = [...document.querySelectorAll<HTMLElement>(`${page} [${attributes[kind]}]`)];
  const rules = containers.map((each) => rulesOf(each, `.${kind}--${each.getAttribute(attributes[kind])}`));
  for (const [i, container] of containers.entries()) container.dataset.itemsPerLine = String(rules[i]!.columns);
  const style = document.querySelector(`${page} > .${kind}Css`);
  const text = rules.map((each) => each.text).join("");
  // Writing the same text again would make the browser work out every card's style anew.
  if (style && style.textContent !== text) style.textContent = text;
}
