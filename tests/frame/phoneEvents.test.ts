/*
 * Plays the part of the phone around the app: links, shortcuts, push messages, the back button,
 * ads and the splash screen. The simulated phone takes what it has for the app from the address,
 * which start builds, or from calls on window.simulatedPhone while the app runs. Results are read
 * from the stack of open pages and from the requests that the service has recorded. That record is
 * shared, so it is reset before every test.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { now } from "../support/calendar.ts";
import { errors, openApp, openExplore, openSignedIn, run, shown, signIn } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { requests, reset, setClock } from "../support/service.ts";

beforeEach(reset);

/** Starts the app anew on a simulated phone, which may have something for it. */
const start = (page: Page, phone: Record<string, string> = {}) =>
  page.goto(new URL(`?${new URLSearchParams({ platform: "android", ...phone })}`, page.url()).href);

const SITE = "https://www.mirvela.example";
/**
 * Gives the names of the open pages in document order, the lowest first, so the last name is the
 * page in front.
 */
const openPages = (page: Page) =>
  page.locator(".pages > .page").evaluateAll((pages) => pages.map(({ className }) => /pageName--(\w+)/.exec(className)?.[1]));

test("links, shortcuts and tapped messages start the app on their screens, which don't slide in", async () => {
  const page = await openSignedIn({ platform: "android" });
  // An init script runs in every new document before the app's own scripts, so not even the first
  // page's animation is missed.
  await page.addInitScript(() =>
    addEventListener("animationstart", ({ animationName }) => {
      // The mark sits on the root element and goes with the document, so each start begins without
      // it.
      if (animationName === "showPage") document.documentElement.dataset.slid = "";
    }),
  );
  await run(page, "fichasJs.addToFloatTab(1)");
  // The next start throws the document away, so the request must have reached the service first.
  await expect.poll(async () => (await requests("add_ficha_in_tab")).length).toBe(1);
  // Route and address travel in one value, divided by a comma.
  const link = (route: string, path: string) => ({ link: `${route},${SITE}/${path}` });
  // Without a pageId the property is undefined, and JSON.stringify leaves it out.
  const push = (notificationId: string, pageId?: string) => ({ push: JSON.stringify({ notificationId, pageId }) });
  // Each row holds what the phone starts the app with, the pages expected from the lowest to the
  // front, an endpoint and the parameters it must be asked with. In the first row the ending #1x3
  // opens episode 10103 above its ficha. The empty object in the last row accepts any parameters.
  const ways: [launch: Record<string, string>, pages: string[], endpoint: string, asked: object][] = [
    [link("ficha", "linea-nueve-f1#1x3"), ["ficha", "episode"], "episode", { episodeId: "10103" }],
    [link("list", "domingo-l1"), ["list"], "list", { listId: "1" }],
    [link("comment", "comment3"), ["comment"], "comment", { commentId: "3" }],
    [link("vod", "claqueta-s1"), ["vod"], "vod", { siteId: "1" }],
    [{ shortcut: 'mirvela.loadPage("vod", "vod--2", {"id":"2"})' }, ["home", "vod"], "vod", { siteId: "2" }],
    [push("c:2:1"), ["chat"], "chat", { type: "2", chatId: "1" }],
    [push("3"), ["open_notification", "private_message"], "private_message", { privateMessageId: "1" }],
    // A tab opens once it has come. The second one is gone.
    [push("ts:1:1"), ["home", "tabs_fichas"], "tabs_fichas", { tabId: "1" }],
    [push("ts:2:1"), ["home"], "user_tabs", {}],
  ];
  for (const [launch, pages, endpoint, asked] of ways) {
    // Looking at the page counts as touching it.
    const isAsked = page.waitForRequest((request) => request.url().includes(`/${endpoint}/`));
    // Every start loads a new document in the same browser, so the user stays signed in while the
    // page stack begins anew.
    await start(page, launch);
    await isAsked;
    await shown(page, pages.at(-1)!).waitFor();
    await expect.poll(() => openPages(page)).toEqual(pages);
    // The record grows over all rows, so only the last request to the endpoint belongs to this
    // one.
    await expect.poll(async () => (await requests(endpoint)).at(-1)?.parameters).toMatchObject(asked);
    expect(await page.locator("html[data-slid]").count()).toBe(0);
  }
});

