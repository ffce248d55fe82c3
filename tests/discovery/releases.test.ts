/*
 * These tests cover the month calendar, the endless list of coming releases and the feeds made
 * from the calendar's filters. They start from a fixed day in January 2027, so labels and day
 * numbers can be written out. Answers are held back, failed or let through at chosen moments, to
 * show what the screen does in between. The last test opens the same pages without an account.
 */
import ICAL from "ical.js";
import type { Locator, Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { openPage, openPanel, tapBeside, tick } from "../support/panel.ts";
import { holdBack, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { fail, lastAsked, requests, reset, setClock } from "../support/service.ts";

beforeEach(reset);

const button = (screen: Locator, name: string) => screen.getByRole("button", { name, exact: true });

async function inJanuary(): Promise<Page> {
  // The clock is set before the app opens, so its first requests already ask for January 2027.
  await setClock(new Date(2027, 0, 14, 12));
  return openSignedIn();
}

test("the calendar shows the month that was asked for last, and never an endless loader", async () => {
  const page = await inJanuary();
  const calendar = await openPage(page, "calendar", ".release");
  const chosen = () => calendar.locator(".calendarDay.active").getAttribute("aria-label");
  const titles = () => calendar.locator(".release").allInnerTexts();
  expect([await chosen(), await lastAsked("calendar")]).toEqual(["14 de Enero de 2027", { month: "1", year: "2027" }]);
  const today = await titles();

  // December's answer comes after January's.
  let letGo!: () => void;
  // The resolver is kept outside the promise, so the test decides when December's answer may go
  // on. Once resolved it stays so, and the later request for December 2027 passes this route
  // without waiting.
  const late = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  await page.route(/calendar.*month=12/, (route) => late.then(() => route.continue()));
  await button(calendar, "Mes anterior").tap();
  // The first of the month is chosen at once, while its releases are still held back.
  expect(await chosen()).toBe("1 de Diciembre de 2026");
  await button(calendar, "Hoy").tap();
  await expect.poll(titles).toEqual(today);
  letGo();
  // Choosing another day and then today draws the list again, which would bring up December's
  // releases if the late answer had replaced January's.
  await button(calendar, "15 de Enero de 2027").tap();
  await button(calendar, "Hoy").tap();
  expect(await titles()).toEqual(today);

  await fail("calendar", 500, 1);
  await button(calendar, "Enero de 2027").tap();
  await page.getByRole("menuitem", { name: "Diciembre de 2027" }).tap();
  await button(calendar, "Recargar").waitFor();
  // The day is chosen while the month has failed to load, and the reload has to keep it.
  await button(calendar, "25 de Diciembre de 2027").tap();
  await button(calendar, "Recargar").tap();
  await calendar.getByText("No hay ningún estreno este día.").waitFor();
  expect(await chosen()).toBe("25 de Diciembre de 2027");
});

test("the calendar's panel keeps what the back button left pending, and its filters reach the feeds", async () => {
  const page = await inJanuary();
  const calendar = await openPage(page, "calendar", ".release");
  const panel = await openPanel(page);
  await tapBeside(page);
  await openPanel(page);
  await panel.getByRole("switch").tap();
  await tick(page, "typeMarked", "Siguiendo");
  await tick(page, "fichaType", "Series");
  // Going back closes the panel without applying the choices. They must outlast a visit to another
  // page, and the count of one request below shows that they weren't sent.
  await run(page, "mirvela.goBack()");
  await calendar.locator(".release").first().tap();
  await shown(page, "ficha").waitFor();
  await run(page, "mirvela.goBack()");
  await openPanel(page);
  expect(await panel.locator(".select:not(.disable) .text").allInnerTexts()).toEqual(["Series", "S: Siguiendo"]);
  expect(await requests("calendar")).toHaveLength(1);
  // Tapping beside the panel is what applies the pending choices.
  await tapBeside(page);
  await expect
    .poll(() => lastAsked("calendar"))
    .toMatchObject({ onlyMine: "1", fichaType: { 0: "1" }, typeMarked: { 0: "0-1" } });

  const feed = async (name: string) => {
    await button(calendar, "Suscribirse").tap();
    await page.getByRole("menuitem", { name }).tap();
    const address = await page.getByRole("dialog", { name }).getByRole("link").innerText();
    // The dialog has to be gone before the next call can reach the subscribe button.
    await button(page.getByRole("dialog"), "Cerrar").tap();
    return address;
  };
  const address = await feed("iCal Feed");
  // With one more character at its end the address is refused, so the service does check it.
  expect((await fetch(`${address}0`)).status).toBe(403);
  const events = new ICAL.Component(ICAL.parse(await (await fetch(address)).text()))
    .getAllSubcomponents("vevent")
    .map((event) => new ICAL.Event(event));
  const { day } = events[0]!.startDate;
  await button(calendar, `${day} de Enero de 2027`).tap();
  // The month is compared as well as the day, since the same day number in another month would add
  // titles that the calendar doesn't show here.
  expect(await calendar.locator(".release .ellipsis:first-child").allInnerTexts()).toEqual(
    events.filter(({ startDate }) => startDate.day === day && startDate.month === 1).map(({ summary }) => summary),
  );
  const atom = await (await fetch(await feed("RSS Feed"))).text();
  // The feed is parsed inside the page because DOMParser belongs to the browser, not to Node.
  const entries = await page.evaluate((atom) => {
    const parsed = new DOMParser().parseFromString(atom, "application/xml");
    return [...parsed.querySelectorAll("feed > entry > title")].map(({ textContent }) => textContent);
  }, atom);
  expect(entries).toEqual(events.map(({ summary }) => summary));
});

test("coming releases open at tomorrow and grow both ways, upwards without moving a pixel", async () => {
  const page = await inJanuary();
  const list = await openPage(page, "coming_soon", ".release");
  const content = list.locator("> .content");
  const days = list.locator(".comingSoonDay");
  const top = async (day: Locator) => (await day.boundingBox())!.y;
  const tomorrow = days.filter({ hasText: "Viernes 15 de enero (Mañana)" });
  await expect.poll(() => top(tomorrow)).toBe(108);

  const group = list.locator(".releaseGroup:has(.button)").last();
  // The number of hidden releases is read first because the button's name contains it.
  const folded = await group.locator(".release[hidden]").count();
  expect(await group.locator(".release:visible").count()).toBe(8);
  // A dispatched click reaches the button where it is, whereas a tap would first scroll it into
  // view and move the list.
  await button(group, `Mostrar ${folded} más`).dispatchEvent("click");

  // The answer is held so that positions can be measured while the loader is showing, just before
  // earlier days are put in above.
  const letGo = await holdBack(page, "coming_soon");
  await content.evaluate((content) => content.scrollTo(0, 30));
  await list.locator(".comingSoonInfiniteScroll--prev.showLoader").waitFor();
  const before = [await top(tomorrow), await top(list.locator(".tabButtons"))];
  letGo();
  await expect.poll(() => days.count()).toBe(17);
  // Without a correction of the scroll position, the days added above would push both elements
  // down.
  expect([await top(tomorrow), await top(list.locator(".tabButtons"))]).toEqual(before);

  // A failed end of the list is asked for again, with the same cursor.
  await fail("coming_soon", 500, 1);
  let nudge = 0;
  await expect
    .poll(async () => {
      // The target alternates between the very end and one pixel above it. Scrolling to the
      // position already held fires no event, and the failed request would not be tried again.
      await content.evaluate(
        (content, nudge) => content.scrollTo(0, content.scrollHeight - content.clientHeight - nudge),
        nudge++ % 2,
      );
      return days.count();
    })
    .toBeGreaterThan(17);
  // The numbers must run from 5 to 28, so a day lost or repeated where two answers meet would
  // show.
  const numbers = (await days.allInnerTexts()).slice(0, 24).map((text) => Number(text.match(/\d+/)![0]));
  expect(numbers).toEqual(Array.from({ length: 24 }, (_, i) => i + 5));

  await button(list, "Hoy").dispatchEvent("click");
  await expect.poll(() => top(tomorrow)).toBe(108);
  await list.getByRole("tab", { name: "Series" }).tap();
  // Another tab starts a new list, with both cursors back at 0.
  await expect.poll(() => days.count()).toBe(10);
  expect(await lastAsked("coming_soon")).toEqual({
    month: "1",
    year: "2027",
    onlyMine: "0",
    fichaType: { 0: "1" },
    prev: "0",
    next: "0",
  });
});

test("without an account there are no own releases, and feeds ask for one", async () => {
  const page = await openExplore();
  for (const name of ["calendar", "coming_soon"]) {
    const screen = await openPage(page, name, ".calendarDots i, .release");
    // Both the switch and the marks have to be disabled, hence two.
    expect(await page.locator(".rightMenu :is(.switch--onlyMine.disabledItem, .ownMarks.disable)").count()).toBe(2);
    await button(screen, "Suscribirse").click();
    await page.getByRole("dialog").waitFor();
    await run(page, "mirvela.goBack()");
  }
  expect(await requests("feed_ukfp")).toEqual([]);
});
