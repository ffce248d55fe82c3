/*
 * These tests cover rankings, trailers, streaming sites and the choice of sites and channels. Most
 * follow one path: open a page, change something, then compare what is on screen with the last
 * request that the service received. Where a wrong extra request would go unnoticed, the requests
 * are counted as well. One table-driven test takes four pages through the same sequence, because
 * all of them lay early choices over filters kept by the service.
 */
import { beforeEach, expect, test } from "vitest";
import { againstTheClock, drag, tapTwice } from "../support/finger.ts";
import { openPage, openPanel, tapBeside } from "../support/panel.ts";
import { holdAnswer, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { fail, lastAsked, requests, reset } from "../support/service.ts";

beforeEach(reset);

test("somebody goes from a genre and a decade to a ranking, whose filters go back to them", async () => {
  const page = await openSignedIn();
  // The name holds a tag, both kinds of quote and an ampersand, so it comes through the button and
  // the title unchanged only if each place that writes it out escapes it.
  const name = `Drama <b>"&'`;
  let isDown = true;
  await page.route("**/multi_requests/**", async (route) => {
    // The flag is read for each request, so changing it below lets the very next one through.
    if (isDown) return route.fulfill({ status: 500 });
    const response = await route.fetch();
    // JSON.stringify escapes the double quote in the name, without which the altered body would no
    // longer be valid JSON. Only the first match is replaced.
    await route.fulfill({ response, body: (await response.text()).replace('"Drama"', JSON.stringify(name)) });
  });
  const tops = await openPage(page, "tops", "text=Recargar");
  isDown = false;
  await run(page, "actions.closeSnackbar()");
  await tops.getByText("Recargar").click();
  await tops.getByRole("button", { name }).click();
  await tops.getByRole("button", { name: "Top 1990 - 1999" }).click();
  await page.getByRole("menuitem", { name: "Películas" }).click();

  const top = shown(page, "top");
  const rows = top.locator(".fichasList");
  await rows.first().waitFor();
  expect(await top.locator(".headerTitle").innerText()).toBe(`Top 1990 - 1999: ${name}`);
  expect(await top.locator(".tabRow > .active").innerText()).toBe("Películas");
  // The genre's number isn't known here, so any value will do for it.
  const preset = { order: "best_rating_reliable", fromYear: "1990", toYear: "1999", genres: expect.anything() };
  expect(await lastAsked("explore")).toMatchObject(preset);
  await top.getByRole("tab", { name: "Todo" }).tap();
  const panel = await openPanel(page);
  // The decade and genre came with the ranking, so they don't count as filters that somebody has
  // set.
  expect(await top.locator(".filtersBadge.active").count()).toBe(0);
  await panel.getByRole("switch", { name: "Fichas en cines" }).tap();
  await panel.getByLabel("Quitar todos los filtros").tap();
  // Removing all filters returns to the ranking's own decade and not to the full range of years.
  expect(await panel.locator(".rangeValue--year").innerText()).toBe("1990 - 1999");
  await tapBeside(page);
  // The poll below would pass at once with two requests, so the pause gives a wrong third one time
  // to show up. The two are the opening and the change of tab; a switch that was set and cleared
  // again asks for nothing.
  await atRest(page, { after: 400 });
  await expect.poll(() => requests("explore")).toHaveLength(2);
});

test("the second of two quick taps on a ranking's chip isn't meant for a title of that ranking", async () => {
  const page = await openExplore();
  const tops = await openPage(page, "tops", ".chip");
  const box = (await tops.getByRole("button", { name: "Top popularidad" }).boundingBox())!;
  const [x, y] = [box.x + 100, box.y + box.height / 2];
  const top = shown(page, "top");
  // The callback runs between the two taps. It waits until the ranking is drawn and checks that a
  // title really lies under the finger; otherwise the second tap would hit nothing and the test
  // would prove nothing.
  await tapTwice(page, x, y, async () => {
    await top.locator(".fichas").first().waitFor();
    await atRest(page);
    const under = ([x, y]: number[]) =>
      document.elementFromPoint(x!, y!)?.closest("[data-onclick]")?.getAttribute("data-onclick");
    expect(await page.evaluate(under, [x, y])).toMatch(/loadFicha/);
  });
  await atRest(page, { after: 100 });
  expect(await top.count()).toBe(1);
  // A later tap on the same spot does open the title, so only the quick second one is ignored.
  await page.touchscreen.tap(x, y);
  await shown(page, "ficha").waitFor();
});

test("a ranking counts on over its pages, and starts again with another order", async () => {
  const page = await openExplore();
  const top = await openPage(page, "top", ".fichasList", { order: "more_popular", title: "Top popularidad" });
  const rows = top.locator(".fichasList");
  const first = await rows.first().textContent();
  await top.locator(".infiniteScroll").scrollIntoViewIfNeeded();
  await expect.poll(() => rows.count()).toBe(80);
  // The row after the banner that follows the fortieth has to be 41, so the second page doesn't
  // start counting from 1.
  expect(await top.locator(".webViewBannerSize--tops-40 + .fichasList").textContent()).toMatch(/^\s*41\s/);
  await top.getByLabel("Ordenar").tap();
  await page.getByText("Menos populares").tap();
  // The new order has arrived once the first row differs; its number is checked only after that.
  await expect.poll(() => rows.first().textContent()).not.toBe(first);
  expect(await top.locator(".titleRows > :first-child").textContent()).toMatch(/^\s*1\s/);
});

// Each case gives the page, which is also the name of its request, the function that loads it and
// the filters that only some of the pages have.
test.each([
  ["tv_broadcasts", "getApiTvBroadcasts", { channels: { 0: "1" } }],
  ["calendar", "loadCalendar", { fichaType: { 0: "1" } }],
  ["coming_soon", "getApiComingSoon", {}],
  ["latest_reviews", "getApiLatestReviews", { includeEpisodes: "1" }],
] as const)("%s lays what is chosen early over the filters that the service keeps", async (name, loader, others) => {
  const page = await openSignedIn();
  const kept = { typeMarked: { 0: "0-1", 1: "1-2" }, ...others };
  // The loaders are given lists where requests carry numbered fields: { 0: "0-1", 1: "1-2" }
  // becomes ["0-1", "1-2"], while a plain string stays as it is.
  const values = Object.entries(kept).map(([field, value]) => [field, typeof value === "string" ? value : Object.values(value)]);
  // The wait for the request begins before the page is opened, so a request that goes out at once
  // isn't missed.
  const open = () => Promise.all([page.waitForRequest(`**/${name}/**`), run(page, `mirvela.loadPage("${name}")`)]);
  await open();
  await shown(page, name).locator(".release, .comment, .tvBroadcast").first().waitFor();
  // This first visit leaves the filters with the service, with onlyMine off, so that the second
  // one can tell an early choice from a kept one.
  await run(page, `${loader}(${JSON.stringify({ ...Object.fromEntries(values), onlyMine: 0 })})`);
  await expect.poll(() => requests(name)).toHaveLength(2);
  await run(page, "mirvela.goBack(false, false)");

  // On the second visit the answer is both held back and made to fail. The choice is therefore
  // made before the page knows the kept filters, and it also has to survive the reload.
  const late = await holdAnswer(page, name);
  await fail(name, 500, 1);
  await open();
  // The grid has a menu of its own for this choice; the other three pages have a switch in the
  // panel.
  if (name === "tv_broadcasts") {
    await shown(page, name).getByRole("button", { name: "Todo" }).tap();
    await page.getByRole("menuitem", { name: "Solo lo mío" }).tap();
  } else {
    await (await openPanel(page)).getByRole("switch", { name: "Solo lo mío" }).tap();
    await tapBeside(page);
  }
  late.letGo();
  await shown(page, name).getByText("Recargar").tap();
  // Both parts must be there: the kept filters, and the choice that was made before they arrived.
  await expect.poll(() => lastAsked(name)).toMatchObject({ ...kept, onlyMine: "1" });
});

test("trailers are filtered, marked and played in their cards", async () => {
  const page = await openSignedIn();
  const players: string[] = [];
  await page.route(/youtube|dailymotion\.com/, (route) => {
    // The query is cut off, so that only the player's address and the video are compared.
    players.push(route.request().url().split("?")[0]!);
    // An empty page stands in for the player, so the test doesn't depend on the video services.
    return route.fulfill({ contentType: "text/html", body: "" });
  });
  const feed = await openPage(page, "trailers", ".trailerPage");
  expect(await lastAsked("trailers")).toEqual({ order: "last", trailerLang: "", limit: "10", start: "0", sites: { 0: "all" } });

  const panel = await openPanel(page);
  await panel.locator(".trailers--trailerLang").tap();
  await page.getByRole("menuitem", { name: "Español latino", exact: true }).tap();
  await panel.getByRole("switch", { name: "Ocultar fichas marcadas" }).tap();
  await panel.getByRole("switch", { name: "Ocultar fichas vistas" }).tap();
  await tapBeside(page);
  await expect.poll(() => feed.getByText("(Español latino)").count()).toBe(10);
  // Both switches were tapped, but only the second is sent as on: hiding viewed titles turns off
  // hiding marked ones.
  expect(await lastAsked("trailers")).toMatchObject({ trailerLang: "3", hideViewed: "1", hideMarked: "0" });

  const viewed = feed.getByRole("button", { name: "Vista", exact: true }).first();
  // The first tap marks the title as viewed and the second takes the mark away again.
  for (const pressed of ["true", "false"]) {
    await viewed.tap();
    expect(await viewed.getAttribute("aria-pressed")).toBe(pressed);
  }
  await feed.locator(".infiniteScroll").scrollIntoViewIfNeeded();
  await expect.poll(() => feed.locator(".trailerPage").count()).toBe(20);

  // The frames' requests go out only if the content policy admits them.
  const others = await openPage(page, "more_trailers", ".trailer", { id: "1", trailerId: 12 });
  // The cards are played one after the other, and the addresses below have to come in that order.
  for (const play of await others.locator(".trailerPlay").all()) await play.click();
  await expect
    .poll(() => players)
    .toEqual(["https://www.youtube.com/embed/mv10", "https://www.dailymotion.com/embed/video/mv11"]);
  await others.getByLabel("Reportar trailer").first().tap();
  await page.getByRole("dialog", { name: "Reportar trailer" }).waitFor();
});

test("a site shows what is new, and what is about to leave it where it tells", async () => {
  const page = await openExplore({ platform: "android" });
  const site = shown(page, "vod");
  // Returns how often the order by expiry is offered on the open site, 0 or 1 in the checks below,
  // and then leaves the site. Sheets that are already hidden are passed over.
  const orders = async () => {
    await site.locator(".fichas").first().waitFor();
    await site.getByLabel("Ordenar").tap();
    await page.getByText("Orden de las fichas").waitFor();
    const expiry = await page.locator(".actionSheet:not(.hide)").getByText("A punto de expirar").count();
    await run(page, "mirvela.goBack()", "mirvela.goBack(false, false)");
    return expiry;
  };
  const sites = await openPage(page, "vod_list", ".tile");
  await sites.getByRole("button", { name: "Linterna" }).tap();
  await site.getByText(/\d+ Películas · \d+ Series/).waitFor();
  await site.getByLabel("Compartir").tap();
  await expect
    .poll(() => page.evaluate("JSON.stringify(simulatedPhone.calls)"))
    .toContain("Consulta los estrenos de Linterna en Mirvela #mirvela https://www.mirvela.example/linterna-s3");
  // The list is evaluated from left to right, so the site has been drawn by the time its last
  // request is read.
  expect([await orders(), await lastAsked("vod")]).toMatchObject([0, { siteId: "3", order: "last_update" }]);

  await run(page, "mirvela.goBack(false, false)");
  // The parameter goes to the list alone, yet the site opened from it has to start with the order
  // by expiry and offer it.
  await openPage(page, "vod_list", ".tile", { aboutToExpire: true });
  expect(await sites.locator(".tile").count()).toBe(5);
  await sites.getByRole("button", { name: "Nitrato" }).click();
  expect([await orders(), await lastAsked("vod")]).toMatchObject([1, { siteId: "4", order: "about_to_expire" }]);

  await openPage(page, "vod", ".fichas", { id: 4 });
  await run(page, 'getApiVod({"order":"more_popular"})');
  await site.locator(".fichas .title").getByText(/^T3$/).first().waitFor();
});

test("sites are chosen and ordered, and saved by going back", againstTheClock, async () => {
  const page = await openSignedIn();
  const list = await openPage(page, "vod_list", ".tile");
  const choose = () => openPage(page, "settings_vod", ".settingsVod");
  const choice = await choose();
  // Cancelling must undo this. The single request below shows site 1 as not hidden, which it would
  // be if the deselection had stayed.
  await choice.getByText("Deseleccionar todo").tap();
  await choice.getByText("Cancelar").tap();
  await choose();
  await choice.getByRole("button", { name: "Butaca+", exact: true }).tap();
  await choice.getByLabel("Notificaciones de Nitrato").tap();
  const middle = async (place: number): Promise<[number, number]> => {
    // The place is measured at each call, because the tiles change places.
    const { x, y } = (await choice.locator(".settingsVod").nth(place).boundingBox())!;
    return [x + 50, y + 50];
  };
  // The third tile goes to the front, so 1, 2, 3 becomes 3, 1, 2, and the order saved below gives
  // their new places counted from 0.
  await drag(page, await middle(2), await middle(0), { rest: 450 });
  await expect.poll(() => choice.locator(".settingsVod").first().getAttribute("data-id")).toBe("3");
  await run(page, "mirvela.goBack()");
  await expect.poll(() => requests("user_vod_sites")).toHaveLength(1);
  expect(await lastAsked("user_vod_sites")).toMatchObject({
    hidden: { 1: "0", 2: "1" },
    notifications: { 1: "1", 2: "0", 4: "0" },
    order: { 3: "0", 1: "1", 2: "2" },
  });
  // The list underneath follows the new order without being opened again.
  expect(await list.locator(".tile").first().getAttribute("title")).toBe("Linterna");
});

test("channels wait for a fresh catalogue, and are saved only after a change", async () => {
  const page = await openSignedIn();
  await fail("channels", 500, 1);
  const choice = await openPage(page, "settings_channels", "text=Recargar");
  await choice.getByText("Recargar").tap();
  await choice.locator(".settingsChannel").first().waitFor();
  // Nothing has been changed at this point, so leaving must not save.
  await run(page, "mirvela.goBack(false, false)");
  await openPage(page, "settings_channels", ".settingsChannel");
  await choice.getByRole("button", { name: "Dos Sur" }).click();
  await run(page, "mirvela.goBack(false, false)");
  // The comparison includes the length of the list: exactly one request, from the second visit,
  // although the page was left twice.
  await expect.poll(() => requests("user_channels")).toMatchObject([{ parameters: { channels: { 1: "1", 2: "0" } } }]);
  await openPage(page, "settings_channels", ".settingsChannel");
  expect(await choice.locator(".settingsChannel:not(.active) .choiceName").allInnerTexts()).toEqual(["Dos Sur"]);
});
