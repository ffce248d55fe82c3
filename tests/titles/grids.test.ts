/*
 * Checks that a grid stays in whole rows when it grows, is turned or loses a card. Cards stand in
 * packs, and the tests compare the place and the pack of each card with what its index demands,
 * once enough titles are loaded to fill several packs. The last test puts markup of its own into
 * the grid to see what may share a pack.
 */
import type { Locator, Page } from "playwright-core";
import { expect, test } from "vitest";
import { holdBack, openExplore, run, shown } from "../support/phone.ts";

const cardsOf = (page: Page): Locator => shown(page, "explore").locator(".fichas");
const ids = (cards: Locator) => cards.evaluateAll((all) => all.map((card) => card.dataset.id));

/** Explorar with three answers of titles. */
async function openLongGrid(width?: number): Promise<Page> {
  const page = await openExplore({ width });
  const content = shown(page, "explore").locator("> .content");
  const loadMore = async () => {
    const count = await cardsOf(page).count();
    // The count decides where to scroll: to the end while it is under 120, which brings more, and
    // then to the top. So the poll ends with the grid back at its start.
    await content.evaluate((element, goOn) => element.scrollTo(0, goOn ? element.scrollHeight : 0), count < 120);
    return count;
  };
  await expect.poll(loadMore, { timeout: 30_000, interval: 200 }).toBeGreaterThanOrEqual(120);
  return page;
}

/** No card is loose or out of line: every pack but the last has six whole rows, and no seam shows between them. */
async function expectWholeRows(page: Page, columns: number): Promise<void> {
  const faults = () =>
    cardsOf(page).evaluateAll((cards, columns) => {
      const packs = [...document.querySelectorAll(".mainPage .fichasPack")];
      const boxes = cards.map((card) => card.getBoundingClientRect());
      const { top, height } = boxes[0]!;
      // With 3 columns a pack holds 18 cards. Card 20 then belongs to pack 1, has the left edge of
      // card 2, and lies 6 rows down, at 6 times the card's height plus 10. Less than half a pixel
      // of difference is allowed for rounding.
      const isInPlace = (i: number) =>
        cards[i]!.parentElement === packs[Math.floor(i / (6 * columns))] &&
        boxes[i]!.left === boxes[i % columns]!.left &&
        Math.abs(boxes[i]!.top - top - Math.floor(i / columns) * (height + 10)) < 0.5;
      return { misplaced: [...cards.keys()].filter((i) => !isInPlace(i)), empty: packs.filter((p) => !p.children.length).length };
    }, columns);
  await expect.poll(faults, { timeout: 10_000 }).toEqual({ misplaced: [], empty: 0 });
}

test.each([
  [360, 2],
  [390, 3],
  [820, 5],
])("at %i px a grid that has grown keeps whole rows of %i, and its order when the phone is turned", async (width, columns) => {
  const page = await openLongGrid(width);
  await expectWholeRows(page, columns);
  const order = await ids(cardsOf(page));
  await page.setViewportSize({ width: 1024, height: width });
  await expectWholeRows(page, 6);
  await page.setViewportSize({ width, height: 844 });
  await expectWholeRows(page, columns);
  // More titles may have come in the meantime, so only as many as there were before are compared.
  expect((await ids(cardsOf(page))).slice(0, order.length)).toEqual(order);
});

test("the gap of a removed card closes, and the card that changes its pack keeps the focus", async () => {
  const page = await openLongGrid();
  const cards = cardsOf(page);
  const order = await ids(cards);
  // With 3 columns, index 18 is the first card of the second pack. When card 1 goes, it becomes
  // index 17, the last of the first pack. An element that is moved in the document normally loses
  // its focus, so the grid has to keep or restore it.
  const link = shown(page, "explore").locator(`.ficha--${order[18]}`).getByRole("link");
  await link.waitFor();
  await link.focus();
  await cards.nth(1).evaluate((card) => card.remove());
  await run(page, "fichasJs.fichasIsVisible()");
  await expectWholeRows(page, 3);
  expect((await ids(cards)).slice(0, order.length - 1)).toEqual(order.toSpliced(1, 1));
  expect(await link.evaluate((element) => element === document.activeElement)).toBe(true);
});

test("what stands between the cards of a grid keeps its place", async () => {
  const page = await openExplore();
  // So short a list goes on at once.
  await holdBack(page, "explore");
  const grid = shown(page, "explore").locator(".fichasResize");
  await grid.evaluate((grid) => {
    const card = (name: string, kind = "") => `<div class="fichas folder ${kind}">${name}</div>`;
    grid.innerHTML = `<h2>a</h2>${card("b")}${card("c")}<h2>d</h2>${card("e")}${card("f", "fichasList")}<div class="cb"></div>`;
    grid.querySelector(".cb")!.insertAdjacentHTML("beforebegin", card("g"));
  });
  await run(page, "fichasJs.fichasResize()");
  // b and c are neighbours and share a pack. The heading d stays between c and e, and f, which has
  // the class fichasList, stands by itself and so keeps e and g apart.
  expect(await grid.locator("> *").allTextContents()).toEqual(["a", "bc", "d", "e", "f", "g", ""]);
});
