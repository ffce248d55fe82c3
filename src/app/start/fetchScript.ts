import { tellOldVersion } from "../api/api";
import { tellOffline } from "../api/connection";
import { mirvela } from "../mirvela";
import { isSomethingUnsent } from "../pages/drafts";

/** Milliseconds between two new starts for the same reason. */
const STARTS_APART = 10_000;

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

/** Whether the server has a script at that address; throws without a connection. */
export async function isScript(address: string): Promise<boolean> {
  const answer = await fetch(address, { cache: "no-cache" });
  // What has arrived whole is at hand for a new start.
  await answer.text();
  // Some servers answer with a page in the place of a missing file.
  return answer.ok && /javascript/.test(answer.headers.get("content-type") ?? "");
}

/**
 * Somebody waits for a script that doesn't come. Where the app has been replaced, or the browser remembers that a part of the
 * script was once missing, only a new start helps, which would lose texts.
 */
async function helpOn(isAwaited: () => boolean, isPartMissing: boolean): Promise<void> {
  const isOld = await isReplaced();
  if (!isAwaited()) return;
  // If the server lacks that part, new starts don't help either, and must not follow each other closely.
  const isStartDue = isOld || (isPartMissing && performance.now() > STARTS_APART);
  if (isStartDue && !isSomethingUnsent()) location.reload();
  else if (isOld) tellOldVersion();
  else tellOffline();
}

/** Fetches a script of the app, with its styles, and goes on until it is there. While somebody waits for it he is told why. */
export async function fetchScript<Script>(
  fetch: () => Promise<Script>,
  isAwaited: () => boolean,
  fetchAgain: (address: string) => Promise<Script> = importAnew,
): Promise<Script> {
  let wasReachable = false;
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
      if (isAwaited()) {
        // The connection may have returned only after the last try.
        const isPartMissing = wasReachable;
        wasReachable = Boolean(address && (await isScript(address).catch(() => false)));
        await helpOn(isAwaited, isPartMissing && wasReachable);
      }
      await mirvela.sleep(2000);
    }
  }
}
