import { pageElement } from "../app/pages/transitions";
import type { PageIndex } from "../app/types";

/** An element of the page with that index, wherever that page is by now. */
export const onPage = <Found extends HTMLElement = HTMLElement>(index: PageIndex, selector: string): Found | undefined =>
  pageElement(index)?.querySelector<Found>(selector) ?? undefined;

/** Every copy on every page. */
export const everywhere = <Found extends HTMLElement = HTMLElement>(selector: string): Found[] => [
  ...document.querySelectorAll<Found>(selector),
];

export const onScreen = <Found extends HTMLElement = HTMLElement>(selector: string): Found[] =>
  everywhere<Found>(`.mainPage :is(${selector})`);
