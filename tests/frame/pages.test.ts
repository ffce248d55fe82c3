/*
 * Checks how pages are stacked, left and refilled, and how the app copes with scripts that come
 * late, fail or have been replaced. Most tests begin on the home page as a signed-in user, open
 * pages through run, and go back through the browser's history or mirvela.goBack. Script trouble
 * is made with Playwright routes, of which the one added last is asked first, so their order
 * matters. Promises that wait for a request or a response are created before the step that causes
 * it, since they don't see earlier ones.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openApp, openSignedIn, run, shown, signIn } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { refuse } from "../support/service.ts";

/** The login leaves the document a moment after it has been left. */
async function openHome(): Promise<Page> {
  const page = await openSignedIn();
  await expect.poll(() => page.locator(".pages > .page").count()).toBe(1);
  return page;
}

const onScreen = (page: Page, name: string) => shown(page, name).waitFor();

/** Every page's index, and whether it holds anything. */
const pages = (page: Page) =>
  page
    .locator(".pages > .page")
    .evaluateAll((all) =>
      all.map((element) => [Number((element as HTMLElement).dataset.pageIndex), element.childElementCount > 0]),
    );

test("thirteen pages deep, the way back leads through every one of them", async () => {
  const page = await openHome();
  const ids = Array.from({ length: 13 }, (_, i) => i + 1);
  // Each ficha gets a key of its own, so all thirteen open as separate pages above home.
  await run(page, ...ids.map((id) => `mirvela.loadPage("ficha", "ficha--${id}", {"id": ${id}})`));
  const opened = await pages(page);
  // Home and thirteen fichas make 14 pages. The three lowest, home among them, have been emptied
  // and the upper eleven keep their content.
  expect(opened.map(([, filled]) => filled)).toEqual([false, false, false, ...Array(11).fill(true)]);

  // Goes down from the page below the top one. Each page must come to the front with content, so
  // the three emptied ones have to be filled again on the way.
  for (const [index] of opened.slice(0, -1).reverse()) {
    await page.evaluate(() => history.back());
    await page.locator(`.mainPage.page--${index} > .content > *`).first().waitFor();
  }
  // The pages that were left are gone from the document, and the first one is filled.
  await expect.poll(() => pages(page)).toEqual([[opened[0]![0], true]]);
});

test("the system's back gesture closes what lies over a page before it leaves it, and never leaves the app by that", async () => {
  const page = await openHome();
  const dialog = page.getByRole("dialog");
  const openDialog = async () => {
    await run(page, 'actions.dialog({"header": "Un aviso", "text": "Texto"})');
    await dialog.waitFor();
  };
  await run(page, 'mirvela.loadPage("explore")');
  await openDialog();
  // This step back is used up by the dialog, so explore must still be in front. The next one leads
  // home.
  await page.evaluate(() => history.back());
  await dialog.waitFor({ state: "detached" });
  await onScreen(page, "explore");
  await page.evaluate(() => history.back());
  await onScreen(page, "home");
  // Now the dialog lies over the only page, where a step back that wasn't caught would leave the
  // app.
  await openDialog();
  await page.evaluate(() => history.back());
  await dialog.waitFor({ state: "detached" });
  await onScreen(page, "home");
});

test("a trailer stops when another page comes to the front", async () => {
  const page = await openHome();
  // An empty answer keeps the test independent of the network; only the presence of the player
  // counts.
  await page.route("https://www.youtube.com/**", (route) => route.fulfill({ body: "" }));
  await run(page, 'mirvela.loadPage("trailers")');
  await shown(page, "trailers").locator(".trailerPage").first().waitFor();
  // Puts the least markup in place of the real list that openTrailer needs for trailer 1: a box
  // with that number and a frame holder in it.
  await shown(page, "trailers").evaluate((element) => {
    element.innerHTML = '<div class="trailer--1"><div class="trailerIframe"><div></div></div></div>';
  });
  await run(page, 'mirvela.openTrailer(1, "youtube", "film", "")');
  const player = page.getByTitle("Tráiler");
  expect(await player.count()).toBe(1);
  // The first entry of the history is home, so the trailers page goes behind it without being
  // closed.
  await run(page, "mirvela.movePageIndexToFront(mirvela.history[0].index)");
  expect(await player.count()).toBe(0);
});

