import { ws } from "../../messaging/ws";
import { isIos, platform } from "../../platform";
import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";
import { spinAgain } from "../pages/offerReload";
import type { WindowSize } from "../types";

/** The full viewport setting, as the start page has it. */
const viewport = document.querySelector<HTMLMetaElement>('meta[name="viewport"]');
const viewportContent = viewport?.content ?? "";

const members = {
  /** For code that draws: on a phone, reading `innerWidth` lays the whole document out first. */
  window: { width: 0, height: 0 } as WindowSize,
  /** The app is in the foreground. */
  inWindow: true,
  onPauseTime: 0,
  uuid: false as string | false,

  setWindowSize(repeat = true): void {
    Object.assign(mirvela.window, { width: innerWidth, height: innerHeight });
    // iOS tells the size of before for a moment after a rotation.
    if (isIos && repeat) setTimeout(() => mirvela.setWindowSize(false), 100);
  },

  resize(): void {
    mirvela.setWindowSize();
    mirvela.calcSafeAreaSize();
    mirvela.leftMenuWidth();
    mirvela.rightMenuWidth();
    mirvela.currentPageData.windowSize = { ...mirvela.window };
    mirvela.beingOnScreenCheck();
    mirvela.bannerSize(true);
    mirvela.infiniteScroll();
    mirvela.setStatusBarHeight();
    mirvela.navigationBarSize();
    mirvela.calcShowBottomNavigationBig();
  },

  /** Ad and consent scripts rewrite the viewport; without "cover" the phone would report no insets. */
  viewportMutationObserver(): void {
    if (!viewport) return;
    const guard = () => {
      if (!viewport.content.includes("viewport-fit=cover")) viewport.content = viewportContent;
    };
    new MutationObserver(guard).observe(viewport, { attributes: true });
  },

  onPause(): void {
    mirvela.inWindow = false;
    mirvela.cancelDelayedOpenUrl();
    mirvela.pauseTrailersVideos();
    mirvela.onPauseTime = mirvela.time();
  },

  onResume(): void {
    if (mirvela.user) ws.not.restartConnection(600);
    mirvela.inWindow = true;
    if (mirvela.showInterstitialStart) mirvela.showInterstitialStart += mirvela.time() - mirvela.onPauseTime;
  },

  /** Loads the current page again: like a pull, where that would do, so that what has been written on it stays. */
  haveNetworkConnection(): void {
    const { page, parameters, config } = mirvela.currentPageData;
    const content = document.querySelector(".mainPage > .content");
    content?.scrollTo({ top: 0 });
    actions.closeSnackbar();
    spinAgain(content);
    const isFilled = !content?.querySelector(":scope > .loadingContent");
    if (isFilled && config.reloadable) mirvela.reloadPage();
    else mirvela.pagesCache[page as string]?.load(parameters, false);
  },

  /** The consent form names its pictures by a scheme that only the native shell knows. */
  fixIosConsentImageError(): void {
    for (const image of document.querySelectorAll<HTMLImageElement>("body .cl-consent img")) {
      const address = image.getAttribute("src") ?? "";
      if (!address.startsWith("https")) image.setAttribute("src", address.replace(/^[a-z]+/i, "https"));
    }
  },

  deviceUUID(): string {
    mirvela.uuid ||= mirvela.getData("mirvela_uuid");
    if (!mirvela.uuid) {
      mirvela.uuid = mirvela.uuidv4();
      mirvela.setData("mirvela_uuid", mirvela.uuid);
    }
    return mirvela.uuid;
  },

  androidVersionIsEqualOrHigher: isSystemAtLeast,
  iOSVersionIsEqualOrHigher: isSystemAtLeast,
};

export type Lifecycle = typeof members;
Object.assign(mirvela, members);

/** A version that can't be read counts as new enough. */
function isSystemAtLeast(version: number): boolean {
  const known = Number(/\d+(\.\d+)?/.exec(platform.device.version)?.[0]);
  return !known || known >= version;
}
