import { App } from "@capacitor/app";
import type { LinkRoute, Platform } from "../platform";
import { type Signal, signal } from "../signal";
import { linkRoute } from "./linkRoute";
import { tell } from "./tell";

export function createLinks(): Platform["links"] {
  const routes: Partial<Record<LinkRoute, Signal<string>>> = {};
  const link = (route: LinkRoute) => (routes[route] ??= signal<string>());
  const deliver = ({ url }: { url: string }) => {
    const route = linkRoute(url);
    if (route) link(route).fire(url);
  };
  tell(App.addListener("appUrlOpen", deliver));
  return { on: (route, listener) => link(route).on(listener) };
}