test("where an app can't end itself, the way back from what has started it leads to its usual first page", async () => {
  // The second case has no account, so its usual first page is explore instead of home.
  const cases: [open: typeof openSignedIn, link: string, first: string][] = [
    [openSignedIn, "list,domingo-l1", "home"],
    [openExplore, "comment,comment3", "explore"],
  ];
  for (const [open, link, first] of cases) {
    const page = await open({ platform: "ios" });
    // Puts the site's address behind the comma, while the part before it remains the route and is
    // also the name of the page to expect.
    await start(page, { platform: "ios", link: link.replace(",", `,${SITE}/`) });
    const opened = shown(page, link.split(",")[0]!);
    await opened.getByLabel(/^(Volver|Cerrar)$/).tap();
    await shown(page, first).waitFor();
    await expect.poll(() => openPages(page)).toEqual([first]);
    // One more step back on the first page must change nothing, as the app can't end itself here.
    await page.evaluate(() => window.simulatedPhone.back());
    await expect.poll(() => openPages(page)).toEqual([first]);
  }
});

test("they reach the running app too, from the login on, and only in the forms that it has published", async () => {
  const page = await openApp({ platform: "android" });
  await shown(page, "login").waitFor();
  // Comes while the login is in front, and must not be kept for later: after the sign-in no list
  // has been asked for.
  await page.evaluate(() => window.simulatedPhone.link("list", "https://www.mirvela.example/domingo-l1"));
  await signIn(page);
  expect(await requests("list")).toEqual([]);

  await page.evaluate(() => window.simulatedPhone.link("user", "https://www.mirvela.example/user15"));
  await shown(page, "user").waitFor();
  await page.evaluate(() => {
    // Five events that must open nothing: two shortcuts, a link in another form, and two messages
    // that arrive without being tapped.
    const { link, push, shortcut } = window.simulatedPhone;
    shortcut("mirvela.logout()");
    shortcut('mirvela.loadPage("settings")');
    link("ficha", "https://www.mirvela.example/series/el-faro-f12");
    push({ notificationId: "tv:12", pageId: "12" });
    push({ silentNotification: 1, tabId: 3 });
  });
  // None of these opens anything, so the next page stands right above the last one.
  await page.evaluate(() => window.simulatedPhone.shortcut('mirvela.loadPage("lists")'));
  await shown(page, "lists").waitFor();
  // One step back from lists must show the user page. Had any of the five opened a page, that one
  // would be in between.
  await page.evaluate(() => window.simulatedPhone.back());
  await shown(page, "user").waitFor();

  // Tapping makes the difference to the messages above. The ficha comes from the pageId, 45, not
  // from the numbers in the notificationId.
  await page.evaluate(() => window.simulatedPhone.tapPush({ notificationId: "tv:12:3", pageId: "45" }));
  await shown(page, "ficha").waitFor();
  await expect.poll(async () => (await requests("ficha")).at(-1)?.parameters).toMatchObject({ fichaId: "45" });
});

test("a notification's target takes the place of the page that looked for it, even when that is the only one", async () => {
  const page = await openSignedIn({ platform: "android" });
  // The history is gone before the page's script has come.
  await run(page, 'mirvela.loadPage("open_notification", false, {"id": "tv:12", "pageId": "45"})', "mirvela.cleanHistory()");
  await shown(page, "ficha").waitFor();
  await page.locator(".pageName--open_notification").waitFor({ state: "detached" });
  await expect.poll(() => page.locator(".pages > .page").count()).toBe(1);
  // For a moment the only page is being replaced. This must not be taken for leaving the last
  // page, which would end the app.
  expect(await page.evaluate(() => window.simulatedPhone.called("app.exit"))).toEqual([]);
});

