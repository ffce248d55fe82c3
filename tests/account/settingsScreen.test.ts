/*
 * Works through the settings page and the tools of a debug user. Most tests open the settings for
 * a signed-in user, change something on a subpage or in a dialog, and read the result back from
 * the row summaries, the menu or the web view's alerts. The service is reset before each test;
 * refusals arranged there show whether the app keeps its own state right when an answer is bad,
 * late or meant for someone else.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { holdBack, openApp, openSignedIn, type PhoneOptions, run, shown, signIn } from "../support/phone.ts";
import { fail, refuse, requests, reset } from "../support/service.ts";

beforeEach(reset);

const tap = (page: Page, text: string) => page.locator(".mainPage").getByText(text, { exact: true }).tap();
/**
 * Gives back a function rather than a text, so that a poll reads the row anew on each try.
 */
const summary = (page: Page, row: string) => () => page.locator(`.settingsSubtitle--${row}`).textContent();

async function openSettings(options?: PhoneOptions): Promise<Page> {
  const page = await openSignedIn(options);
  await run(page, 'mirvela.loadPage("settings")');
  // The summary is there once the requests have been loaded, so a test that starts from here can
  // rely on the kept list.
  await expect.poll(summary(page, "friendRequests")).toBe("Tiene 2 solicitudes de amistad");
  return page;
}

/** Accepts the web view's alerts, and answers their texts as they come. */
function collectAlerts(page: Page): string[] {
  const alerts: string[] = [];
  page.on("dialog", (dialog) => {
    alerts.push(dialog.message());
    void dialog.accept();
  });
  return alerts;
}

test("summaries follow their settings, and friend requests are answered from the kept list", async () => {
  const page = await openSettings();
  // Six names and then three dots: five that end in a comma and a blank, and a last one before the
  // dots.
  await expect.poll(summary(page, "vod")).toMatch(/^([^,]+, ){5}[^,]+\.\.\.$/);
  await tap(page, "Configuración del modo noche");
  await tap(page, "Tema negro");
  await expect.poll(summary(page, "nightModeTheme")).toMatch(/, Tema negro$/);
  await run(page, "mirvela.goBack()");

  await tap(page, "Solicitudes de amistad");
  const accept = page.getByRole("group", { name: "Bruno Salas" }).getByText("Aceptar");
  await fail("answer_friend_request", 500, 1);
  await accept.tap();
  await page.getByText("Descartar").tap();
  await accept.tap();
  await expect.poll(summary(page, "friendRequests")).toBe("Tiene 1 solicitud de amistad");
  // Neither the failed answer nor the accepted one may load the list again; the summary is counted
  // from what the app holds.
  expect(await requests("friend_requests")).toHaveLength(1);
  // The service refuses this answer, yet the summary goes down to none. The difference shows when
  // the page is opened afresh below.
  await refuse("answer_friend_request", 6);
  await tap(page, "Rechazar");
  await expect.poll(summary(page, "friendRequests")).toBe("No tiene ninguna solicitud de amistad");

  // As a notification opens it: the service knows better than the kept list.
  await run(page, "mirvela.goBack()", 'mirvela.loadPage("settings_friend_requests")');
  await shown(page, "settings_friend_requests").getByText("Aitana Roig").waitFor();
  // The second request is the one made by opening the page anew.
  expect(await requests("friend_requests")).toHaveLength(2);
});

