/*
 * Runs the app in a page and checks its lists of marked titles: how tabs load, scroll, are
 * ordered, open in full and pick up marks made on other pages. Each test signs in on a page of its
 * own, moves by app actions or by pressing controls, and compares what is drawn with the requests
 * that the service has recorded. The counts given to sentTimes run on from the last reset, so one
 * more request early in a test shifts all the numbers after it.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { chooseOrder, idsIn, press, sentTimes, sheet } from "../support/collections.ts";
import { againstTheClock, drag } from "../support/finger.ts";
import { front, holdAnswer, openSignedIn, run, shown } from "../support/phone.ts";
import { fail, reset } from "../support/service.ts";

beforeEach(reset);

/**
 * The tab and the mark are the same names that requests use: "episode" and "pending" lead to
 * .tab--episode .myFichas--pending here and to "episode:pending" in onlySections.
 */
const row = (page: Page, tab: string, mark: string) => front(page).locator(`.tab--${tab} .myFichas--${mark}`);

/**
 * Returns only once the pending row holds a card or its empty notice, so it also serves a user
 * without titles and callers can read the row at once.
 */
async function openMine(user?: string): Promise<Page> {
  const page = await openSignedIn({ user });
  await run(page, action("mirvela.loadPage", "my_fichas"));
  await row(page, "episode", "pending").locator(".fichas, .titleStripEmpty").first().waitFor();
  return page;
}

async function openTab(page: Page, tab: string): Promise<void> {
  // Sends the event straight to the element, so the tab need not be scrolled into view or free of
  // anything lying over it.
  await front(page).locator(`[tab=${tab}]`).dispatchEvent("click");
  await row(page, tab, "pending").locator(".fichas, .titleStripEmpty").first().waitFor();
}

const expand = (page: Page, tab: string, mark: string) =>
  press(front(page).locator(`.tab--${tab} .subHeader--${mark}`), "Expandir");

test("pending episodes are ticked off, go on with the scrolling, and keep their progress in the other view", async () => {
  const page = await openMine();
  const rows = row(page, "episode", "pending").locator(".fichasListBig");
  const label = () => row(page, "episode", "pending").locator(".fichas .title").first().textContent();
  // The first batch is 16 rows; the rest come with scrolling.
  await expect.poll(() => rows.count()).toBe(16);
  const before = await label();
  await press(rows.first(), "Marcar capítulo");
  await expect.poll(label).not.toBe(before);
  const after = await label();

  await front(page)
    .locator("> .content")
    .evaluate((content) => content.scrollTo(0, 1e5));
  // The header's number is read once, before the polling starts, and the rows have to grow to it.
  // With only the first 16 drawn the left side is "(16)", which fails as long as the header names
  // more.
  await expect.poll(async () => `(${await rows.count()})`).toBe(await front(page).locator(".count").first().textContent());

  // The other tabs are much shorter, and each opens at its top.
  await openTab(page, "movie");
  expect(
    await front(page)
      .locator("> .content")
      .evaluate(({ scrollTop }) => scrollTop),
  ).toBeLessThanOrEqual(56);
  await openTab(page, "episode");

  await press(front(page), "Cambiar la vista de los capítulos");
  // The big rows are gone, yet the first title is the one that followed the tick, so changing the
  // view has not brought the ticked episode back.
  expect([await rows.count(), await label()]).toEqual([0, after]);
  // Starts the whole app again. The strip awaited below belongs to the second view, so the choice
  // of view has to outlive the page.
  await page.reload();
  await shown(page, "home").waitFor();
  await run(page, action("mirvela.loadPage", "my_fichas"));
  await row(page, "episode", "pending").locator(".titleStrip").waitFor();
});

