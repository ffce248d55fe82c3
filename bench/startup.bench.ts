/*
 * Measures start-up on a slowed-down browser: signed out, with a stored user, and from the sign-in
 * form to the first posters. watchStart is put into the page before its own scripts and notes the
 * moments in a global start, where 0 means not yet. coldStart launches a browser, waits until the
 * page is quiet, and adds the compressed sizes of what was loaded and the heap. The tests repeat
 * this and print medians.
 */
import { gzipSync } from "node:zlib";
import type { BrowserContextOptions, Response } from "playwright-core";
import { expect, test } from "vitest";
import { launchBrowser, openApp, openSignedIn } from "../tests/support/phone.ts";
import { address } from "../tests/support/serve.ts";
import { heapMB, kb, mb, median, ms, slowDown } from "./measure.ts";

const RUNS = 5;
/** The screen counts as interactive when nothing large has been painted and no long task has ended for this long. */
const QUIET = 2000;

test("start-up of the signed-out screen", async () => {
  const starts: Awaited<ReturnType<typeof coldStart>>[] = [];
  // One after another, since browsers running side by side would slow each other down.
  for (let run = 0; run < RUNS; run++) starts.push(await coldStart());
  // Each figure gets its own median, so the rows of the table may come from different runs.
  const of = (figure: keyof (typeof starts)[0]) => median(starts.map((start) => start[figure]));
  console.table({
    "script until the first paint, compressed": kb(of("scriptForPaint")),
    "script once idle, compressed (aim 89 KB)": kb(of("script")),
    "styles, compressed": kb(of("styles")),
    "first paint (aim 510 ms)": ms(of("firstPaint")),
    "interactive (aim 580 ms)": ms(of("interactive")),
    "heap (aim 1.4 MB)": mb(of("heap")),
  });
  expect(of("firstPaint")).toBeGreaterThan(0);
});

test("start-up with a stored user, up to the first posters of home", async () => {
  // Signs in once and hands the stored state to each cold start, so signing in isn't part of what
  // is measured.
  const signedIn = await openSignedIn();
  const storageState = await signedIn.context().storageState();
  await signedIn.close();
  const starts: Awaited<ReturnType<typeof coldStart>>[] = [];
  for (let run = 0; run < RUNS; run++) starts.push(await coldStart(storageState));
  const of = (figure: keyof (typeof starts)[0]) => median(starts.map((start) => start[figure]));
  console.table({
    "script until then, compressed (aim 220 KB)": kb(of("scriptForPosters")),
    "first posters (aim 1000 ms)": ms(of("posters")),
    "script once idle, compressed": kb(of("script")),
    heap: mb(of("heap")),
  });
  expect(of("posters")).toBeGreaterThan(0);
});

test("from signing in to the first posters", async () => {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await openApp({ prepare: (page) => page.addInitScript(watchStart) });
    for (const field of ["Nombre de usuario", "Contraseña"]) await page.getByLabel(field).fill("demo");
    // Lets the start-up of the form come to an end, so that its work doesn't count towards signing
    // in.
    await page.waitForTimeout(QUIET);
    await slowDown(page);
    await page.keyboard.press("Enter");
    await page.waitForFunction(() => start.posters);
    // Both moments are on the page's own clock, so the time that Playwright takes to pass on the
    // key press doesn't count.
    times.push(await page.evaluate(() => start.posters - start.submitted));
    await page.close();
  }
  console.table({ "sign-in to first posters (aim 1000 ms)": ms(median(times)) });
});

/** A new browser each time, so that nothing is cached or compiled yet. */
async function coldStart(storageState?: BrowserContextOptions["storageState"]) {
  const browser = await launchBrowser();
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true, storageState });
    // Comes before goto, so that the whole start-up runs at the reduced speed.
    const devtools = await slowDown(page);
    const responses: Response[] = [];
    page.on("response", (response) => responses.push(response));
    await page.addInitScript(watchStart);
    await page.goto(await address());
    if (storageState) await page.waitForFunction(() => start.posters);
    // With a last long task from 1000 to 1300 ms, interactive is 1300 and the wait ends after
    // 3300. Another long task or large paint in between starts the wait over.
    await page.waitForFunction((quiet) => start.firstPaint && performance.now() - start.interactive > quiet, QUIET);
    const times = await page.evaluate(() => start);
    const asked = await page.evaluate(() => performance.getEntriesByType("resource").map((entry) => entry.toJSON()));
    // Counts scripts by when they were asked for, even if they arrived after that time. Signed
    // out, posters may still be 0, and then nothing matches and the size is 0.
    const scriptUntil = (time: number) => {
      const addresses = asked.filter(({ startTime }) => startTime < time).map(({ name }) => name);
      return compressedSize(
        responses.filter((response) => addresses.includes(response.url())),
        "javascript",
      );
    };
    return {
      ...times,
      scriptForPosters: await scriptUntil(times.posters),
      scriptForPaint: await scriptUntil(times.firstPaint),
      script: await compressedSize(responses, "javascript"),
      styles: await compressedSize(responses, "css"),
      heap: await heapMB(devtools),
    };
  } finally {
    // Also reached when a wait times out, so a failed run leaves no browser behind.
    await browser.close();
  }
}

/**
 * Lets the functions passed to the page name the global that watchStart sets there; in this
 * process it doesn't exist.
 */
declare const start: { firstPaint: number; interactive: number; submitted: number; posters: number };

/** Runs in the page. */
function watchStart(): void {
  // Playwright sends this function as text, so it can't use anything from the module around it.
  const start = { firstPaint: 0, interactive: 0, submitted: 0, posters: 0 };
  Object.assign(window, { start });
  addEventListener("submit", ({ timeStamp }) => Object.assign(start, { submitted: timeStamp }), true);
  const posterCame = ({ target }: Event) => {
    if (!(target as Element).matches(".fichas .img > img")) return;
    document.removeEventListener("load", posterCame, true);
    // The image has loaded but isn't painted yet; a timer set within the frame callback runs after
    // that frame has been drawn.
    requestAnimationFrame(() => setTimeout(() => Object.assign(start, { posters: performance.now() })));
  };
  // Load events of images don't bubble, so the document hears them just in the capture phase.
  document.addEventListener("load", posterCame, true);
  const observer = new PerformanceObserver((list) => {
    for (const { name, startTime, duration } of list.getEntries()) {
      if (name === "first-contentful-paint") start.firstPaint = startTime;
      // Entries of the three types can come in any order, so the latest end is kept. Paints have
      // no duration and count by their start.
      start.interactive = Math.max(start.interactive, startTime + duration);
    }
  });
  // One call for each type, because buffered, which also brings entries from before the observer
  // existed, doesn't work with a list of types.
  for (const type of ["paint", "largest-contentful-paint", "longtask"]) observer.observe({ type, buffered: true });
}

async function compressedSize(responses: Response[], type: string): Promise<number> {
  const wanted = responses.filter((response) => response.headers()["content-type"]?.includes(type));
  const bodies = await Promise.all(wanted.map((response) => response.body()));
  // Playwright gives bodies already decoded, so they are compressed here, and the sizes don't
  // depend on how the server sends them.
  return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0);
}