test("a notification that was left before it led on does so when the user comes back, with the older pages behind", async () => {
  const page = await openSignedIn({ platform: "android" });
  // Listens before the page is opened, since the script may answer at once.
  const script = page.waitForResponse(/openNotification/);
  await run(page, 'mirvela.loadPage("open_notification", false, {"id": "tv:12", "pageId": "45"})', 'mirvela.loadPage("lists")');
  await (await script).finished();
  // The script has fully arrived, and this leaves it time to run while lists is already in front.
  await atRest(page, { after: 100 });
  const back = () => page.evaluate(() => window.simulatedPhone.back());
  await back();
  await shown(page, "ficha").waitFor();
  await run(page, 'mirvela.loadPage("lists")');
  // Behind lists come the ficha and then home. The page that looked for the target has been
  // replaced, so no step back stops at it.
  for (const behind of ["ficha", "home"]) {
    await back();
    await shown(page, behind).waitFor();
  }
});

test("the service always knows where to reach the signed-in user", async () => {
  const page = await openSignedIn({ platform: "ios" });
  const sent = async (name: string) => (await requests(name)).length;
  await page.waitForFunction(() => window.simulatedPhone.called("push.requestPermission").length === 1);
  await expect.poll(() => sent("fcm_token")).toBe(1);
  await page.evaluate(() => window.simulatedPhone.newToken("simulated-push-token"));
  await page.evaluate(() => window.simulatedPhone.newToken("another"));
  // The phone reports two tokens, but only one more request is expected.
  await expect.poll(() => sent("fcm_token")).toBe(2);
  // Signing out also withdraws the token, so that messages for this user stop reaching the phone.
  await run(page, "mirvela.logout()");
  await expect.poll(() => sent("delete_fcm_token")).toBe(1);
});

// The service's answer comes in two shapes, an object with both settings at "0" and null, and the
// links must be held back in both.
test.each([{ active: "0", forceDisableLocal: "0" }, null])("%j opens no links to paid films on iOS", async (result) => {
  const answer = (page: Page) => page.route("**/apple_vod/**", (route) => route.fulfill({ json: { result } }));
  // The route has to be in place before the app loads, as prepare runs ahead of it.
  const page = await openSignedIn({ platform: "ios", prepare: answer });
  await run(page, "fichasJs.loadFicha(1)");
  const offers = shown(page, "ficha").locator(".fichaInfoItem--availableIn");
  // Waits for the element to exist, even if it is out of sight.
  await offers.waitFor({ state: "attached" });
  expect(await offers.locator("a[href]").count()).toBe(1);
});

test("somebody who has used the app for a while is asked for a rating, and not again at once", async () => {
  const page = await openSignedIn();
  // The app writes this entry itself at the start. Waiting for it keeps the app from overwriting
  // the values set below.
  await page.waitForFunction(() => localStorage.getItem("ns:openTimes"));
  await page.evaluate(() => {
    // Stored in seconds, not milliseconds: 15 days are 15 * 86400 = 1296000 seconds before now.
    localStorage.setItem("ns:installationDate", String(Math.round(Date.now() / 1000) - 15 * 86400));
    localStorage.setItem("ns:openTimes", "8");
  });
  await page.reload();
  await page.getByText("Recordar más tarde").tap();
  await page.reload();
  await shown(page, "home").waitFor();
  // A dialog may come some time after the page, so its absence counts only after a pause.
  await atRest(page, { after: 500 });
  expect(await page.locator(".dialog").count()).toBe(0);
});

test("in January the past year's summary is offered once, and stays in the menu", async () => {
  const time = new Date("2027-01-05T12:00:00");
  // Service and browser each have a clock, and both must stand in the same January.
  await setClock(time);
  const page = await openSignedIn();
  await page.clock.setFixedTime(time);
  await page.reload();
  await page.getByText("¡Tu Resumen del 2026 ya está disponible!").waitFor();
  await page.getByText("Cerrar", { exact: true }).tap();
  await page.locator(".dialog").waitFor({ state: "detached" });
  // The second start must not offer the summary again; closing the dialog once is enough.
  await page.reload();
  // The entry is in the left menu, which is still closed, so it can only be expected in the
  // document, not on the screen.
  await page.getByText("Resumen 2026", { exact: true }).waitFor({ state: "attached" });
  expect(await page.locator(".dialog").count()).toBe(0);
  await run(page, "mirvela.leftMenu()");
  await page.getByText("Resumen 2026", { exact: true }).tap();
  await shown(page, "user_stats").waitFor();
  await expect.poll(async () => (await requests("user_stats")).at(-1)?.parameters).toMatchObject({ userId: "7", year: "2026" });
});