/** Holds a script back; returns what lets it through, though not before the first request for it was lost. */
async function holdScript(page: Page, name: RegExp): Promise<() => void> {
  // Only a placeholder for the type checker: the Promise runs its function at once, so the real
  // resolver is in place before the return.
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  // This older route loses one request and then expires. It is reached only through the fallback
  // of the route below, thus after the release.
  await page.route(name, (route) => route.abort(), { times: 1 });
  await page.route(name, async (route) => {
    await held;
    // fallback hands the request to the older route; continue would send it straight to the
    // network and nothing would be lost.
    await route.fallback();
  });
  return release;
}

test("the first screen works while the rest of the app is still on its way", async () => {
  const page = await openApp();
  const release = await holdScript(page, /screens-.*\.js/);
  // The app has loaded once before the script is held back, so only this second start has to do
  // without it.
  await page.reload();
  await page.getByText("Continuar sin una cuenta").tap();
  await page.locator(".linearLoading.active").waitFor();
  release();
  await shown(page, "explore").locator(".titleList > *").first().waitFor();
  await expect.poll(() => page.locator(".bottomNavigationButton").count()).toBe(5);
});

test("a start without the second script starts anew only when that is back", async () => {
  const page = await openHome();
  // Some servers answer with a page in the place of a missing file.
  await page.route(/screens-.*\.js/, (route) => route.fulfill({ contentType: "text/html", body: "" }));
  // Counting begins after openHome, so the reload below is the first start.
  let starts = 0;
  page.on("request", (request) => {
    if (request.isNavigationRequest()) starts++;
  });
  await page.reload();
  await page.getByText("Hay problemas de conexión con el servidor").waitFor();
  // The app keeps asking for the script. While the answer is still a page, it must not start anew,
  // or the user would see one restart after another.
  await page.waitForResponse(/screens-.*\.js/);
  expect(starts).toBe(1);
  // With the route gone the next request gets the real script, and the app then loads itself a
  // second time.
  await page.unroute(/screens-.*\.js/);
  await onScreen(page, "home");
  expect(starts).toBe(2);
});

test("a screen opens although the browser has missed a part of its script, if need be after a new start", async () => {
  const page = await openApp({ prepare: (page) => page.route(/\/thread-.*\.js/, (route) => route.abort(), { times: 1 }) });
  // Has to listen before the sign-in, after which the script is fetched ahead and its first
  // request fails.
  const lost = page.waitForEvent("requestfailed", (request) => /thread-/.test(request.url()));
  await signIn(page);
  await lost;
  const tab = shown(page, "person").getByRole("tab").first();
  const restart = page.waitForRequest((request) => request.isNavigationRequest());
  await run(page, "actions.loadPerson(1)");
  // Older browsers remember what they have missed until the page is loaded anew, newer ones ask for it again.
  const isAnew = await Promise.race([restart.then(() => true), tab.waitFor().then(() => false)]);
  // A new start ends on home and forgets the person that was asked for, so the page is opened once
  // more.
  if (isAnew) {
    await onScreen(page, "home");
    await run(page, "actions.loadPerson(1)");
  }
  await tab.waitFor();
});

test("a screen whose own script is late is filled when the user comes back to it, and its menu stays away from others", async () => {
  const page = await openHome();
  const release = await holdScript(page, /lists-.*\.js/);
  await run(page, 'mirvela.loadPage("lists")');
  await shown(page, "lists").getByLabel("Cargando").waitFor();
  // The menu is asked for while its script is held back, and another page comes to the front
  // before it can open.
  await run(page, "listsMenu()", 'mirvela.loadPage("settings_ads")');
  const answer = page.waitForResponse(/lists-.*\.js/);
  release();
  await answer;
  // Gives the late script time to run, as a menu opened by mistake wouldn't be there at once.
  await atRest(page, { after: 200 });
  expect(await page.locator(".dropdownMenu").count()).toBe(0);
  // Lists stayed without content while it was behind; coming back to it is what fills it.
  await run(page, "mirvela.goBack()");
  await shown(page, "lists").getByLabel("Mis listas").waitFor();
});

