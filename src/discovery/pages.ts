import { mirvela } from "../app/mirvela";
import { html } from "../app/templates/markup";
import { applyWith } from "../filters/lists/applyWith";

mirvela.pages("explore", {
  config: () => ({
    title: html`Explorar`,
    header: "immersive",
    headerNotShadow: true,
    headerTransparent: false,
    hideHeaderScroll: true,
    reloadable: true,
    reloadablePosition: "top",
    rightMenu: true,
    rightMenuOnclick: applyWith("loadApiExplore"),
    allowAnonymous: true,
    bottomNavigation: true,
    webViewUrl: true,
    headerButtons: { search: true, not: true },
  }),
  script: () => import("./explore"),
});
