import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import { fetchScript } from "../start/fetchScript";
import type { LaterPage, PageIndex, PageRegistration, PageScript } from "../types";

/** Each fetches a page's script and registers the page with it. */
const fetches: ((isAwaited: () => boolean) => Promise<PageScript>)[] = [];
/** The open pages whose script is on its way. */
const arriving = new Map<PageIndex, Promise<void>>();

/** Opens such a page at once, with the spinner of its frame, and fills it when its script is there. */
export function filledLater(name: string, { config, script }: LaterPage): PageRegistration {
  const fetchPage = async (isAwaited: () => boolean) => {
    const { default: screen } = await fetchScript(script, isAwaited);
    mirvela.pages(name, { ...screen, config });
    return screen;
  };
  fetches.push(fetchPage);
  return {
    config,
    load(parameters, reload) {
      const { index } = mirvela.currentPageData;
      if (arriving.has(index)) return;
      const isShown = () => mirvela.currentPageData.index === index;
      const arrival = fetchPage(isShown).then((screen) => {
        arriving.delete(index);
        // A page that was left meanwhile is filled when the user comes back to it.
        if (isShown()) attempt(() => screen.load(parameters, reload));
        else mirvela.changePageDataRoot(index, ["removedHistory"], true);
      });
      arriving.set(index, arrival);
    },
  };
}

/** Puts a step off that needs the script of the page on screen; answers whether that is still on its way. */
export function waitForPage(step: () => void): boolean {
  const arrival = arriving.get(mirvela.currentPageData.index);
  void arrival?.then(step);
  return Boolean(arrival);
}

/** Fetches the scripts of all such pages, one at a time, so that none has to be waited for. */
export async function fetchLaterPages(): Promise<void> {
  for (const fetchPage of fetches) {
    await mirvela.sleep(200);
    await fetchPage(() => false);
  }
}
