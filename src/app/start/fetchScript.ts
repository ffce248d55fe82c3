import { tellOldVersion } from "../api/api";
import { tellOffline } from "../api/connection";
import { mirvela } from "../mirvela";
import { isSomethingUnsent } from "../pages/drafts";

/** Browsers name a script or a style that did not arrive in words of their own. */
const isMissing = (error: unknown): boolean => /import|preload/i.test(String(error));

/** A script that was once missing stays so under its address, so the next try changes that. */
const importAnew = (address: string) => import(/* @vite-ignore */ `${address}?${Date.now()}`);

/**
 * A newer version of the app has taken the place of this one at its address, whose scripts may be gone. It begins with another
 * first script.
 */
export async function isReplaced(): Promise<boolean> {
  const own = document.querySelector("script[type=module][src]")!.getAttribute("src")!;
  try {
    const published = await fetch(location.href, { cache: "no-cache", signal: AbortSignal.timeout(5000) });
    const text = await published.text();
    // A network that wants a login first answers with a page of its own.
    return published.ok && text.includes('type="module"') && !text.includes(own);
  } catch {
    return false;
  }
}

/** Somebody waits for a script that doesn't come. Where the app has been replaced only a new start helps, which would lose texts. */
async function helpOn(isAwaited: () => boolean): Promise<void> {
  const isOld = await isReplaced();
  if (!isAwaited()) return;
  if (!isOld) tellOffline();
  else if (isSomethingUnsent()) tellOldVersion();
  else location.reload();
}

/** Fetches a script of the app, with its styles, and goes on until it is there. While somebody waits for it he is told why. */
export async function fetchScript<Script>(
  fetch: () => Promise<Script>,
  isAwaited: () => boolean,
  fetchAgain: (address: string) => Promise<Script> = importAnew,
): Promise<Script> {
  for (let next = fetch; ; ) {
    try {
      return await next();
    } catch (error) {
      if (!isMissing(error)) throw error;
      const address = /https?:\S+?\.js/.exec(String(error))?.[0];
      // The first failure of an address may be an old one that the browser remembers.
      const isOld = address && next === fetch;
      if (address) next = () => fetchAgain(address);
      if (isOld) continue;
      if (isAwaited()) await helpOn(isAwaited);
      await mirvela.sleep(2000);
    }
  }
}
