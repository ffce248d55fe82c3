/*
 * Wraps element lookup, navigation and changes in chainable calls on one mutable list. `dom` takes
 * elements, or a selector when told so, while `domQuery` and `domQueryAll` look up the first match
 * or all of them. Navigation overwrites the list in the same object instead of returning a new
 * one, so a variable that still holds the object sees the new elements too. An empty list passes
 * through the chain: changes do nothing, and reading gives an empty string, 0 or undefined.
 */
import type { Markup } from "../templates/markup";
import { decodeReferences, removeTags } from "../values/text";

export type DomTarget = Element | Iterable<Element> | null | undefined | false;

/** Finds, for one element, every element that a step of navigation may lead to, nearest first. */
type Candidates = (element: HTMLElement) => Iterable<Element>;

/** An ordered list of elements. Navigation replaces the list; whatever changes elements applies to all of them. */
export class _dom {
  _this: HTMLElement[];

  constructor(target: DomTarget | string, isSelector = false, all = false) {
    // A string counts as a selector only with `isSelector`; without it the list is empty. An
    // iterable is copied, so a live collection that changes later doesn't alter the list.
    if (isSelector) this._this = select(document, target as string, all);
    else if (!target || typeof target === "string") this._this = [];
    else this._this = (isList(target) ? [...target] : [target]) as HTMLElement[];
  }

  each(callback: (element: HTMLElement) => void): this {
    for (const element of this._this) callback(element);
    return this;
  }

  /**
   * Takes the elements out of the document but leaves them in the list; `delete` and `destroy` do
   * the reverse.
   */
  remove(): void {
    for (const element of this._this) element.remove();
  }

  find(selector: string, all = false): this {
    // Results are joined in list order and duplicates stay: when one listed element contains
    // another, `all` gives a match inside both of them twice.
    this._this = this._this.flatMap((element) => select(element, selector, all));
    return this;
  }

  filter(selector: string): this {
    this._this = this._this.filter((element) => element.matches(selector));
    return this;
  }

  getParents(element: Element | null | undefined): HTMLElement[] {
    const parents: HTMLElement[] = [];
    for (let parent = element?.parentElement; parent; parent = parent.parentElement) parents.push(parent);
    return parents;
  }

  /**
   * Starts at the parent, whereas `closest` tests the element itself first. Without a selector and
   * `all`, this is just the direct parent.
   */
  parents(selector: string | false = false, all = false): this {
    return this.#go((element) => this.getParents(element), selector, all);
  }

  closest(selector: string): this {
    this._this = this._this.flatMap((element) => element.closest<HTMLElement>(selector) ?? []);
    return this;
  }

  siblings(selector: string | false = false, all = false): this {
    // Siblings come in document order: for the last of three children, the call without `all`
    // gives the first child, not its neighbour.
    const others: Candidates = (element) => [...(element.parentElement?.children ?? [])].filter((child) => child !== element);
    return this.#go(others, selector, all);
  }

  children(selector: string | false = false, all = false): this {
    return this.#go((element) => element.children, selector, all);
  }

  addClass(...names: string[]): this {
    return this.each((element) => element.classList.add(...names));
  }

  removeClass(...names: string[]): this {
    return this.each((element) => element.classList.remove(...names));
  }

  class(on: boolean, ...names: string[]): this {
    return on ? this.addClass(...names) : this.removeClass(...names);
  }

  setAttribute(name: string, value: string | number): this {
    return this.each((element) => element.setAttribute(name, String(value)));
  }

  /** The first value of the attribute that is not empty. */
  getAttribute(name: string): string {
    for (const element of this._this) {
      const value = element.getAttribute(name);
      if (value) return value;
    }
    return "";
  }

  scrollTop(): number;
  scrollTop(position: number): this;
  scrollTop(position?: number): this | number {
    // Only undefined reads, so a position of 0 does scroll to the top.
    if (position === undefined) return this._this[0]?.scrollTop ?? 0;
    return this.each((element) => {
      element.scrollTop = position;
    });
  }

  /** Takes properties as scripts write them (`backgroundColor`) and as stylesheets do (`--sa-top`). */
  css(styles: Record<string, string | number>): this {
    return this.each(({ style }) => {
      for (const [name, value] of Object.entries(styles)) {
        // Custom properties can be set only through `setProperty`, which also needs the hyphenated
        // form of the others. Numbers get no unit: 10 becomes "10", not "10px".
        if (name.includes("-")) style.setProperty(name, String(value));
        else style[name as "color"] = String(value);
      }
    });
  }

  html(markup: Markup): this {
    return this.each((element) => {
      element.innerHTML = markup;
    });
  }

  append(markup: Markup): this {
    return this.each((element) => element.insertAdjacentHTML("beforeend", markup));
  }

  /** Shows a text without its tags; character references show as the characters they name. */
  text(text: string): this {
    // Tags go first: `&lt;b&gt;` then decodes to a visible `<b>`, which the other order would
    // strip as a tag.
    const shown = decodeReferences(removeTags(text));
    return this.each((element) => {
      element.textContent = shown;
    });
  }

  get(index: number): HTMLElement | undefined {
    return this._this[index];
  }

  this(): HTMLElement[] {
    return this._this;
  }

  delete(): void {
    this._this = [];
  }

  destroy(): void {
    this._this = [];
  }

  #go(candidates: Candidates, selector: string | false, all: boolean): this {
    this._this = this._this.flatMap((element) => {
      // The selector is applied before the cut to one. With the parents `div`, `.page` and `body`,
      // asking for `.page` gives the second, and asking without a selector gives the `div`.
      const found = [...candidates(element)].filter((candidate) => !selector || candidate.matches(selector)) as HTMLElement[];
      return all ? found : found.slice(0, 1);
    });
    return this;
  }
}

/** Forms and select boxes can be looped over too, but are elements. */
const isList = (target: Element | Iterable<Element>): target is Iterable<Element> => !("nodeType" in target);

function select(root: ParentNode, selector: string, all: boolean): HTMLElement[] {
  if (all) return [...root.querySelectorAll<HTMLElement>(selector)];
  const first = root.querySelector<HTMLElement>(selector);
  return first ? [first] : [];
}

export const dom = (target: DomTarget | string, isSelector = false, all = false): _dom => new _dom(target, isSelector, all);
export const domQuery = (selector: string): _dom => new _dom(selector, true);
export const domQueryAll = (selector: string): _dom => new _dom(selector, true, true);
