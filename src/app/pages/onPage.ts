/** Finding elements. An answer looks on the page that asked, by its index: another one may be on screen by then. */
import type { PageIndex } from "../types";

export const pageElement = (index: PageIndex): HTMLElement | null =>
  document.querySelector<HTMLElement>(`.pages > .page--${index}`);

export const currentPageElement = (): HTMLElement | null => document.querySelector<HTMLElement>(".pages > .mainPage");

export const onPage = <Found extends Element = HTMLElement>(index: PageIndex, selector: string): Found | undefined =>
  pageElement(index)?.querySelector<Found>(`:scope ${selector}`) ?? undefined;

export const allOnPage = <Found extends Element = HTMLElement>(index: PageIndex, selector: string): Found[] => [
  ...(pageElement(index)?.querySelectorAll<Found>(`:scope ${selector}`) ?? []),
];

/** The scrolling area under a page's header. A page that is gone, or has been emptied, has none. */
export const pageContent = (index: PageIndex): HTMLElement | undefined => onPage(index, "> .content");

/** Every copy on every page. */
export const everywhere = <Found extends HTMLElement = HTMLElement>(selector: string): Found[] => [
  ...document.querySelectorAll<Found>(selector),
];

export const onScreen = <Found extends HTMLElement = HTMLElement>(selector: string): Found[] =>
  everywhere<Found>(`.mainPage :is(${selector})`);
