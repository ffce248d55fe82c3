import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { offerReload, spinAgain } from "../../app/pages/offerReload";
import { onPage } from "../../app/pages/onPage";
import type { Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { showTab } from "./tabs";

/** A tab that has been asked for its content. It ends with `show` or with `failed`. */
export interface LazyTab {
  /** The page that asked. */
  index: PageIndex;
  /** Puts the content in the place of what the tab held; answers that place, unless the page has gone. */
  show(markup: Markup): HTMLElement | undefined;
  /** The next selection, or the tab's own "Recargar", asks again. */
  failed(): void;
}

declare module "../../app/pages/screens" {
  interface SharedData {
    /** The tabs whose content is shown or on its way. */
    lazyTabs?: Set<string>;
  }
}

/** Every load of a page calls it: its tabs keep what they show, and fetch it anew when they are next selected. */
export function resetLazyTabs(index: PageIndex = mirvela.currentPageData.index): void {
  mirvela.changePageData(index, ["lazyTabs"], new Set());
}

/** For the action of the current page's tab `name`: runs `load` once. The content goes into `holder`, else into the tab page. */
export function loadLazyTab(name: string, load: (tab: LazyTab) => void, holder = `.tab--${name}`): void {
  const { index, data } = mirvela.currentPageData;
  data.lazyTabs ??= new Set();
  const asked = data.lazyTabs;
  if (asked.has(name)) return;
  asked.add(name);
  const place = () => onPage(index, holder);
  const again = action("selectTab", name);
  spinAgain(place(), again);
  load({
    index,
    show(markup) {
      const element = place();
      if (element) element.innerHTML = markup;
      return element;
    },
    failed() {
      asked.delete(name);
      offerReload(index, holder, again);
    },
  });
}

/** The same as a tap on the button of that tab, which shows from then on: what leads there may know more than its count. */
function selectTab(name: string): void {
  showTab(mirvela.currentPageData.index, name);
  document.querySelector<HTMLElement>(`.mainPage .tabButtons [tab="${name}"]`)?.click();
}

/** Shows a tab with the number of what it holds behind its name. The caller measures the bar again (`tabEvents`). */
export function showTabCount(index: PageIndex, name: string, count: number, most = Infinity): void {
  const button = onPage(index, `.tabButtons [tab="${name}"]`);
  if (!button) return;
  button.dataset.name ??= button.textContent;
  button.textContent = count ? `${button.dataset.name} (${count > most ? `${most}+` : count})` : button.dataset.name;
  if (count) showTab(index, name);
}

const operations = { selectTab };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