test("a tab is asked for when it is new, stale or has failed, and only its newest answer is drawn", async () => {
  const page = await openSignedIn();
  // No number of times is given, so requests keep failing until the reset below. That reset also
  // clears the record, which is why the failed request is missing from the counts.
  await fail("my_fichas", 500);
  await run(page, action("mirvela.loadPage", "my_fichas"));
  await front(page).getByRole("button", { name: "Recargar" }).waitFor();
  await reset();

  // The first answer to come names the user's order, whichever tab it is for.
  await openTab(page, "series");
  await press(front(page), "Ordenar");
  expect(await sheet(page).locator(".actionSheetItem").first().textContent()).toContain("Las más cortas primero");
  expect(await sheet(page).locator(".active").textContent()).toContain("Últimas añadidas");
  // The order shown as active is the user's own, not one chosen here, so there is nothing to take
  // off.
  expect(await sheet(page).getByLabel("Quitar el orden elegido").count()).toBe(0);
  await run(page, "mirvela.goBack()");
  await openTab(page, "episode");
  await openTab(page, "series");
  // Three tabs were opened but two requests sent: series, which knew no order yet, and episode,
  // whose first try had failed. The second visit to series is drawn from what it already has.
  expect((await sentTimes("my_fichas", 2)).map(({ order }) => order)).toEqual([undefined, "last_added"]);

  const names = () =>
    row(page, "series", "following")
      .locator(".fichas")
      .evaluateAll((cards) => cards.map((card) => card.getAttribute("title")!));
  // Holds the z-a answer while a-z is asked for and drawn. Waiting for the loading bar to go makes
  // sure that the older answer really arrives last, when it has to be dropped.
  const late = await holdAnswer(page, "my_fichas");
  await chooseOrder(page, "Alfabéticamente z-a");
  await late.answered;
  await chooseOrder(page, "Alfabéticamente a-z");
  await front(page).locator(".linearLoading.active").waitFor({ state: "detached" });
  late.letGo();
  await openTab(page, "episode");
  // The fifth request, after series, episode, z-a and a-z: the new order has made the episode tab
  // stale, so it is asked for again with "az".
  expect((await sentTimes("my_fichas", 5)).at(-1)).toMatchObject({ order: "az", onlySections: { 0: "episode:pending" } });
  expect(await names()).toEqual((await names()).sort(new Intl.Collator("es").compare));
});

test("a section opens in full without a request, shows marks made since, and is ordered on its own", async () => {
  const page = await openMine();
  await openTab(page, "movie");
  const inRow = await idsIn(row(page, "movie", "viewed"));
  // Folders sit among the titles of this row and cannot stand in for one that is to be marked.
  const changed = Number(await row(page, "movie", "viewed").locator(".fichas:not(.folder)").first().getAttribute("data-id"));
  await run(page, action("fichasJs.markFicha", changed, "favorite"));
  await expand(page, "movie", "viewed");
  const expanded = shown(page, "my_fichas_expand");
  expect(await expanded.locator(`.ficha--${changed}.opacityChangeMarked .marked`).getAttribute("src")).toContain("favorite");
  await expect.poll(() => expanded.locator(".fichas").count()).toBe(40);
  await expanded.locator("> .content").evaluate((content) => content.scrollTo(0, 1e5));
  await expect.poll(() => expanded.locator(".fichas").count()).toBeGreaterThan(40);
  // Still the two requests of openMine and the movie tab: neither opening the section nor drawing
  // beyond its first 40 cards has added one.
  await sentTimes("my_fichas", 2);

  await expanded.locator(".folder .images").dispatchEvent("click");
  await shown(page, "folder").locator(".fichas").first().waitFor();
  expect(await front(page).locator(".headerTitle").innerText()).toBe("Dramas");
  await run(page, "mirvela.goBack()");

  await chooseOrder(page, "Más antiguas");
  await expanded.locator(".orderBadge.active").waitFor();
  // Index 2 is the third request, and it asks for this one section alone.
  expect((await sentTimes("my_fichas", 3))[2]).toMatchObject({ order: "oldest", onlySections: { 0: "movie:viewed" } });
  await run(page, "mirvela.goBack()");
  // The order belongs to the opened section: the row on the tab keeps its old sequence and shows
  // no order badge.
  expect(await idsIn(row(page, "movie", "viewed"))).toEqual(inRow);
  expect(await front(page).locator(".orderBadge.active").count()).toBe(0);
});

