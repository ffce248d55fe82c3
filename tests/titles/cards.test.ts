/*
 * Drives the app's title cards in a browser page: which of them are laid out and show posters, how
 * a row fills the width, and what touch, keyboard and swipe do to them. A test opens a page, acts
 * on it, and then polls what the page shows or asks the service which requests it got. Posters are
 * judged by their place and by their loaded images. The service logs requests, so it is reset
 * before each test, or counts would run on from the one before.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { againstTheClock, drag } from "../support/finger.ts";
import { front, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { requests, reset } from "../support/service.ts";

beforeEach(reset);

/** Which of the cards on screen show their poster. */
const posters = (page: Page): Promise<boolean[]> =>
  front(page)
    .locator(".fichas")
    .evaluateAll((cards) => {
      // A card that is cut off above or below still counts, but its left edge has to be inside the
      // view, which leaves out those that only reach in from the left.
      const onScreen = cards.filter((card) => {
        const { top, bottom, left } = card.getBoundingClientRect();
        return bottom > 0 && top < innerHeight && left >= 0 && left < innerWidth;
      });
      return onScreen.map((card) => {
        const poster = card.querySelector<HTMLImageElement>(".img > img")!;
        // An image whose file has not come, or could not be read, has a naturalWidth of 0. One
        // with a visibility of hidden counts as not shown either.
        return poster.checkVisibility({ visibilityProperty: true }) && poster.naturalWidth > 0;
      });
    });

async function expectPosters(page: Page, least: number): Promise<void> {
  // Both conditions are needed: every is true of an empty list, so without the least number a page
  // that has no cards yet would pass.
  await expect
    .poll(async () => {
      const all = await posters(page);
      return all.length >= least && all.every(Boolean);
    })
    .toBe(true);
}

test("a long list keeps only what is near laid out, and shows every poster the user comes to", async () => {
  const page = await openExplore();
  await expectPosters(page, 9);
  const content = shown(page, "explore").locator("> .content");
  const first = shown(page, "explore").locator(".fichas .title").first();
  // The list stops growing after its fourth part.
  await page.route(/get\/explore\/.*start=160/, () => {});
  // Counts first and scrolls afterwards, so each poll sees what the scroll before it has brought.
  // The request for the fifth part is caught by a route that never answers, so the count rests at
  // 160.
  const goOn = async () => {
    const count = await shown(page, "explore").locator(".fichas").count();
    await content.evaluate((element) => element.scrollTo(0, element.scrollHeight));
    return count;
  };
  await expect.poll(goOn, { timeout: 30_000 }).toBe(160);
  await expectPosters(page, 6);
  // Playwright calls an element visible as long as it has a box, even far outside the view. So
  // this asks for more than being scrolled away: the title must have lost its layout.
  await expect.poll(() => first.isVisible()).toBe(false);
  const height = await content.evaluate((element) => element.scrollHeight);

  await content.evaluate((element) => element.scrollTo(0, 0));
  await expect.poll(() => first.isVisible()).toBe(true);
  await expectPosters(page, 9);
  // Parts that are not laid out have to keep the height they had, or the list would jump as they
  // come and go.
  expect(await content.evaluate((element) => element.scrollHeight)).toBe(height);
});

test("cards fill the width, before and after the phone is turned", async () => {
  const page = await openExplore();
  const cards = shown(page, "explore").locator(".fichas");
  await cards.first().waitFor();
  /** The cards of the first row, by their place and width. */
  const row = () =>
    cards.evaluateAll((all) => {
      const boxes = all.map((card) => card.getBoundingClientRect());
      // The first row is whatever has exactly the top of the first card. Places are rounded, as
      // gaps may come to fractions of a pixel, while widths are compared as they are.
      return boxes.filter(({ top }) => top === boxes[0]!.top).map(({ left, width }) => [Math.round(left), width]);
    });
  await expect.poll(row).toEqual([20, 145, 271].map((left) => [left, 99]));
  await page.setViewportSize({ width: 844, height: 390 });
  // Five cards end at 684 + 140 = 824, which leaves 20 px of the 844 at the right, as much as at
  // the left.
  await expect.poll(row).toEqual([20, 186, 352, 518, 684].map((left) => [left, 140]));
  await expectPosters(page, 5);
});

