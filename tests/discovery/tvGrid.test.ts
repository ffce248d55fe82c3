/*
 * These tests drive the television grid by finger, mouse, wheel and filter panel. The grid moves
 * by a transform on one layer, so its position is read from there, while the cells present in the
 * document tell which part has been drawn. Answers are altered or failed on the way to check that
 * later windows are merged into the right rows. Filters are followed from the panel to the
 * request, and back again when the page is reopened.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test, vi } from "vitest";
import type { TvWindow } from "../../src/discovery/whatsOn/tv/records.ts";
import { now } from "../support/calendar.ts";
import { againstTheClock, drag } from "../support/finger.ts";
import { openPage, openPanel, tapBeside, tick } from "../support/panel.ts";
import { openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { fail, lastAsked, requests, reset } from "../support/service.ts";

beforeEach(reset);

const openGrid = (page: Page) => openPage(page, "tv_broadcasts", ".tvBroadcast");
/**
 * The result is the horizontal shift in pixels: 0 where the grid opens, negative once it has moved
 * on to later times.
 */
const offset = (page: Page) =>
  page.locator(".mainPage .tvBroadcasts--broadcasts > div").evaluate((layer) => new DOMMatrix(layer.style.transform).e);

/** The cells of each row, by its channel. */
const cellsByChannel = (page: Page) =>
  page.locator(".mainPage .tvBroadcastChannel").evaluateAll((rows) => {
    // Requiring digits matters, as a cell may also have the class tvBroadcast--ficha, which must
    // not be taken for its number.
    const numberIn = (element: Element, name: string) => Number(element.className.match(`${name}--(\\d+)`)![1]);
    return Object.fromEntries(
      rows.map((row) => [numberIn(row, "ChannelId"), [...row.children].map((cell) => numberIn(cell, "tvBroadcast"))]),
    );
  });

async function mouseDrag(page: Page, from: number, to: number, y: number, button: "left" | "right" = "left") {
  await page.mouse.move(from, y);
  await page.mouse.down({ button });
  // The steps give the page a series of moves, as a real drag would, instead of a single jump.
  await page.mouse.move(to, y, { steps: 10 });
  await page.mouse.up({ button });
}

test("a finger drags through the programme, and further windows go into their channels' rows", againstTheClock, async () => {
  const page = await openSignedIn();
  // Start times by channel, as the page received them. Sets drop the repeats when two windows
  // overlap.
  const sent: Record<number, Set<number>> = {};
  await page.route("**/get/tv_broadcasts/**", async (route) => {
    const response = await route.fetch();
    // The failure asked for below has no programme to alter, so it is passed on as it is.
    if (!response.ok()) return route.fulfill({ response });
    const json = (await response.json()) as { result: TvWindow };
    // Further windows come in another order, and with a channel that the first one lacked.
    if (route.request().url().includes("more=")) json.result.channels.reverse();
    else json.result.channels.shift();
    // This is noted after the alteration, so a channel removed from the first window counts only
    // once a later one brings it.
    for (const { id, broadcasts } of json.result.channels)
      sent[id] = new Set([...(sent[id] ?? []), ...broadcasts.map(({ start }) => start)]);
    await route.fulfill({ json });
  });
  const grid = await openGrid(page);
  expect(await lastAsked("tv_broadcasts")).toEqual({});

  await drag(page, [320, 500], [120, 500], { cancelled: true });
  // A drag that ends cancelled keeps the distance it has covered.
  const left = await offset(page);
  expect(left).toBeLessThan(-150);
  await page.mouse.move(300, 500, { steps: 3 });
  // This drag goes 200 pixels up and only 5 sideways, so it must scroll the page and leave the
  // time alone.
  await drag(page, [200, 600], [205, 400]);
  expect(await offset(page)).toBe(left);
  await grid.locator("> .content").evaluate((content) => content.scrollTo(0, 0));

  // Half of the overview bar is half a day; the first move only takes hold.
  await fail("tv_broadcasts", 500, 1);
  const bar = grid.locator(".tvBroadcastsMove");
  await expect.poll(async () => (await bar.boundingBox())!.y).toBe(104);
  // The 234 pixels are split into 6 moves of 39. The first is used up in taking hold, which leaves
  // 195 to count, and those shift the grid by 3600.
  await drag(page, [80, 116], [80 + 39 + 195, 116], { steps: 6 });
  expect(await offset(page)).toBeCloseTo(left - 3600, -1);
  await expect
    .poll(async () => {
      // Short drags go on until the missing channel appears. They also make the grid ask again
      // after the failure above.
      await drag(page, [200, 500], [170, 500], { steps: 2 });
      // The new channel's row is below the screen, where cells are drawn only once the grid rests.
      await atRest(page, { after: 500 });
      return grid.locator(".tvBroadcastChannelId--1 .tvBroadcast").count();
    })
    .toBeGreaterThan(0);
  // At rest every row has what is on screen of its own channel, once and in order, and nothing is left from where it began.
  const hoursLater = now() / 1000 + 6 * 3600;
  // Cells are still being replaced when the drag ends, so the whole comparison is repeated until
  // it holds or ten seconds have passed.
  await vi.waitFor(async () => {
    const rows = await cellsByChannel(page);
    // Number-like keys are listed in ascending order in both objects, so this compares which
    // channels there are, not the order of their rows.
    expect(Object.keys(rows)).toEqual(Object.keys(sent));
    for (const [id, starts] of Object.entries(rows)) {
      const own = [...sent[Number(id)]!];
      // With 100, 200, 300 and 400 sent, cells 200 and 300 pass, but 200 and 400 fail because 300
      // is missing between them. A repeated or misplaced cell fails too.
      expect(starts).toEqual(own.filter((start) => start >= starts[0]! && start <= starts.at(-1)!));
      // An empty row fails here, as it has no first start to compare.
      expect(starts[0]).toBeGreaterThan(hoursLater);
    }
  }, 10_000);
});

