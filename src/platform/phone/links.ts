import { App } from "@capacitor/app";
import type { Platform } from "../platform";
import { LaunchEvents } from "./launchEvents";
import { type LinkRoute, linkRoute } from "./linkRoute";
import { tell } from "./tell";

export function createLinks(): Platform["links"] {
  const routes = new Map<LinkRoute, LaunchEvents<string>>();
  const events = (route: LinkRoute) => {
    const known = routes.get(route) ?? new LaunchEvents<string>();
    routes.set(route, known);
    return known;
  };
  const deliver = ({ url }: { url: string }) => {
    const route = linkRoute(url);
    if (route) events(route).fire(url);
  };
  tell(App.addListener("appUrlOpen", deliver));
  return { on: (route, listener) => events(route).on(listener) };
}
