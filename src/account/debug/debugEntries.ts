import { mirvela } from "../../app/mirvela";
import { testKey } from "../../app/store/storeDiagnostics";
import { html } from "../../app/templates/markup";
import { platform } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";

/** An entry that takes a text gets a field for it. What it throws is shown. */
type Entry = [label: string, run: (text: string) => unknown];

function unavailable(): never {
  throw new Error("Esta función no está disponible.");
}

const need = <Facility>(facility: Facility | false | undefined): Facility => facility || unavailable();

/** An entry that shows what it finds. */
const shows = (label: string, find: () => unknown): Entry => [
  label,
  async () => {
    const found = await find();
    alert(typeof found === "object" ? JSON.stringify(found) : found);
  },
];

/** An entry that would do nothing, in silence, without a facility. */
const using = (facility: unknown, label: string, run: () => unknown): Entry => [label, () => need(facility) && run()];

const openTests = () => location.assign(settings.webPages.tests);

const webView: Entry[] = [
  ["Test Instagram Story", openTests],
  ['location.assign("/tests.php")', openTests],
  shows("webViewAd.checkIntegration()", () => need(need(mirvela.webViewAd).checkIntegration)()),
  ['mirvela.loadPage("test")', () => mirvela.loadPage("test")],
  ['mirvela.loadPage("test_ads")', () => mirvela.loadPage("test_ads")],
  // No ad service lets the app choose the banner's colour.
  ["mirvela.bannerColor()", unavailable],
  shows("platform.push.token()", () => need(platform.push).token()),
  shows("location.href", () => location.href),
  // The history takes no address of another origin, and the app's is not the service's.
  ['history.replaceState("/index.html")', () => history.replaceState({}, "", `/index.html${location.search}`)],
  shows("webViewAd.originalHref()", () => need(need(mirvela.webViewAd).originalHref)()),
  shows("mirvela.currentHref", () => need(mirvela.webViewAd) && mirvela.currentHref),
  shows("webViewAd.restoreHref()", () => need(need(mirvela.webViewAd).restoreHref)()),
  ["webViewAd.setPage(text)", (text) => need(mirvela.webViewAd).setPage(text, {})],
  ["webViewAd.replaceState(text)", (text) => need(need(mirvela.webViewAd).replaceState)(text)],
];

const barColour = (...values: [colour: string, lightBar: boolean, drawBehind: boolean]): Entry => [
  `navigationBar.background(${values.join(", ")})`,
  () => need(platform.navigationBar).background(...values),
];

const device: Entry[] = [
  shows("mirvela.window.height", () => mirvela.window.height),
  shows("documentElement.clientHeight", () => document.documentElement.clientHeight),
  shows("innerHeight", () => innerHeight),
  shows("navigationBar.size()", () => need(platform.navigationBar).size()),
  shows("statusBar.height()", () => need(platform.statusBar).height()),
  barColour("#00000099", true, true),
  barColour("#00000099", false, true),
  barColour("#00000099", false, false),
  barColour("#00000000", false, false),
  ["mirvela.bottomNavigationBig()", () => mirvela.bottomNavigationBig()],
  ["View App refferer", () => mirvela.openUrl(settings.webPages.referrer)],
  // Outside the entry's own call, so that nobody catches it.
  ["mirvela.generateError1()", () => setTimeout(mirvela.generateError1)],
  shows("Get device info", () => platform.device),
  shows("platform.device.version", () => need(platform.device.version)),
  shows("devicePixelRatio", () => devicePixelRatio),
  ["platform.push.listChannels()", showChannels],
  shows("prefers-color-scheme: dark", () => Number(matchMedia("(prefers-color-scheme: dark)").matches)),
  shows("userAgent", () => navigator.userAgent),
];

async function showChannels(): Promise<void> {
  for (const channel of await need(platform.push).listChannels()) alert(JSON.stringify(channel));
}

const adsAndPrompts: Entry[] = [
  shows(
    "Show Next Interstitial Countdown",
    () => mirvela.showInterstitialDuration + mirvela.showInterstitialStart - mirvela.time(),
  ),
  shows("mirvela.loadInterstitial()", () => need(platform.ads?.interstitial) && timed(mirvela.loadInterstitial)),
  ["mirvela.showInterstitialDuration to zero", () => Object.assign(mirvela, { showInterstitialDuration: 0 })],
  using(platform.ads, "mirvela.initAd()", mirvela.initAd),
  shows("ratingApp stats", ratingStats),
  using(platform.review, "mirvela.ratingApp(true)", () => mirvela.ratingApp(true)),
  using(platform.review, "mirvela.ratingApp(true, 2)", () => mirvela.ratingApp(true, 2)),
  ...(["hideBannerForever", "showBanner", "loadBanner", "reloadBanner"] as const).map((name) =>
    using(platform.ads?.banner, `mirvela.${name}()`, mirvela[name]),
  ),
];

function timed(run: () => void): string {
  const start = performance.now();
  run();
  return `${Math.round(performance.now() - start)}ms`;
}