test("a mouse drags without opening a title, marks from a cell, and finds the grid where it left it", async () => {
  const page = await openSignedIn({ width: 1400 });
  const grid = await openGrid(page);
  await mouseDrag(page, 600, 500, 300, "right");
  expect(await offset(page)).toBe(0);
  const visible = (selector: string) =>
    grid.locator(selector).evaluateAll((all) => {
      const boxes = all.map((each) => each.getBoundingClientRect());
      // Cells are also drawn outside the screen, so the first one well within it is taken. Without
      // one the test stops here.
      const { x, y } = boxes.find(({ x, y }) => x > 150 && x < 1300 && y < 650)!;
      return { x: x + 20, y: y + 20 };
    });
  const held = await visible(".tvBroadcast--ficha");
  await mouseDrag(page, held.x, held.x - 60, held.y);
  // Of the 60 pixels the first move of 6 only takes hold, which leaves 54.
  expect(await offset(page)).toBe(-54);
  expect(await grid.count()).toBe(1);

  const mark = await visible(".tvBroadcastMark:not(.tvBroadcastMark--pending)");
  await page.mouse.click(mark.x, mark.y);
  await page.locator(".actionSheet").getByText("Pendiente", { exact: true }).click();
  await expect.poll(() => lastAsked("mark_ficha")).toMatchObject({ mark: "2" });
  const id = (await lastAsked("mark_ficha"))!.fichaId;
  // The title may be on several times, and each of its cells has to change together with the one
  // that was clicked.
  expect(await grid.locator(`.tvBroadcastMark--${id}:not(.tvBroadcastMark--pending)`).count()).toBe(0);

  await grid.locator(`.tvBroadcastFichaId--${id} .tvBroadcastBody`).first().dispatchEvent("click");
  await shown(page, "ficha").waitFor();
  await run(page, "mirvela.goBack()");
  expect(await offset(page)).toBe(-54);
  await grid.locator(".tvBroadcastMarkEpisode:not(.viewed)").first().dispatchEvent("click");
  await expect.poll(() => lastAsked("mark_episode")).toMatchObject({ forceMark: "1" });

  // Cells that were far away are drawn anew, with what has been marked since they came.
  const episode = grid.locator(`.tvBroadcastMarkEpisode--${(await lastAsked("mark_episode"))!.episodeId}`);
  const wheel = (deltaX: number) => grid.locator(".tvBroadcastsContent").dispatchEvent("wheel", { deltaX });
  await wheel(2400);
  // The old cell must be gone before the grid returns, or it could satisfy the next check without
  // having been drawn anew.
  await episode.first().waitFor({ state: "detached" });
  await wheel(-2400);
  await episode.and(grid.locator(".viewed")).first().waitFor({ state: "attached" });
  await grid.locator(`.tvBroadcastMark--${id}.tvBroadcastMark--pending`).first().waitFor({ state: "attached" });
});

test("the grid is narrowed to own titles and channels, and the service remembers it", async () => {
  const page = await openSignedIn();
  const grid = await openGrid(page);
  const isDisabled = () => page.locator(".rightMenu .ownMarks.disable").count();
  await openPanel(page);
  // Marks can't be chosen while the grid shows everything; the last line of this test finds them
  // enabled.
  expect(await isDisabled()).toBe(1);
  await tapBeside(page);
  await grid.getByRole("button", { name: "Todo" }).tap();
  await page.getByRole("menuitem", { name: "Solo lo mío" }).tap();
  await expect.poll(() => grid.locator(".tvBroadcast:not(.tvBroadcast--ficha)").count()).toBe(0);
  await expect.poll(() => requests("tv_broadcasts")).toHaveLength(2);

  const panel = await openPanel(page);
  await tick(page, "typeMarked", "Siguiendo");
  await tick(page, "channels", "Canal Cuatro");
  // A choice that has failed can be applied again.
  await fail("tv_broadcasts", 500, 1);
  await tapBeside(page);
  await page.locator(".snackbar").waitFor();
  // The panel is opened and closed with no new choice. The failed one must still count as not
  // applied, or no request would follow.
  await openPanel(page);
  await tapBeside(page);
  await expect.poll(() => grid.locator(".tvBroadcastChannel").count()).toBe(1);
  expect(await lastAsked("tv_broadcasts")).toEqual({ onlyMine: "1", typeMarked: { 0: "0-1" }, channels: { 0: "1" } });

  // Leaving the page and opening it again shows that the choices come back without being made a
  // second time.
  await run(page, "mirvela.goBack(false, false)");
  await openPage(page, "tv_broadcasts", ".tvBroadcastChannel");
  await openPanel(page);
  expect(await panel.locator(".select .text").allInnerTexts()).toEqual(["S: Siguiendo", "Canal Cuatro"]);
  expect([await grid.locator(".tvBroadcastsOnly > span").innerText(), await isDisabled()]).toEqual(["Solo lo mío", 0]);
});

test("without an account the grid shows, also after a failure, but nothing of one's own", async () => {
  const page = await openExplore();
  await fail("tv_broadcasts", 500, 1);
  const grid = await openPage(page, "tv_broadcasts", "text=Recargar");
  await grid.getByText("Recargar").tap();
  await grid.locator(".tvBroadcast").first().waitFor();
  await grid.getByRole("button", { name: "Todo" }).tap();
  // Instead of the menu with the grid's choices, a dialog comes up.
  await page.getByRole("dialog").waitFor();
});
