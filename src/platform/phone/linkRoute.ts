import type { LinkRoute } from "../platform";

const endings: Record<string, LinkRoute> = { f: "ficha", l: "list", s: "vod" };

/** What an address of the web site shows; the app's own scheme only brings it to the front. */
export function linkRoute(address: string): LinkRoute | undefined {
  const { protocol, pathname } = new URL(address);
  const [, segment = ""] = pathname.split("/");
  if (!/^https?:$/.test(protocol)) return undefined;
  if (segment === "ficha.php") return "ficha";
  // Anything may follow the id, and a name may begin like an address of another kind.
  const ending = /^.*-([fls])\d/.exec(segment)?.[1];
  return ending ? endings[ending] : (/^(user|comment)\d/.exec(segment)?.[1] as LinkRoute | undefined);
}
