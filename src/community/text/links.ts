import { type Action, action } from "../../app/actions/action";
import { pregQuote } from "../../app/values/text";

const slug = String.raw`[a-z\d-]+`;
const suffix = "(?:[?#_-].+)?";

const openTitle = (id: number): Action => action("fichasJs.loadFicha", id);

/** The paths of the web site that the app has a screen for; the first that fits holds. */
const screens: [path: string, open: (...numbers: number[]) => Action][] = [
  [String.raw`user(\d+)`, (id) => action("actions.loadUser", id!)],
  [String.raw`comment(\d+)`, (id) => action("actions.loadComment", id!)],
  [String.raw`${slug}-l(\d+)`, (id) => action("actions.loadList", id!)],
  [String.raw`${slug}f(\d+)${suffix}#(\d+)X(\d+)`, (id, season, episode) => action("fichasJs.loadFicha", id!, season, episode)],
  [String.raw`${slug}f(\d+)`, openTitle],
  [String.raw`ficha\.php\?f=(\d+)`, openTitle],
  [String.raw`${slug}s(\d+)`, (id) => action("mirvela.loadPage", "vod", `vod--${id}`, { id: id! })],
];

/** The action that shows inside the app what a link in a text leads to; undefined for all that opens outside. */
export function inAppAction(address: string, webAddress: string): Action | undefined {
  const site = String.raw`(?:https?://${pregQuote(new URL(webAddress).host)}|\.)?`;
  for (const [path, open] of screens) {
    const found = new RegExp(`^${site}/${path}${suffix}$`).exec(address);
    if (found) return open(...found.slice(1).map(Number));
  }
}

/** An address that begins with "/" or "./" lies on the given site. */
export const onSite = (address: string, site: string): string => address.replace(/^\.?\/(?!\/)/, () => `${site}/`);
