import { tellOffline } from "../api/connection";
import { mirvela } from "../mirvela";

/** Browsers name a script or a style that did not arrive in words of their own. */
const isMissing = (error: unknown): boolean => /import|preload/i.test(String(error));

/** A script that was once missing stays so under its address, so the next try changes that. */
const importAnew = (address: string) => import(/* @vite-ignore */ `${address}?${Date.now()}`);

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
      if (isAwaited()) tellOffline();
      await mirvela.sleep(2000);
    }
  }
}
