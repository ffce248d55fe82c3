/*
 * Two tests take a signed-in page past midnight and check that it turns to the new day. Each fixes
 * a clock, opens pages, then moves the clock on and resumes the app, goes back through its pages
 * or loses the network. Labels are polled because they change some time after the event, and the
 * requests are counted to show that nothing was asked for twice.
 */
import { beforeEach, expect, test } from "vitest";
import { catchUp } from "../support/calendar.ts";
import { openPage } from "../support/panel.ts";
import { front, openSignedIn, run } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { requests, reset, setClock } from "../support/service.ts";

beforeEach(reset);

test("pages that were open for hours or overnight go on with the time that it is now", async () => {
  // Months count from zero, so this is Friday 31 October 2025. Being the last of its month, it
  // makes midnight change the month too.
  await setClock(new Date(2025, 9, 31, 9));
  const page = await openSignedIn({ platform: "android" });
  const screen = front(page);
  const goTo = async (time: Date) => {
    await setClock(time);
    await catchUp(page);
  };
  const back = () => run(page, "mirvela.goBack()");
  const resume = () => page.evaluate(() => window.simulatedPhone.resume());
  const day = () => screen.locator(".homeTvFichasDay > span").innerText();
  const today = () => screen.locator('.calendarDay.active[aria-current="date"]').getAttribute("aria-label");
  await expect.poll(day).toBe("Hoy (Viernes)");

  // These pages lie over home, and the calls of goBack below uncover them in reverse order.
  await openPage(page, "coming_soon", ".release");
  await openPage(page, "calendar", ".calendarDots i");
  await openPage(page, "tv_broadcasts", ".tvBroadcast");
  const now = () => screen.locator(".tvBroadcastsPageTimeline").evaluate((line) => new DOMMatrix(line.style.transform).e);
  const third = await now();
  await goTo(new Date(2025, 9, 31, 23, 50));
  await run(page, "mirvela.reloadPage()");
  // A precision of -1 admits a difference below 5 pixels, so the reloaded grid puts its time line
  // where it stood at nine.
  await expect.poll(now).toBeCloseTo(third, -1);
  await screen.locator(".tvBroadcast").first().waitFor();

  await resume();
  await back();
  // It is still the 31st, so the two requests are the opening and the reload; resuming adds none.
  expect([await today(), await requests("tv_broadcasts")]).toEqual([
    "31 de Octubre de 2025",
    expect.objectContaining({ length: 2 }),
  ]);
  await goTo(new Date(2025, 10, 1, 0, 10));
  await resume();
  await expect.poll(today).toBe("1 de Noviembre de 2025");
  await back();
  await screen.getByText("Domingo 2 de noviembre (Mañana)").waitFor();
  expect((await requests("coming_soon")).map(({ parameters }) => parameters.month)).toEqual(["10", "11"]);
  await back();
  await expect.poll(day).toBe("Hoy (Sábado)");
  // Midnight passes while home is in front.
  await goTo(new Date(2025, 10, 2, 0, 10));
  // Home still counts from Saturday, yet the step forward must land on a day labelled as today,
  // not as tomorrow.
  await screen.getByLabel("Día siguiente").tap();
  await expect.poll(day).toBe("Hoy (Domingo)");
});

test("what finds no network on a new morning is asked for again when there is one", async () => {
  await setClock(new Date(2025, 9, 31, 21));
  const page = await openSignedIn({ platform: "android" });
  const day = () => front(page).locator(".homeTvFichasDay > span").innerText();
  const loseNetwork = (isLost: boolean) => page.context().setOffline(isLost);
  const enterTunnel = async () => {
    for (const isLost of [true, false]) await loseNetwork(isLost);
    await atRest(page);
  };
  await expect.poll(day).toBe("Hoy (Viernes)");
  await setClock(new Date(2025, 10, 1, 9));
  await catchUp(page);
  // Whoever is reading the page over midnight goes on with it.
  await enterTunnel();
  await loseNetwork(true);
  await page.evaluate(() => window.simulatedPhone.resume());
  await atRest(page, { after: 200 });
  // The request for the new day can't succeed offline, and the old day stays readable meanwhile.
  expect(await day()).toBe("Hoy (Viernes)");
  await loseNetwork(false);
  await expect.poll(day).toBe("Hoy (Sábado)");
  await enterTunnel();
  // Two requests in all: neither tunnel adds one, as nothing was left unanswered at those times.
  expect((await requests("upcoming_tv_broadcasts")).map(({ batch }) => batch)).toEqual([true, false]);
});
