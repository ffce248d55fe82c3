import { type Action, action } from "../../app/actions/action";
import { pregQuote } from "../../app/values/text";
import type { LinkRoute } from "../../platform/platform";

const endingIn = (letter: string): string => String.raw`[a-z\d_-]*-${letter}(\d+)`;

/** What follows the web site's host; the id is what the parentheses hold. */
const paths: Record<LinkRoute, string[]> = {
  ficha: [String.raw`ficha\.php\?f=(\d+)`, endingIn("f")],
  user: [String.raw`user(\d+)`],
  list: [endingIn("l")],
  vod: [endingIn("s")],
  comment: [String.raw`comment(\d+)`],
};

export const linkRoutes = Object.keys(paths) as LinkRoute[];

/** The action that opens the screen of an address of the service's web site; undefined when it names nothing. */
export function linkAction(route: LinkRoute, address: string, webAddress: string): Action | undefined {
  const host = pregQuote(new URL(webAddress).host.replace(/^www\./, ""));
  const id = paths[route].map((path) => new RegExp(`${host}/${path}`).exec(address)?.[1]).find(Boolean);
  if (!id) return undefined;
  switch (route) {
    case "ficha":
      return action("fichasJs.loadFicha", Number(id), ...seasonAndEpisode(address));
    case "user":
      return action("actions.loadUser", Number(id));
    case "list":
      return action("actions.loadList", Number(id));
    case "vod":
      return action("mirvela.loadPage", "vod", `vod--${id}`, { id });
    case "comment":
      return action("actions.loadComment", id);
  }
}

function seasonAndEpisode(address: string): [season: number | false, episode: number | false] {
  const both = /#(\d+)x(\d+)/i.exec(address);
  if (both) return [Number(both[1]), Number(both[2])];
  const season = /#t(\d+)/i.exec(address);
  return [season ? Number(season[1]) : false, false];
}