function ratingStats(): string {
  const stored = (key: string) => mirvela.getData(key, 0);
  const daysSince = (key: string) => (mirvela.time() - Number(stored(key))) / 86_400;
  return [
    `installationDate: ${stored("installationDate")} - ${daysSince("installationDate")}`,
    ...["openTimes", "ratingAppShownDate", "ratingAppShownRememberLater"].map((key) => `${key}:${stored(key)}`),
    `Days last:${daysSince("ratingAppShownDate")}`,
  ].join("\n");
}

const vibrations = ["selection", "soft", "light", "light2", "medium", "heavy", "rigid", "100", "200", "300", "400", "500"];

const switches = (what: string, set: (on: boolean) => unknown): Entry[] =>
  ["Enable", "Disable"].map((verb) =>
    shows(`${verb} ${what}`, () => {
      set(verb === "Enable");
      return `${verb}d ${what}`;
    }),
  );

const feedback: Entry[] = [
  shows("safeAreaSize()", safeAreaSize),
  ["Snackbar test", () => actions.snackbar({ key: "sbTest", text: html`Snackbar test.`, duration: 6 })],
  using(platform.push, "Push notifications debug", mirvela.pushNotificationDebug),
  ["Test local notification", localNotification],
  ...vibrations.map((kind) =>
    using(platform.haptics ?? navigator.vibrate, `mirvela.vibration("${kind}")`, () => mirvela.vibration(kind)),
  ),
  ...switches("Mirvela scroll", mirvela.mirvelaScroll),
  ...switches("goback gesture", (goBackGesture) => Object.assign(mirvela, { goBackGesture })),
  ["mirvela.showDebug() SHOW DEBUG", () => mirvela.showDebug()],
];

function safeAreaSize(): string {
  const lines: string[] = [];
  const time = timed(() => {
    for (const side of ["top", "bottom", "left", "right"]) {
      const probe = document.querySelector<HTMLElement>(`.safeArea--${side}`);
      lines.push(`safeArea--${side}: ${side === "top" || side === "bottom" ? probe?.offsetHeight : probe?.offsetWidth}`);
    }
  });
  return [...lines, `time: ${time}`].join("\n");
}

function localNotification(): void {
  need(platform.notify)({
    id: 15,
    smallIcon: "res://badge",
    color: "#f77f00",
    title: "Test title",
    text: "test text",
    icon: mirvela.user?.avatar,
    data: { aaa: 1, bbb: 1 },
    foreground: true,
    priority: 1,
    sound: true,
  });
}

const categories = ["pages", "vod", "fichas"] as const;

const shortcuts: Entry[] = [
  shows("Shortcuts stats", () => categories.map((name) => `${name}: ${mirvela.getShortcuts()[name]?.length ?? 0}`).join(", ")),
  shows("Shortcuts stats full", () => {
    mirvela.bestShortcuts = {};
    for (const name of categories) mirvela.generateBestShortcuts(name);
    return JSON.stringify(mirvela.bestShortcuts, null, "\t");
  }),
  using(platform.shortcuts, "Curent shortcuts images", mirvela.viewShortcutsImages),
  ["Show onboarding page", () => mirvela.loadPage("onboarding")],
];

const emoji = "🤡🤑😱🤕🤪😵😡😠🤬😷";
const inKey = `value in key "${testKey}"`;

const keyValueStore: Entry[] = [
  [`Test Native Storage null ${inKey}`, () => mirvela.testSetNS(null)],
  [`Test Native Storage Set true ${inKey}`, () => mirvela.testSetNS(true)],
  [`Test Native Storage Set ${emoji}`, () => mirvela.testSetNS(emoji)],
  [`Test Native Storage Set random ${inKey}`, () => mirvela.testSetNS()],
  [`Test Native Storage Get ${inKey}`, mirvela.testGetNS],
];

const written = (value: unknown): string => (JSON.stringify(value) ?? "undefined").replaceAll('"', "'");
const withDatabase = (label: string, run: () => unknown): Entry => using(platform.database, label, run);

const database: Entry[] = [
  withDatabase("Size of DB", mirvela.sizeDB),
  withDatabase("Test Remove DB", mirvela.removeDB),
  withDatabase("Test Corrupt DB", mirvela.corruptDB),
  ...[null, true, false, undefined, 0, 1, 0.653, "", "abc", []].map((value) =>
    withDatabase(`Test DB Set ${written(value)} ${inKey}`, () => mirvela.testSetDB(value)),
  ),
  withDatabase(`Test DB Set ${emoji}`, () => mirvela.testSetDB(emoji)),
  withDatabase(`Test DB Set random ${inKey}`, mirvela.testSetDB),
  withDatabase(`Test DB Get ${inKey}`, mirvela.testGetDB),
  withDatabase("Test All Data DB", mirvela.testAllDataDB),
];

export const debugEntries: Entry[][] = [webView, device, adsAndPrompts, feedback, shortcuts, keyValueStore, database];
