import { mirvela } from "../app/mirvela";
import type { Parameters } from "../app/types";

const members = {
  /** The ad host's virtual address; the page engine uses it for the browser's own history entries. */
  currentHref: globalThis.location?.href ?? "",
  loadWebViewBanner(_page?: string): void {},
  changeWebViewUrl(_page: string, _parameters: Parameters | false = {}): void {},
  changeWebViewUrlToCurrent(): void {},
  setDefaultWebViewUrlAfterWhile(): void {},
  webViewResizeObserverSize(_element: Element, _height = 0): void {},
};

export type AdSlots = typeof members;
Object.assign(mirvela, members);
