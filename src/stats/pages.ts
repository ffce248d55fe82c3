import { mirvela } from "../app/mirvela";

declare module "../app/pages/screens" {
  interface Screens {
    user_stats: Screen<{ userId: number; year?: number }>;
  }
}

mirvela.pages("user_stats", {
  config: () => ({
    header: "goBack",
    reloadable: false,
    allowAnonymous: true,
    headerNotShadow: true,
    headerTransparent: true,
    headerImmersive: true,
    reloadablePosition: "top",
  }),
  script: () => import("../plainPage"),
});
