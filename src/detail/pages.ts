import { mirvela } from "../app/mirvela";
import type { TitleScreenData } from "./title/records";

declare module "../app/pages/screens" {
  interface Screens {
    ficha: Screen<{ id: number | string; season?: number | false; episode?: number | false }, TitleScreenData>;
  }
}

mirvela.pages("ficha", {
  config: () => ({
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
    headerButtons: { search: true },
  }),
  script: () => import("../plainPage"),
});