test("an open app whose scripts a new version has replaced starts anew, but not while a text is half written", async () => {
  const page = await openHome();
  await page.route(/lists-.*\.js/, (route) => route.fulfill({ status: 404 }));
  await run(page, 'mirvela.loadPage("private_messages", false, { "user": { "id": 15, "name": "Nerea", "avatar": "" } })');
  // The unsent text is what must keep the app from starting anew.
  await page.getByLabel("Mensaje").fill("Hola");
  await run(page, 'mirvela.loadPage("lists")');
  // The server may have lost the script alone, or the network may want a login first: then a new start wouldn't help.
  await page.getByText("No hay conexion a Internet.").waitFor();
  // The app's own address now gives a foreign page, as a network with a login would. That is no
  // sign of a new version, so the message about the connection must come again.
  await page.route(page.url(), (route) => route.fulfill({ contentType: "text/html", body: "<h1>WiFi</h1>" }));
  // Without closing the first message, the next wait would find that one instead of a new one.
  await run(page, "actions.closeSnackbar()");
  await page.locator(".snackbar").waitFor({ state: "detached" });
  await page.getByText("No hay conexion a Internet.").waitFor();
  // This route comes before the foreign page. It fetches the real document and renames its index
  // script, which makes the app see another version.
  await page.route(page.url(), async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace(/index-\w+/g, "index-new") });
  });
  // With text still in the field the app only tells the user to update; the start is put off.
  await page.getByText("por favor actualice a la ultima versión").waitFor();
  await run(page, "mirvela.goBack()");
  expect(await page.getByLabel("Mensaje").inputValue()).toBe("Hola");

  // Empties the message, so that from here on only the comment can hold the start back.
  await page.getByLabel("Mensaje").fill("");
  const comment = shown(page, "list").getByLabel("Escribe un comentario");
  await run(page, "actions.closeSnackbar()", "actions.loadList(1)");
  await comment.fill("Rechazado");
  // The service refuses the comment once, so its text stays unsent in the field and must count as
  // half written, even with its page left.
  await refuse("comment", 40, { times: 1 });
  await shown(page, "list").getByRole("button", { name: "Enviar" }).first().tap();
  await page.getByText("borre los enlaces").waitFor();
  await run(page, "actions.closeSnackbar()", "mirvela.goBack()", 'mirvela.loadPage("lists")');
  await page.getByText("por favor actualice a la ultima versión").waitFor();
  await run(page, "mirvela.goBack()", "actions.loadList(1)");
  await comment.fill("");
  // The field is emptied and left, after which no unsent text stands in the way and opening lists
  // may start the app anew.
  await comment.blur();
  await run(page, "mirvela.goBack()");
  const restart = page.waitForRequest((request) => request.isNavigationRequest());
  await run(page, 'mirvela.loadPage("lists")');
  await restart;
});

/** The names of the app's scripts that the browser has fetched. */
const fetchedScripts = (page: Page): Promise<string[]> =>
  page.evaluate(() => performance.getEntriesByType("resource").flatMap(({ name }) => /\/(\w+)[^/]*\.js$/.exec(name)?.[1] ?? []));

test("only the screens one tap away are fetched ahead, past the login; an action waits for any other", async () => {
  const page = await openApp();
  await page.getByLabel("Nombre de usuario").tap();
  // The buttons show that the rest of the app has come, so a fetch of explore at this stage would
  // already be visible below.
  await page.locator(".bottomNavigationButton").first().waitFor({ state: "attached" });
  expect(await fetchedScripts(page)).not.toContain("explore");

  await signIn(page);
  // Fetching ahead may begin well after the sign-in, hence the longer limit.
  await expect.poll(() => fetchedScripts(page), { timeout: 15_000 }).toContain("explore");
  expect(await fetchedScripts(page)).not.toContain("bottomNavigationSettings");

  // All three calls are sent together, without a wait for the scripts they need. Each must still
  // take effect: the chosen radio and the missing buttons prove it.
  await run(page, 'bottomNavigationHide();mirvela.setAdType(1);mirvela.loadPage("settings_ads")');
  await shown(page, "settings_ads").locator(".setAdType--1 .radio.active").waitFor();
  expect(await page.locator(".bottomNavigationButton").count()).toBe(0);
});
