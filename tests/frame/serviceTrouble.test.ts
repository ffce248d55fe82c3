/*
 * Sets up failing or odd answers from the service, mostly with Playwright routes, and checks what
 * the app then tells the user and whether it can still be used. A route has to be in place before
 * the tap or script that causes the request. Routes limited to one use let the following attempt
 * through to the service, which is how recovery is tested. The login tests share one helper that
 * submits the form and waits for its loading bar, while the others start from a signed-in or
 * freshly opened app.
 */
import type { Page, Route } from "playwright-core";
import { expect, test } from "vitest";
import { dialog, front, openApp, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { refuse, reset } from "../support/service.ts";

type Answer = (route: Route) => Promise<void>;

/**
 * The block lasts 30 seconds and outlives the answer itself: the first test relies on it to see
 * that the next login sends nothing.
 */
const tooManyRequests: Answer = (route) =>
  route.fulfill({ status: 400, json: { error: { code: 7 }, requests: { blockExpiresIn: 30 } } });

/**
 * Pairs an answer with the text expected for it. The code 77 must end in the same message as a
 * bare 500, while 522 has its own. The entry for too many requests has to stay last, because
 * logins after it are held back in the app and a later answer would never be used.
 */
const troubles: [answer: Answer, message: string][] = [
  [(route) => route.abort(), "No hay conexion a Internet."],
  [(route) => route.fulfill({ status: 500, body: "" }), "Ha ocurrido un error desconocido."],
  [(route) => route.fulfill({ status: 522, body: "" }), "Hay problemas de conexión con el servidor"],
  [(route) => route.fulfill({ status: 400, json: { error: { code: 77 } } }), "Ha ocurrido un error desconocido."],
  [tooManyRequests, "Está realizado demasiadas solicitudes."],
];

/**
 * Leaves out a snackbar that is already hiding, so a text is looked for only in the one still on
 * show.
 */
const snackbar = (page: Page) => page.locator(".snackbars .snackbar:not(.hide)");

async function logIn(page: Page, answer?: Answer): Promise<void> {
  // Used up by a single request, so a later login without an answer goes to the service.
  if (answer) await page.route("**/api/json/get/login/**", answer, { times: 1 });
  await page.getByRole("button", { name: "Iniciar sesión" }).tap();
  // A bar that is missing or inactive counts as done, so this also returns when the app sends
  // nothing at all.
  await page.waitForFunction(() => !document.querySelector(".mainPage .linearLoading.active"));
}

async function openLogin(): Promise<Page> {
  const page = await openApp();
  await page.locator("input[name=username]").fill("demo");
  await page.locator("input[name=password]").fill("demo");
  return page;
}

test("each trouble with the service is told, and the form can be sent again", async () => {
  const page = await openLogin();
  for (const [answer, message] of troubles) {
    await logIn(page, answer);
    await snackbar(page).getByText(message).waitFor();
    await snackbar(page).getByText("Descartar").tap();
    // Waits without the filter on hiding ones, until the element is really gone. Otherwise a
    // message on its way out could still be around when the next trouble is told.
    await page.locator(".snackbars .snackbar").waitFor({ state: "detached" });
  }
  // Listening starts only now, so the list holds nothing from the rounds above, which did send
  // requests.
  const sent: string[] = [];
  page.on("request", (request) => sent.push(request.url()));
  await logIn(page);
  // The countdown starts at 30 and goes on while the test runs: read after three seconds it says
  // 27. Anything from 20 to 32 is accepted.
  await snackbar(page)
    .getByText(/Inténtelo de nuevo en (32|31|30|2\d) segundos/)
    .waitFor();
  expect(sent.filter((address) => address.includes("/api/json/"))).toEqual([]);
});

test("an answer that is none leaves the form as it was", async () => {
  const page = await openLogin();
  // The status is fine but the JSON breaks off, so the failure comes from reading the body and not
  // from the status.
  await logIn(page, (route) => route.fulfill({ status: 200, body: '{"result": [' }));
  // The fields are not filled again, so this login succeeds only if the form has kept its name and
  // password.
  await logIn(page);
  await page.locator(".mainPage .login").waitFor({ state: "detached" });
});

test("a login answer without a session signs nobody in", async () => {
  const page = await openLogin();
  await logIn(page, (route) => route.fulfill({ json: { result: { id: 1, name: "demo" } } }));
  await snackbar(page).getByText("Ha ocurrido un error desconocido.").waitFor();
  // The message alone would not show that nothing was stored. After a new start the login must
  // still be what opens.
  await page.reload();
  await shown(page, "login").waitFor();
});

test("a list without a result can be asked for again, and sloppy titles are drawn", async () => {
  const page = await openSignedIn();
  const explore = "**/api/json/get/explore/**";
  // Only the first request gets the empty result; the tap on 'Recargar' further down is met by the
  // second route.
  await page.route(explore, (route) => route.fulfill({ json: { result: null } }), { times: 1 });
  await run(page, 'mirvela.loadPage("explore")');
  await snackbar(page).getByText("Ha ocurrido un error desconocido.").waitFor();
  await page.route(
    explore,
    async (route) => {
      // Fetches the service's real answer and changes just a few fields, so the rest of the list
      // stays as the app expects it.
      const json = await (await route.fetch()).json();
      Object.assign(json.result.fichas[0], { availableIn: null, season: null });
      Object.assign(json.result.fichas[1], { availableIn: [{ id: 1, name: "Sitio", image: "" }], user: null });
      // The error code "0" is a string, which is truthy in JavaScript, yet the list must still be
      // drawn and not be taken for a failure.
      await route.fulfill({ json: { ...json, error: { code: "0" }, result: { ...json.result, shortcutsFilters: null } } });
    },
    { times: 1 },
  );
  await shown(page, "explore").getByRole("button", { name: "Recargar" }).tap();
  // Counting from zero, this is the fortieth title, so drawing did not stop at the two changed
  // ones. Being attached is enough, as it need not be on the screen.
  await shown(page, "explore").locator(".fichas").nth(39).waitFor({ state: "attached" });
});

test("an app that is too old for the service is told so at its start", async () => {
  const page = await openSignedIn();
  // Set after signing in, so it is the start after the reload that meets the refusal.
  await refuse("multi_requests", 4);
  await page.reload();
  await dialog(page).getByText("No se ha podido acceder a la API").waitFor();
  await dialog(page).getByText("Cerrar").tap();
  await shown(page, "home").getByRole("button", { name: "Recargar" }).waitFor();
  await reset();
});

test("a refused session leads to the login, whatever lies over the page", async () => {
  const page = await openSignedIn();
  await run(page, "mirvela.rightMenu(true)", 'actions.actionSheet({"title": "Órbita baja"})');
  // Refuses one request only, and so leaves alone whatever the app asks for on its way to the
  // login.
  await page.route("**/api/json/**", (route) => route.fulfill({ status: 400, json: { error: { code: 3 } } }), { times: 1 });
  await run(page, 'mirvela.getApiSources(["genres"], false, true)');
  // Playwright taps only what would really receive the touch, so this fails if the menu or the
  // action sheet still covers the field.
  await shown(page, "login").getByLabel("Nombre de usuario").tap();
});

test("only the newest word on the connection is told", async () => {
  const page = await openApp();
  await page.locator(".bottomNavigationButton").first().waitFor({ state: "attached" });
  // The connection changes three times without a pause. The last state is offline, so just that
  // message may remain.
  for (const offline of [true, false, true]) await page.context().setOffline(offline);
  await snackbar(page).getByText("No hay conexion a Internet.").waitFor();
  await snackbar(page).getByText("Descartar").tap();
  // Nothing may be left after the one dismissal, neither an older message nor a repeated one.
  await page.locator(".snackbars .snackbar").waitFor({ state: "detached" });
});

test("each 'Recargar' without a connection is answered", async () => {
  const page = await openSignedIn();
  // Without a limit on its uses this route fails the requests of each retry as well.
  await page.route("**/api/json/**", (route) => route.abort());
  await run(page, 'mirvela.loadPage("explore")');
  for (let taps = 0; taps < 3; taps++) {
    // Stands before the tap, so the second and third rounds also check that the message is there
    // after the previous retry.
    await snackbar(page).getByText("No hay conexion a Internet.").waitFor();
    await shown(page, "explore").getByRole("button", { name: "Recargar" }).tap();
    await atRest(page, { after: 400 });
  }
});

test("'Recargar' after a lost connection undoes no choice and no search", async () => {
  const page = await openSignedIn();
  // What is fetched ahead would be lost with the connection.
  await page.waitForFunction(() => performance.getEntriesByType("resource").some(({ name }) => /\/activity-.*js/.test(name)));
  await atRest(page, { after: 500 });
  // Each row gives the script that opens a screen, what to click, what must then be seen and, for
  // the searches, the text typed first. The texts found by the third entry are compared before and
  // after the reload.
  const screens: [open: string, choose: string, chosen: string, typed?: string][] = [
    ['mirvela.loadPage("settings_vod")', ".settingsVod button", ".settingsVod.active"],
    ['mirvela.loadPage("settings_channels")', ".settingsChannel button", ".settingsChannel.active"],
    ["actions.loadPerson(1)", "[role=tab] >> nth=1", "[role=tab].active"],
    ['mirvela.loadPage("search")', "[role=tab] >> nth=1", ".userList", "aitana"],
    ['mirvela.loadPage("search_user", "search_user", {"onclick": "actions.loadUser"})', "input", ".userList", "aitana"],
  ];
  for (const [open, choose, chosen, typed] of screens) {
    await run(page, open);
    if (typed) await front(page).locator(".headerTitle input").fill(typed);
    // Sends the event straight to the element, without Playwright's checks that it is visible and
    // uncovered.
    await front(page).locator(choose).first().dispatchEvent("click");
    const seen = front(page).locator(chosen);
    await seen.first().waitFor();
    const before = await seen.allInnerTexts();
    // Going offline and back at once brings up the snackbar, whose 'Recargar' is tapped when the
    // connection is there again.
    for (const offline of [true, false]) await page.context().setOffline(offline);
    await snackbar(page).getByText("Recargar").tap();
    // Without this pause the elements from before the reload could still be found and compared
    // with themselves.
    await atRest(page, { after: 500 });
    await seen.first().waitFor();
    // The opening script stands on both sides only so that a failure names the screen.
    expect([open, await seen.allInnerTexts()]).toEqual([open, before]);
  }
});

test("posters that are lost on the way come later", async () => {
  const page = await openSignedIn();
  await page.route("**/c/200/**", (route) => route.abort());
  await run(page, 'mirvela.loadPage("explore")');
  const poster = shown(page, "explore").locator(".fichas .img > img").first();
  // The class is compared as a whole, so the mark for a lost poster must be the only one on the
  // image.
  await expect.poll(() => poster.getAttribute("class")).toBe("isLost");
  // Nothing is tapped or reloaded after this; the app has to ask for the poster again by itself.
  await page.unroute("**/c/200/**");
  // An image has a natural width of 0 until it has been loaded, so a positive one proves that the
  // poster arrived.
  await expect.poll(() => poster.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
});

test("fonts that are lost on the way are no error of the app's", async () => {
  const page = await openApp();
  await page.route(/\.woff2/, (route) => route.abort());
  // The wait begins before the reload, or a font that fails early would be missed. It is awaited
  // only afterwards.
  const lost = page.waitForEvent("requestfailed", (request) => /filled/.test(request.url()));
  await page.reload();
  await lost;
  await page.getByText("Continuar sin una cuenta").tap();
  await shown(page, "explore").waitFor();
});