test("marks made elsewhere are right on return, also where the answer was on its way or the next episode has moved", async () => {
  const page = await openMine();
  const series = Number(await row(page, "episode", "pending").locator(".fichas").first().getAttribute("data-id"));
  const pending = row(page, "episode", "pending").locator(`.ficha--${series}`);
  // The card's data-id is that of the series; the id of its next episode is found only in the
  // class of the tick button.
  const episode = Number((await pending.innerHTML()).match(/markEpisodeList--(\d+)/)![1]);
  const before = await pending.locator(".title").textContent();
  await run(page, action("mirvela.loadPage", "settings_my_fichas_order"));
  await run(page, action("fichasJs.markEpisode", false, episode, true), action("fichasJs.markFicha", series, "abandoned"));
  // Both marks must have been sent before going back, so that the return is tested with marks
  // already made.
  await Promise.all([sentTimes("mark_episode", 1), sentTimes("mark_ficha", 1)]);
  await run(page, "mirvela.goBack()");
  await expect.poll(() => pending.locator(".title").textContent()).not.toBe(before);
  expect(await pending.getAttribute("class")).toContain("opacityChangeMarked");
  expect(await pending.locator(".marked").getAttribute("src")).toContain("abandoned");

  // Far into its section, where titles reach the cache only some steps after the answer.
  await openTab(page, "movie");
  await expand(page, "movie", "viewed");
  const cards = shown(page, "my_fichas_expand").locator(".fichas:not(.folder)");
  const film = Number(await cards.nth(35).getAttribute("data-id"));
  await run(page, "mirvela.goBack()");
  // The service answers the reload before the film is marked, so the held answer still lacks the
  // mark. Once released it must not undo the newer one.
  const late = await holdAnswer(page, "my_fichas");
  await run(page, "mirvela.reloadPage()");
  await late.answered;
  // Listening starts before the action, or a quick response could be missed.
  const marked = page.waitForResponse("**/mark_ficha/**");
  await run(page, action("fichasJs.markFicha", film, "favorite"));
  await (await marked).finished();
  // An element of the old drawing. When it leaves the document the late answer has been drawn, and
  // only then does the check below mean anything.
  const stale = await row(page, "movie", "abandoned").locator("> *").elementHandle();
  late.letGo();
  await page.waitForFunction((strip) => !strip?.isConnected, stale);
  await expand(page, "movie", "viewed");
  expect(await front(page).locator(`.ficha--${film} .marked`).getAttribute("src")).toContain("favorite");
});

test("sections follow the order that the user drags them into", againstTheClock, async () => {
  const page = await openMine("nuevo");
  await openTab(page, "series");
  await run(page, action("mirvela.loadPage", "settings_my_fichas_order"));
  const last = front(page).getByText("Series abandonadas");
  // A trial tap presses nothing but waits until the entry has stopped moving, so the position
  // measured next still holds when the drag starts.
  await last.tap({ trial: true });
  const { y } = (await last.boundingBox())!;
  // Goes 240 pixels up, from 10 below the entry's top edge to 230 above it, which carries the last
  // entry to the first place.
  await drag(page, [200, y + 10], [200, y - 230], { rest: 500 });
  await expect.poll(() => front(page).locator(".listText").first().innerText()).toBe("Series abandonadas");
  await run(page, "mirvela.goBack()");
  await expect
    .poll(() => front(page).locator(".tab--series.active .section").first().innerText())
    .toMatch(/^Series abandonadas \(0\)\s+Expandir\s+No tienes ninguna serie marcada como abandonada/);
});

test("another member's titles keep his private sections, and a private member all of them", async () => {
  const page = await openSignedIn();
  const visit = (id: number, name: string) =>
    run(page, action("mirvela.loadPage", "user_my_fichas", `visit--${id}`, { user: { id, name, avatar: "" } }));
  // Quotes and a tag in the name must come out as plain text in the title.
  await visit(12, 'Teo "<b>"');
  await row(page, "series", "favorite").getByText("No puedes ver las series que tiene como favoritas").waitFor();
  expect(await front(page).locator(".headerTitle").innerText()).toBe('Teo "<b>" - Sus fichas');
  await press(front(page), "Ordenar");
  expect(await sheet(page).locator(".actionSheetItem").count()).toBe(10);
  await run(page, "mirvela.goBack()");
  await expand(page, "series", "following");
  await shown(page, "user_my_fichas_expand").locator(".fichas").first().waitFor();
  await chooseOrder(page, "Más nuevas");
  // Opening the section sent nothing, so the second request is the one for the order. Recorded
  // parameters are strings, hence "12" for the number 12.
  expect((await sentTimes("user_my_fichas", 2))[1]).toMatchObject({ userId: "12", order: "newer" });

  await visit(18, "Samir");
  // Counts hidden elements too, so the 14 notices include those in tabs that are not open.
  await expect.poll(() => front(page).getByText("No puede ver las fichas de este usuario").count()).toBe(14);
  await row(page, "series", "following").getByText("No puede ver").waitFor();
});
