import type { Locator, Page } from "playwright-core";
import { test } from "vitest";
import { drag } from "../tests/support/finger.ts";
import { openApp, openSignedIn, run, shown } from "../tests/support/phone.ts";
import { frames, heapMB, mb, ms, slowDown, smoothness } from "./measure.ts";

const TITLES = 2000;
const ROUNDS = 3;

interface Tally {
  gaps: number[];
  /** Milliseconds that the main thread has worked. */
  busy: number;
}

const content = (page: Page): Locator => page.locator(".mainPage > .content");

/** The bare page shows what this machine can do at best. They take turns, so that its other work weighs on both alike. */
test("scrolling through thousands of titles, beside a bare page of their posters", async () => {
  const app = await openSignedIn();
  await run(app, 'mirvela.loadPage("explore")');
  const cards = shown(app, "explore").locator(".fichas");
  const poster = await cards
    .locator(".img > img[src]")
    .first()
    .evaluate((image: HTMLImageElement) => image.src);
  const browser = await app.context().newCDPSession(app);
  const before = await heapMB(browser);
  while ((await cards.count()) < TITLES) {
    await content(app).evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await app.waitForTimeout(100);
  }
  console.table({ "heap at the first titles": mb(before), "heap at the last": mb(await heapMB(browser)) });

  const ids = await cards.evaluateAll((all) => all.map((card) => card.dataset.id!));
  const bare = await openBarePage(ids.map((id) => poster.replace(/\d+(?=\.\w+$)/, id)));
  const ofApp: Tally = { gaps: [], busy: 0 };
  const ofBare: Tally = { gaps: [], busy: 0 };
  for (let round = 0; round < ROUNDS; round++) {
    await flickAround(app, round, ofApp);
    await flickAround(bare, round, ofBare);
  }
  console.table({ [`${ids.length} titles`]: summary(ofApp), "bare page": summary(ofBare) });
});

test("scrolling through a thread of 300 comments", async () => {
  const app = await openSignedIn();
  await run(app, "fichasJs.loadFicha(3)");
  await app.getByRole("tab", { name: /^Críticas/ }).tap();
  while ((await app.locator(".commentComments > .comment").count()) < 300) {
    await content(app).evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await app.waitForTimeout(100);
  }
  const tally: Tally = { gaps: [], busy: 0 };
  for (let round = 0; round < ROUNDS; round++) await flickAround(app, round, tally);
  console.table({ "300 comments": summary(tally) });
});

const summary = ({ gaps, busy }: Tally) => ({ ...smoothness(gaps), "work per frame": ms(busy / gaps.length) });

/** The same posters at the same places, without a script. */
async function openBarePage(posters: string[]): Promise<Page> {
  const page = await openApp();
  const address = new URL("bare.html", page.url()).href;
  const body = `<!doctype html><meta name="viewport" content="width=device-width,initial-scale=1">
    <style>body{margin:0}.content{height:788px;overflow-y:auto;padding:0 7px}img{float:left;margin:0 13px 42px}</style>
    <div class="mainPage"><div class="content">
    ${posters.map((src) => `<img loading="lazy" width="99" height="148" src="${src}">`).join("")}</div></div>`;
  await page.route(address, (route) => route.fulfill({ contentType: "text/html", body }));
  await page.goto(address);
  // While a route is set, every request waits for this process.
  await page.unroute(address);
  return page;
}

/** Five flicks up and five down, at a place that has not been seen yet. */
async function flickAround(page: Page, round: number, tally: Tally): Promise<void> {
  // A finger stops what is left of the last flick.
  await drag(page, [200, 400], [200, 400], { steps: 0, cancelled: true });
  await content(page).evaluate((element, part) => element.scrollTo(0, element.scrollHeight * part), 0.96 - 0.16 * round);
  await page.waitForTimeout(round ? 1000 : 3000);
  const browser = await slowDown(page);
  // The thread's own time leaves out what other programs take; it includes the slowdown.
  await browser.send("Performance.enable", { timeDomain: "threadTicks" });
  const busy = async () => {
    const { metrics } = await browser.send("Performance.getMetrics");
    return 1000 * metrics.find(({ name }) => name === "TaskDuration")!.value;
  };
  const before = await busy();
  for (let flick = 0; flick < 10; flick++) {
    const [from, to] = flick < 5 ? [200, 750] : [750, 200];
    tally.gaps.push(...(await frames(page, () => drag(page, [200, from], [200, to], { steps: 8 }))));
  }
  tally.busy += (await busy()) - before;
  await browser.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  await browser.detach();
}