test("an avatar is refused, uploaded and removed, and a late one is not the next user's", async () => {
  const page = await openSettings({ platform: "android" });
  const inMenu = () => page.locator(".leftMenuUserAvatar").getAttribute("style");
  await tap(page, "Editar avatar");
  await refuse("avatar", 16, { times: 1 });
  await tap(page, "Subir avatar");
  await page.getByText("el tamaño máximo permitido de 1 MB.").waitFor();
  await tap(page, "Subir avatar");
  await expect.poll(inMenu).toContain("/upload/");
  expect(await page.locator(".settingsCurrentAvatar").getAttribute("style")).toContain("/upload/");
  await tap(page, "Eliminar avatar");
  await page.getByRole("dialog").getByRole("button", { name: "Eliminar" }).tap();
  await expect.poll(inMenu).toContain("/avatar/default");

  const release = await holdBack(page, "avatar");
  // The upload has to be on its way before the logout, otherwise there would be no late answer to
  // test.
  await Promise.all([page.waitForRequest("**/set/avatar/**"), tap(page, "Subir avatar")]);
  // The logout's request fails too, and the next user must still be able to sign in.
  await fail("logout", 500);
  await run(page, "mirvela.logout()");
  await signIn(page, "teo");
  await Promise.all([page.waitForResponse("**/set/avatar/**"), release()]);
  // The reload shows that the late picture was neither displayed nor kept for the second user.
  await page.reload();
  await expect.poll(inMenu).toContain("/avatar/12");
});

test("the error report carries the store's self-test, also when the database stops answering", async () => {
  const page = await openSettings({ platform: "android" });
  const report = page.getByRole("dialog");
  await tap(page, "Reportar error");
  // The \1 demands that the value read equals the one written before. The s flag lets the dots run
  // across line breaks.
  await expect.poll(() => report.textContent()).toMatch(/setData, VALUE: (\d+).*getData, VALUE: \1.*ECHO test OK.*SELF test OK/s);
  await report.getByText("Cancelar").tap();
  // Without this wait the next look for a dialog could find the one that is just closing.
  await report.waitFor({ state: "detached" });
  await page.evaluate(() => {
    // The simulated database lives in a worker.
    Worker.prototype.postMessage = () => {};
  });
  await tap(page, "Reportar error");
  await report.waitFor();
  // With a worker that gets no messages the self-test can't finish. The report has to open all the
  // same, just without its lines.
  expect(await report.textContent()).not.toContain("setData");
});

test("a debug user's tools say what the platform lacks, and keep his session to themselves", async () => {
  const browser = await openSignedIn({ user: "debug" });
  const lacking = collectAlerts(browser);
  await tap(browser, "Size of DB");
  await expect.poll(() => lacking).toEqual(["Esta función no está disponible."]);

  const phone = await openSignedIn({ user: "debug", platform: "android" });
  const alerts = collectAlerts(phone);
  await tap(phone, "Test All Data DB");
  await expect.poll(() => alerts[0]).toContain("Hugo Sáez");
  // The alert shows the stored data, and the session to look for is taken from the latest request
  // that carried one.
  expect(alerts[0]).not.toContain((await requests()).findLast(({ session }) => session)!.session);
  await tap(phone, 'mirvela.loadPage("test")');
  await phone.locator("html.dynamicColorTheme").waitFor({ state: "attached" });
});

test("a debug user moves the ad host's address and the history's, and brings the first one back", async () => {
  const page = await openApp();
  const start = `${page.url()}?platform=android&ads=1`;
  await page.goto(start);
  await signIn(page, "debug");
  const alerts = collectAlerts(page);
  // The host comes with the first page that is opened after the ads have started.
  await tap(page, 'mirvela.loadPage("test_ads")');
  await shown(page, "test_ads").locator(".simulatedAd").waitFor();
  await shown(page, "test_ads").getByLabel("Volver").tap();

  await page.getByLabel("webViewAd.replaceState(text)").fill("top.html");
  await tap(page, "webViewAd.replaceState(text)");
  // The ad host's address is added behind the start address as a fragment; the path and the query
  // stay.
  await expect.poll(() => page.url()).toBe(`${start}#top.html`);
  await tap(page, 'history.replaceState("/index.html")');
  // The new path takes the old query along: "?platform=android" becomes
  // "index.html?platform=android", and the fragment is gone.
  await expect.poll(() => page.url()).toBe(start.replace("?", "index.html?"));
  await tap(page, "webViewAd.restoreHref()");
  await expect.poll(() => alerts).toEqual([start]);
});
