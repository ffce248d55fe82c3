/*
 * Checks marks, scores and episodes on title cards, above all that every copy of a title agrees
 * and that late, lost or refused answers don't bring back an old state. Most tests start from two
 * pages with the same titles, act by touch or through the app's own calls, and compare what the
 * cards show with the requests that the service has logged. Averages are worked out by the app, so
 * tests that check them first set a rating of 6 from 3 votes, which one more vote moves visibly.
 */
import type { Locator, Page } from "playwright-core";
import { expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import type { Ficha } from "../../src/titles/records.ts";
import { againstTheClock, drag, tapTwice } from "../support/finger.ts";
import { holdAnswer, holdBack, openSignedIn, run } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { fail, refuse, reset, sent } from "../support/service.ts";

/** Opens two pages with the same titles, one behind the other. */
async function openTitles(): Promise<Page> {
  await reset();
  const page = await openSignedIn();
  // The two keys make these separate pages, although both show the same titles.
  for (const key of ["first", "second"]) {
    await atRest(page);
    await run(page, action("mirvela.loadPage", "explore", key));
    await page.locator(".mainPage.pageName--explore .ficha--2").waitFor();
  }
  await atRest(page);
  return page;
}

const all = (copies: Locator, attribute: string) =>
  copies.evaluateAll((elements, name) => elements.map((element) => element.getAttribute(name)), attribute);

test("a mark shows on every copy of its title, and choosing it again takes it away", async () => {
  const page = await openTitles();
  const badges = page.locator(".pageName--explore .ficha--2 .marked");
  // The index is also the number of marks sent so far, which the check of the requests below
  // relies on.
  for (const [earlier, shown] of ["Pendiente", "Vista", "Sin marca"].entries()) {
    await badges.last().tap();
    await page
      .getByRole("dialog")
      .getByText(shown === "Sin marca" ? "Vista" : shown)
      .tap();
    // This is read once, without polling: both copies have to change with the tap and not with the
    // service's answer.
    expect(await all(badges, "alt")).toEqual([shown, shown]);
    await expect.poll(() => sent("mark_ficha")).toHaveLength(earlier + 1);
    await page.getByRole("dialog").waitFor({ state: "detached" });
  }
  // Choosing "Vista" a second time sends mark 5 with a forceMark of 0, and not the 4 again.
  expect(await sent("mark_ficha")).toEqual([
    { fichaId: "2", mark: "2", forceMark: "1" },
    { fichaId: "2", mark: "4", forceMark: "1" },
    { fichaId: "2", mark: "5", forceMark: "0" },
  ]);
});

test("an answer that was under way when a title was marked and rated takes neither back", async () => {
  const page = await openTitles();
  const title = page.locator(".mainPage .ficha--2");
  const shows = () => Promise.all([title.locator(".marked").getAttribute("alt"), title.locator(".rating").innerText()]);
  await holdBack(page, "mark_ficha");
  await holdBack(page, "rating_ficha");
  await run(page, action("fichasJs.setFichasData", [{ id: 2, rating: 6, votes: 3 } as Ficha]));
  await run(page, 'fichasJs.markFicha(2, "favorite")', "fichasJs.ratingFicha(2, 8)");
  // (3 × 6 + 8) / 4 = 6.5.
  expect(await shows()).toEqual(["Favorita", "6.5"]);
  // The handle keeps hold of this very card. When it has left the document, the reloaded page has
  // been drawn, and only then does the second check mean anything.
  const card = (await title.elementHandle())!;
  await run(page, "mirvela.reloadPage()");
  await expect.poll(() => card.evaluate(({ isConnected }) => isConnected)).toBe(false);
  expect(await shows()).toEqual(["Favorita", "6.5"]);
});

// The 3 replaces the user's own 8 and is not a fifth vote: (18 + 3) / 4 = 5.25, shown as 5.3. When
// it is refused, the average returns to 18 / 3 = 6.0, so the 8 is gone as well.
test.each([
  ["is lost, it stays, for it goes out again", "No hay conexion", () => fail("rating_ficha", "cut"), "5.3"],
  ["is refused, neither stays", "Error desconocido", () => refuse("rating_ficha", 30, { times: 1 }), "6.0"],
])("when the second of two quick scores %s", async (_, message, prevent, average) => {
  const page = await openTitles();
  await run(page, action("fichasJs.setFichasData", [{ id: 2, rating: 6, votes: 3 } as Ficha]));
  const first = await holdAnswer(page, "rating_ficha");
  await run(page, "fichasJs.ratingFicha(2, 8)");
  await first.answered;
  // This is set only after the service has answered the first score, so the fault meets the
  // second.
  await prevent();
  await run(page, "fichasJs.ratingFicha(2, 3)");
  await page.getByText(message).waitFor();
  expect(await page.locator(".mainPage .ficha--2 .rating").innerText()).toBe(average);
});

test("a mark that is still on its way can't arrive after the one that was chosen next", async () => {
  const page = await openTitles();
  // The first mark never gets an answer. The app has to give that request up by itself, which
  // shows as a failed request.
  await page.route(/mark_ficha.*\bmark=2/, () => {});
  const ended = page.waitForEvent("requestfailed", (request) => request.url().includes("mark_ficha"));
  await run(page, 'fichasJs.markFicha(2, "pending")', 'fichasJs.markFicha(2, "favorite")');
  expect((await ended).url()).toContain("mark=2");
  await expect.poll(async () => (await sent("mark_ficha")).at(-1)).toMatchObject({ mark: "3" });
});

test("two quick taps on a sheet's row mark the title, and open nothing under it", againstTheClock, async () => {
  const page = await openTitles();
  const title = page.locator(".ficha--2").last();
  const { x, y, width } = (await title.boundingBox())!;
  // A touch held in one place opens the title's sheet.
  await drag(page, [x + width / 2, y + 80], [x + width / 2, y + 80], { steps: 1, rest: 600 });
  await atRest(page);
  const row = (await page.locator(".actionSheets").getByText("Favorita").boundingBox())!;
  await tapTwice(page, row.x + 10, row.y + 10);
  await expect.poll(() => title.locator(".marked").getAttribute("alt")).toBe("Favorita");
  // If the second tap had gone through to the card below, the title would open a little later, so
  // the check has to wait.
  await atRest(page, { after: 600 });
  expect(await page.locator(".mainPage").getAttribute("class")).toContain("pageName--explore");
});

test("a score shows everywhere at once, and the one that the service refuses goes back", async () => {
  const page = await openTitles();
  const numbers = page.locator(".pageName--explore .ficha--2 .rating");
  // So few votes that one more moves the average.
  await run(page, action("fichasJs.setFichasData", [{ id: 2, rating: 6, votes: 3 } as Ficha]));
  await numbers.last().tap();
  const bar = page.locator(".ratingContent");
  /** Drags a finger along the enlarged bar, from the first star to that part of its length. */
  const pick = async (share: number, how = {}) => {
    await bar.tap();
    // While it grows, the bar takes no touch.
    await atRest(page);
    const { x, y, width } = (await bar.boundingBox())!;
    await drag(page, [x + 10, y + 10], [x + share * width, y + 10], how);
    await atRest(page, { after: 300 });
  };
  await pick(0.78, { cancelled: true });
  // A cancelled drag scores nothing. 8.1 is what the cards were drawn with, as setting the data
  // above did not redraw them.
  expect(await numbers.allTextContents()).toEqual(["8.1", "8.1"]);

  await pick(0.78);
  // Now the 6 from 3 votes is what counts: (18 + 8) / 4 = 6.5. A share of 0.78 gave 8, and 0.18
  // will give 2.
  expect(await numbers.allTextContents()).toEqual(["6.5", "6.5"]);
  await expect.poll(() => sent("rating_ficha")).toHaveLength(1);

  const small = (await bar.boundingBox())!;
  // The finger is up again before the bar has grown, so it has picked nothing.
  await drag(page, [small.x + 90, small.y + 12], [small.x + 30, small.y + 12]);
  const isLarge = () => bar.evaluate((element) => element.matches(".ratingContentZoom"));
  expect(await isLarge()).toBe(true);
  await run(page, "mirvela.goBack()");
  expect(await isLarge()).toBe(false);
  await atRest(page);

  await refuse("rating_ficha", 30, { result: { year: 2031 }, times: 1 });
  await pick(0.18);
  await page.getByText("No es posible valorar la ficha hasta que no se haya estrenado, estreno en el 2031").waitFor();
  // The refused 2 leaves the earlier 8 in force, in the average as well as in the bar.
  expect(await numbers.allTextContents()).toEqual(["6.5", "6.5"]);
  expect(await bar.getAttribute("userRating")).toBe("8");

  // Ending before the first star takes the score away. This goes out as delete_rating_ficha, so
  // the scores sent stay at two, and the average is 18 / 3 = 6.0 again.
  await pick(-0.1);
  expect(await numbers.allTextContents()).toEqual(["6.0", "6.0"]);
  expect(await sent("rating_ficha")).toEqual([
    { fichaId: "2", rating: "8" },
    { fichaId: "2", rating: "2" },
  ]);
  await expect.poll(() => sent("delete_rating_ficha")).toHaveLength(1);

  const { x, y } = (await bar.boundingBox())!;
  // The same with a mouse and no tap before it: a click 90 px into the bar, then one 12 px to the
  // left of it, which leads to the second deletion.
  for (const place of [90, -12]) {
    await page.mouse.move(x + place, y + 12, { steps: 40 });
    await page.mouse.down();
    await page.mouse.up();
  }
  expect(await bar.getAttribute("userRating")).toBe("0");
  await expect.poll(() => sent("delete_rating_ficha")).toHaveLength(2);
});

test("an episode ticked in the sheet counts, and the next one takes its place", async () => {
  const page = await openTitles();
  const options = { listView: true, bigList: true, isPendingEpisode: true };
  const row = page.locator(".mainPage .ficha--1");
  const series = { id: 1, title: "Línea Nueve", isSerie: true };
  // The row is drawn from hand-made data without any episode. The call after it brings in the
  // pending one and the counts.
  await run(page, `mirvela.content("explore", fichasJs.fichasToHtml(${JSON.stringify([series])}, ${JSON.stringify(options)}))`);
  await run(page, "fichasJs.updatePendingEpisode(1)");
  await row.getByText("12/15 capítulos · 3 restantes").waitFor();
  await row.locator(".marked").tap();
  await page.getByRole("dialog").getByText("Marcar capítulo 2X04").tap();
  await row.getByText("2X05").waitFor();
  expect(await row.getByText("13/15 capítulos · 2 restantes").count()).toBe(1);

  // A null result means that no episode is pending. The count has to reach 15/15 from that alone,
  // as the answer carries no numbers.
  await page.route("**/ficha_pending_episode/**", (route) => route.fulfill({ json: { result: null } }));
  await run(page, "fichasJs.updatePendingEpisode(1, true)");
  await page.getByText("¡Estas al día!").waitFor();
  expect(await row.getByText("15/15 capítulos").count()).toBe(1);
});