/**
 * Chooses a kind of ad by its label and starts the app again with ads switched on. The check on
 * aria-checked makes sure that the choice has been taken before the document is left.
 */
async function chooseAds(page: Page, name: string): Promise<void> {
  await run(page, 'mirvela.loadPage("settings_ads")');
  await shown(page, "settings_ads").getByText(name).tap();
  await expect.poll(() => page.getByRole("radio", { name }).getAttribute("aria-checked")).toBe("true");
  await start(page, { ads: "1" });
  await shown(page, "home").waitFor();
}

test("a start that fails takes the splash screen away to show why", async () => {
  const alerts: string[] = [];
  const page = await openApp({
    async prepare(page) {
      // An open alert blocks the page, so it is dismissed first and its text noted afterwards.
      page.on("dialog", (alert) => alert.dismiss().then(() => alerts.push(alert.message())));
      // Makes a function of the test callable in the page, where the splash screen's hide is set
      // to it. Both must exist before the app's first script.
      await page.exposeFunction("hideSplash", () => alerts.push("uncovered"));
      await page.addInitScript("window.Capacitor = { Plugins: { SplashScreen: { hide: hideSplash } } }");
      // A lone brace can't be parsed, so the app's first script fails before any of it runs.
      await page.route("**/assets/index-*.js", (route) => route.fulfill({ contentType: "text/javascript", body: "}" }));
    },
  });
  await page.locator(".loadinApp").waitFor();
  // The order matters: an alert that came before the splash screen was gone would be hidden behind
  // it.
  await expect.poll(() => alerts).toEqual(["uncovered", expect.stringContaining("SyntaxError")]);
  // splice empties the shared list of errors, so the one provoked here isn't held against the test
  // later.
  expect(errors.splice(0)).toHaveLength(1);
});

test("the layout leaves room for the banner that the user has chosen, where a page shows one", async () => {
  const page = await openSignedIn({ platform: "android" });
  await chooseAds(page, "Banner inferior");
  // Measures the gap between the lower edge of the navigation bar and that of the window.
  const barBottom = () => page.locator(".bottomNavigation").evaluate((bar) => innerHeight - bar.getBoundingClientRect().bottom);
  // 75 in all: 51 for the banner, and 24 that remain below when there is none.
  await expect.poll(barBottom).toBe(24 + 51);
  // The register page shows no banner, and going back must bring both the banner and its room
  // again.
  await run(page, 'mirvela.loadPage("register")');
  await page.locator(".simulatedAd--banner").waitFor({ state: "detached" });
  await page.evaluate(() => window.simulatedPhone.back());
  await page.locator(".simulatedAd--banner").waitFor();
  await expect.poll(barBottom).toBe(24 + 51);

  // The service finds no next ad for it.
  await page.locator(".simulatedAd--banner").dispatchEvent("error");
  await run(page, 'mirvela.loadPage("calendar")');
  await shown(page, "calendar").waitFor();
  await atRest(page, { after: 200 });
  // After the failed ad the bar sinks to 24, and opening another page doesn't reserve the room
  // anew.
  expect(await barBottom()).toBe(24);
});

test("an interstitial comes between two pages, and not again at once", async () => {
  const page = await openSignedIn({ platform: "android" });
  // Installed before chooseAds loads the app again, so that the new document already runs on this
  // clock.
  await page.clock.install({ time: now() });
  await chooseAds(page, "Intersticiales");
  const interstitial = page.locator(".simulatedAd--interstitial");
  // The ad is prepared right after the start, before any page change could show it.
  await expect.poll(() => page.evaluate(() => window.simulatedPhone.called("ads.interstitial").length)).toBe(1);
  await run(page, 'mirvela.loadPage("calendar")');
  expect(await interstitial.count()).toBe(0);
  // Moves the clock 125 seconds on, after which the next page change shows the ad that the one
  // before was too early for.
  await page.clock.fastForward(125_000);
  await run(page, 'mirvela.loadPage("lists")');
  await interstitial.tap();
  // The tap has closed the ad, and the clock wasn't moved forward again, so this change must go
  // without one.
  await run(page, 'mirvela.loadPage("tops")');
  await shown(page, "tops").waitFor();
  expect(await interstitial.count()).toBe(0);
});