test("cards that have moved show their posters: in a tab after a turn elsewhere, and under a text that was unfolded", async () => {
  const page = await openExplore();
  const content = front(page).locator("> .content");
  await run(page, "fichasJs.loadFicha(1)");
  await shown(page, "ficha").getByRole("tab", { name: "Similares" }).click();
  await shown(page, "ficha").locator(".tab--similar .fichas").first().tap();
  await page.setViewportSize({ width: 844, height: 390 });
  await run(page, "mirvela.goBack()");
  // The locator is looked up only here, after going back. The turn came while another title lay
  // over these cards.
  await content.evaluate((element) => element.scrollTo(0, 330));
  await expectPosters(page, 5);

  await page.setViewportSize({ width: 390, height: 844 });
  await run(page, "actions.loadPerson(1)");
  const biography = shown(page, "person").locator(".personBiography");
  // 200 times 13 characters make the biography long, whatever the service supplied, so unfolding
  // it moves the cards below.
  await biography.locator("> *").evaluate((text) => text.append("Y mucho más. ".repeat(200)));
  await shown(page, "person").locator(".personShowAll").first().tap();
  await biography.tap();
  await atRest(page);
  await shown(page, "person").locator(".personYear:visible").last().scrollIntoViewIfNeeded();
  await expectPosters(page, 5);

  // In the middle of a thumbnail its mark is near.
  const thumbnail = shown(page, "person").locator(".personYear:visible .fichas").last();
  await thumbnail.tap();
  await shown(page, "ficha").waitFor();
});

test("a held title opens its sheet, and letting go does not open the title", async () => {
  const page = await openExplore();
  const card = shown(page, "explore").locator(".ficha--2");
  const { x, y, width, height } = (await card.boundingBox())!;
  const middle: [number, number] = [x + width / 2, y + height / 2];
  // Start and end are one point and there are no steps, so the finger is held still instead of
  // swiping.
  await drag(page, middle, middle, { steps: 0, rest: 350 });
  const sheet = page.locator(".actionSheet");
  // Both texts may be in the sheet, and waiting for a locator that matches two elements would
  // throw. Taking the first prevents that.
  await sheet.getByText("Siguiendo").or(sheet.getByText("Pendiente")).first().waitFor();
  // A title opened by the release would come a moment later, so a count taken at once could pass
  // too early.
  await atRest(page, { after: 500 });
  expect(await shown(page, "explore").count()).toBe(1);
});

test("a tap on a poster's year opens the title", async () => {
  const page = await openExplore();
  const { x, y } = (await shown(page, "explore").locator(".ficha--2 .year").boundingBox())!;
  // A tap by coordinates goes to whatever lies on top there, without the check of a locator's tap
  // that the year itself would receive it.
  await page.touchscreen.tap(x + 8, y + 8);
  await shown(page, "ficha").waitFor();
});

test("the keyboard reaches a title and its badges", async () => {
  const page = await openExplore();
  const card = shown(page, "explore").locator(".ficha--2");
  await card.getByRole("link").focus();
  // The names only say where each Tab arrives. The third stop after the link is the mark, so Enter
  // opens its sheet.
  for (const _ of ["rating", "offers", "mark"]) await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await page.locator(".actionSheet").getByText("Pendiente").waitFor();
  await page.keyboard.press("Escape");
  await card.getByRole("link").focus();
  await page.keyboard.press("Enter");
  await shown(page, "ficha").waitFor();
});

test("a swipe marks the episode of a row, unless it is too short or the system takes it away", againstTheClock, async () => {
  const page = await openSignedIn();
  await run(page, action("mirvela.loadPage", "explore"));
  await shown(page, "explore").locator(".fichas").first().waitFor();
  const episode = { id: 5, fichaId: 1, season: 2, episodeText: "05", name: "El <i>ojo</i>", user: { viewed: false } };
  // Rows that can be swiped stand in lists that leave sideways touches to them.
  const series = { id: 1, title: "Eco", isSerie: true, class: "scrollAnotherX", episode };
  const options = { listView: true, bigList: true, isPendingEpisode: true, markEpisode: true, showEpisodeName: true };
  await run(
    page,
    action("fichasJs.setEpisodesData", [{ ...episode, episode: 5, rating: 0, votes: 0 }]),
    `mirvela.content("explore", fichasJs.fichasToHtml(${JSON.stringify([series])}, ${JSON.stringify(options)}))`,
  );
  // This is found only if the markup in the name is shown as plain characters. Had it become an
  // element, the text would read "El ojo".
  const name = page.getByText("El <i>ojo</i>");
  // The page's header covers the upper part of the row.
  const y = 130;
  const marked = async () => (await requests("mark_episode")).length;
  const swipe = (length: number, how = {}) => drag(page, [120, y], [120 + length, y], { rest: 300, ...how });

  // None of these may count: 90 px is too short, the second has the full 180 but is cancelled, and
  // the third goes 30 px across and 120 down.
  await swipe(90);
  await swipe(180, { cancelled: true });
  await drag(page, [120, y], [150, y + 120]);
  expect(await marked()).toBe(0);
  // The name's left edge shows that the row has slid back. Only then does the next swipe start
  // from a row at rest.
  await expect.poll(async () => (await name.boundingBox())!.x).toBeLessThan(120);
  await swipe(180);
  await expect.poll(marked).toBe(1);
});
