import { AdMob, BannerAdPluginEvents, BannerAdPosition, BannerAdSize } from "@capacitor-community/admob";
import type { AdUnit, PlatformName } from "../platform";
import { adRequest } from "./adRequest";
import { tell } from "./tell";

/** The plugin shows a banner as soon as it has loaded; one that the app doesn't want then goes away again. */
export function createBanner(options: Record<string, unknown>, name: PlatformName): AdUnit {
  let wanted = false;
  // In whole pixels of the page, since any other number counts as none; an iPhone leaves its safe area free by itself.
  const margin = name === "ios" ? 0 : Math.round(Number(options.offset) / devicePixelRatio);
  return {
    on(event, listener) {
      if (event === "size") tell(AdMob.addListener(BannerAdPluginEvents.SizeChanged, ({ height }) => listener({ height })));
      if (event === "loadfail") tell(AdMob.addListener(BannerAdPluginEvents.FailedToLoad, () => listener()));
      if (event !== "load") return;
      const loaded = () => {
        listener();
        if (!wanted) tell(AdMob.hideBanner());
      };
      tell(AdMob.addListener(BannerAdPluginEvents.Loaded, loaded));
    },
    async load() {
      await AdMob.removeBanner();
      const position = BannerAdPosition.BOTTOM_CENTER;
      await AdMob.showBanner({ ...adRequest(options), margin, position, adSize: BannerAdSize.ADAPTIVE_BANNER });
    },
    show() {
      wanted = true;
      return AdMob.resumeBanner();
    },
    hide() {
      wanted = false;
      return AdMob.hideBanner();
    },
  };
}
