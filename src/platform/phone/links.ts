/*
 * Sorts the addresses that open the app by their route and fires each one, whole, to that route's
 * listeners.
 */
import { App } from "@capacitor/app";
import type { LinkRoute, Platform } from "../platform";
import { signals } from "../signal";
import { linkRoute } from "./linkRoute";
import { tell } from "./tell";

export function createLinks(): Platform["links"] {
  const links = signals<LinkRoute, string>();
  const deliver = ({ url }: { url: string }) => {
    const route = linkRoute(url);
    // An address without a route ends here.
    if (route) links.fire(route, url);
  };
  tell(App.addListener("appUrlOpen", deliver));
  return links;
}
