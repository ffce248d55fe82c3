import { mirvela } from "../../app/mirvela";
import { isAndroid, isIos, platform } from "../../platform";
import type { BarSize } from "../../platform/platform";
import { hasLightIcons, iosStatusBarHeight, navigationBarColour, navigationBarPlace } from "./systemBarRules";

export type StatusBarStyle = "white" | "black" | "default";
export type NavigationBarStyle = "white" | "black" | "pureBlack" | "default";

const members = {
  /** False until the phone has answered or the first page has estimated it. */
  statusBarHeight: false as number | false,
  navigationBarSizeFirst: false,
  gestureNavigationBar: false,
  /** The app draws behind the system's navigation bar. */
  transparentNavigationBar: false,
  navigationBarMargin: { bottom: 0, left: 0, right: 0 },

  /** Light ("white") or dark icons; `store` keeps the style as the current page's own. */
  statusBar(style: StatusBarStyle = "white", store = false): void {
    if (style === "default") {
      // A side menu has the theme's own ground, whatever the page under it has.
      const isCovered = mirvela.leftMenuActive || mirvela.rightMenuActive;
      mirvela.statusBar(!isCovered && mirvela.currentPageData.config.statusBar === "white" ? "white" : "black");
      return;
    }
    if (hasLightIcons(style, mirvela.currentTheme)) platform.statusBar?.lightContent();
    else platform.statusBar?.defaultContent();
    if (store) mirvela.currentPageData.config.statusBar = style;
  },

  setStatusBarHeight(): void {
    platform.statusBar?.height().then(
      (height) => {
        useStatusBarHeight(Math.round(Number(height)));
        mirvela.setData("statusBarHeight", mirvela.statusBarHeight);
        mirvela.showUserData();
      },
      // The estimate, or the last known height, stays.
      () => {},
    );
  },

  /** For a page that is built before the phone has told the height; the answer replaces it. */
  estimateStatusBarHeight(): void {
    if (mirvela.statusBarHeight !== false) return;
    const stored = Number(mirvela.getData("statusBarHeight")) || 0;
    const height = isIos ? iosStatusBarHeight(platform.device.model) : stored > 96 ? 0 : stored;
    if (height !== stored) mirvela.setData("statusBarHeight", height);
    useStatusBarHeight(height);
  },

  /** Colours Android's navigation bar; `store` keeps the style as the current page's own. */
  navigationBar(style: NavigationBarStyle = "white", store = false, measure = true): void {
    if (style === "default") {
      mirvela.navigationBar(mirvela.currentPageData.config.navigationBar ?? "white", false, measure);
      return;
    }
    if (!isIos && mirvela.androidVersionIsEqualOrHigher(8)) {
      const [colour, light] = navigationBarColour(style, mirvela.currentTheme);
      platform.navigationBar?.background(colour, light, mirvela.transparentNavigationBar);
      if (measure) mirvela.navigationBarSize(style);
    }
    if (store) mirvela.currentPageData.config.navigationBar = style;
  },

  /** Measures Android's navigation bar; `style` is applied again when the way it is drawn changes. */
  navigationBarSize(style: NavigationBarStyle = "default"): void {
    if (isIos) return;
    if (!platform.navigationBar || !mirvela.androidVersionIsEqualOrHigher(11)) {
      startBannerOnce();
      return;
    }
    platform.navigationBar.size().then((size) => placeNavigationBar(size, style), startBannerOnce);
  },
};

function useStatusBarHeight(height: number): void {
  mirvela.statusBarHeight = height;
  mirvela.context.statusBarHeight = height;
  mirvela.generateCssVars();
  mirvela.calcSafeAreaSize();
}

function placeNavigationBar(size: BarSize, style: NavigationBarStyle): void {
  const drawnOver = isAndroid && mirvela.androidVersionIsEqualOrHigher(13);
  const { gestures, margin } = navigationBarPlace(size, { width: innerWidth, height: innerHeight }, drawnOver);
  const changed = gestures !== mirvela.gestureNavigationBar || drawnOver !== mirvela.transparentNavigationBar;
  mirvela.gestureNavigationBar = gestures;
  mirvela.transparentNavigationBar = drawnOver;
  mirvela.navigationBarMargin = margin;
  if (changed) mirvela.navigationBar(style, false, false);
  mirvela.generateCssVars();
  mirvela.calcSafeAreaSize();
  mirvela.showUserData();
  startBannerOnce();
  platform.ads?.configureBanner?.({ offset: mirvela.safeArea.bottom * devicePixelRatio });
}

/** The bottom banner needs to know where the system's bar ends, so it starts with the first measurement. */
function startBannerOnce(): void {
  if (!mirvela.navigationBarSizeFirst) mirvela.loadBanner();
  mirvela.navigationBarSizeFirst = true;
}

export type SystemBars = typeof members;
Object.assign(mirvela, members);
