import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import { fetchScript } from "../start/fetchScript";
import { whenIdle } from "../start/whenIdle";
import type { AnyPage, LaterPage, PageIndex, PageRegistration } from "../types";
import type { PageName } from "./screens";

/** Fetches a page's script, once, and registers the page with it. While `isAwaited` says so, the user is told of failures. */
type Fetch = (isAwaited?: () => boolean) => Promise<void>;

/** The pages whose script has not come yet. */
const missing = new Map<PageName, Fetch>();
/** The open pages whose script is on its way. */
const arriving = new Map<PageIndex, Promise<void>>();

export function keepPage(name: PageName, registration: PageRegistration): void {
  mirvela.pagesCache[name] = registration;
  if (registration.template) mirvela.templatesCache[name] = registration.template;
}

/** Opens such a page at once, with the spinner of its frame, and fills it when its script is there. */
export function filledLater(name: PageName, page: LaterPage<AnyPage>): PageRegistration {
  const fetchPage = fetchOnce(name, page);
  missing.set(name, fetchPage);
  return {
    config: page.config,
    load(parameters, reload) {
      const { index } = mirvela.currentPageData;
      if (arriving.has(index)) return;
      const isShown = () => mirvela.currentPageData.index === index;
      const arrival = fetchPage(isShown).then(() => {
        arriving.delete(index);
        // A page that was left meanwhile is filled when the user comes back to it.
        if (isShown()) attempt(() => mirvela.pagesCache[name]!.load(parameters, reload));
        else mirvela.changePageDataRoot(index, ["removedHistory"], true);
      });
      arriving.set(index, arrival);
    },
  };
}

function fetchOnce(name: PageName, { config, script }: LaterPage<AnyPage>): Fetch {
  const waiting: (() => boolean)[] = [];
  let fetching: Promise<void> | undefined;
  return (isAwaited) => {
    if (isAwaited) waiting.push(isAwaited);
    fetching ??= fetchScript(script, () => waiting.some((waits) => waits())).then(({ default: screen }) => {
      missing.delete(name);
      keepPage(name, { ...screen, config });
    });
    return fetching;
  };
}

/** Puts a step off that needs the script of the page on screen; answers whether that is still on its way. */
export function waitForPage(step: () => void): boolean {
  const arrival = arriving.get(mirvela.currentPageData.index);
  void arrival?.then(step);
  return Boolean(arrival);
}

/** Puts a step off that needs the script of some other page, nobody knows which; answers whether any is still missing. */
export function waitForAllPages(step: () => void): boolean {
  if (!missing.size) return false;
  void Promise.all([...missing.values()].map((fetchPage) => fetchPage(() => true))).then(step);
  return true;
}

/** Fetches the scripts of these pages, one at a time and while nothing else is to do, so that none has to be waited for. */
export async function fetchAhead(names: PageName[]): Promise<void> {
  for (const name of names.filter((name) => missing.has(name))) {
    await mirvela.sleep(200);
    await whenIdle();
    await missing.get(name)?.();
  }
}
