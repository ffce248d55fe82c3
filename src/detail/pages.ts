/*
 * Registers a title's screen: what it is opened with, how its header looks and behaves, and the
 * script that is imported when the screen needs it.
 */
import { action } from "../app/actions/action";
import { mirvela } from "../app/mirvela";
import { fichasJs } from "../titles/fichasJs";
import type { TitleScreenData } from "./title/records";

declare module "../app/pages/screens" {
  interface Screens {
    /**
     * The id may come as text, which is why the config turns it into a number before looking up
     * the title.
     */
    ficha: Screen<{ id: number | string; season?: number | false; episode?: number | false }, TitleScreenData>;
  }
}

// A title that `fichasJs` doesn't hold yet leaves `titleFB` undefined; the screen is still
// configured.
mirvela.pages("ficha", {
  config: ({ id }) => ({
    titleFB: fichasJs.fichasData[Number(id)]?.title,
    allowAnonymous: true,
    header: "goBack",
    headerNotShadow: true,
    headerTransparent: true,
    headerImmersive: true,
    headerColor: "white",
    hideHeaderScroll: true,
    startHideHeaderIn: 277,
    statusBar: "white",
    reloadable: true,
    reloadablePosition: "top",
    headerButtons: {
      search: true,
      share: { materialIcon: "share", label: "Compartir", function: action("fichaShare") },
    },
  }),
  script: () => import("./title/ficha"),
});
