/*
 * Drives the statistics page of a member: its periods, tabs, charts, map and the pictures it
 * shares. A test opens the page with a set of filters, waits for the map to be drawn, then taps or
 * moves simulated fingers and reads texts, sizes and transforms back from the document. Requests
 * recorded by the service tell whether something was asked for again or taken from what the app
 * had. The sharing test also loads its pictures from a second server and inspects the image that
 * is handed to the phone.
 */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import type { Locator, Page } from "playwright-core";
import sharp from "sharp";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import type { StatsFilters } from "../../src/stats/records.ts";
import { againstTheClock, drag, fingers } from "../support/finger.ts";
import { holdBack, openSignedIn, type PhoneOptions, run, shown } from "../support/phone.ts";
import { address } from "../support/serve.ts";
import { fail, requests, reset } from "../support/service.ts";

beforeEach(reset);

const screen = (page: Page) => shown(page, "user_stats");
const part = (page: Page, name: string) => screen(page).locator(`.userStats--${name}`);
const period = (page: Page) => part(page, "title").textContent();
const counters = (page: Page) => part(page, "counter").allTextContents();
/**
 * The filters go in twice, as text in the place where a page gets its own key and as the data that
 * it loads by, so other filters open another page.
 */
const load = (page: Page, filters: StatsFilters) =>
  run(page, action("mirvela.loadPage", "user_stats", JSON.stringify(filters), filters));
const drawn = (page: Page) => screen(page).locator(".graphMap").waitFor({ state: "attached" });

async function open(filters: StatsFilters, options: PhoneOptions & { user?: string } = {}): Promise<Page> {
  // With less motion, places and sizes aren't read in the middle of a transition. The caller's
  // options come last and may override it.
  const page = await openSignedIn({ reducedMotion: "reduce", ...options });
  await load(page, filters);
  await drawn(page);
  return page;
}

async function choosePeriod(page: Page, name: string): Promise<void> {
  await screen(page).getByLabel("Elegir año").tap();
  // A menu that is closing may still be in the document, marked as hidden.
  await page.locator(".dropdownMenu:not(.hide)").getByText(name).tap();
}

/** A point of an element, once that stands in the middle of the window. */
async function pointOf(element: Locator, across = 0.5, down = 0.5) {
  await element.evaluate(async (shape) => {
    // The sections around it may still be taking their heights.
    for (let frame = 0; frame < 6; frame++) {
      // Scrolls anew in each of six frames, since a section that grows above would push the
      // element away from where the first scroll put it.
      shape.scrollIntoView({ block: "center", inline: "nearest" });
      await new Promise(requestAnimationFrame);
    }
  });
  // Measured after the scrolling, because fingers are placed by window coordinates.
  const { x, y, width, height } = (await element.boundingBox())!;
  return { x: x + width * across, y: y + height * down };
}

/** The sections whose place on the page isn't as high as what they hold, and which would move it when they come near. */
const misjudged = (page: Page) =>
  part(page, "contentItem").evaluateAll((sections) => {
    const bottom = (element: Element) => element.getBoundingClientRect().bottom;
    // A section is misjudged if its lower edge and that of its last child differ by more than 24
    // pixels. The class names are returned so that a failed test tells which ones.
    return sections.filter((each) => Math.abs(bottom(each) - bottom(each.lastElementChild!)) > 24).map((each) => each.className);
  });

test("a year is shown for everything, for one kind, and with what was ticked since", async () => {
  const page = await open({ userId: 7, year: 2025 }, { width: 360 });
  expect(await period(page)).toBe("2025 Hasta la fecha");
  // Days still to come are disabled. The 288th day of 2025 is 15 October, which is how far the
  // year has got here.
  expect(await screen(page).locator(".graphDay [data-text]:not(.disabled)").count()).toBe(288);
  expect(
    await screen(page)
      .locator("> .content")
      .evaluate((content) => content.scrollWidth),
  ).toBe(360);
  await expect.poll(() => misjudged(page)).toEqual([]);
  // Takes the number in front of the label; the last check of this test expects exactly one more.
  const plays = Number.parseInt((await counters(page))[0]!, 10);

  await part(page, "contentTabs").getByText("Películas").tap();
  await expect.poll(async () => (await counters(page))[0]).toMatch(/^\d+Películas$/);
  // Every section has tabs of its own; the set folds them into one value, so a single section left
  // on another kind would show.
  expect(new Set(await part(page, "contentHeader--tabs .active").allTextContents())).toEqual(new Set(["Películas"]));
  await expect.poll(() => part(page, "curiosities").textContent()).toContain("Primera película");
  await part(page, "curiosities").getByRole("button", { name: "Series", exact: true }).tap();
  await expect.poll(() => part(page, "curiosities").textContent()).toMatch(/Primer capítulo\s+\d+X\d\d/);

  // A turned phone draws the charts anew, each for the kind that it shows.
  await page.setViewportSize({ width: 800, height: 600 });
  // The window's 800 pixels less 36 for the margins; the old width would mean that the chart was
  // merely kept.
  await expect.poll(() => part(page, "weekStats svg").getAttribute("width")).toBe("764");
  expect(await part(page, "weekStats [fill='#1aab57']").count()).toBe(0);
  await expect.poll(() => misjudged(page)).toEqual([]);

  const times = part(page, "mostWatchedSeries .userStats--hoursValue");
  // Each tap goes on to the next unit. The first row is tapped and the fourth is read, so the
  // change must reach the whole list.
  for (const unit of [/^[\d.]+m$/, /^\d+h$/, /^\d+C$/, /^\d+\w \d+\w$/]) {
    await times.first().tap();
    await expect.poll(() => times.nth(3).textContent()).toMatch(unit);
  }
  const row = part(page, "mostWatchedSeries .userStats--fichasList--row").nth(2);
  // Read before the tap, then compared with the page that the large poster opens: choosing a row
  // has to change that poster.
  const title = await row.getAttribute("data-title");
  await row.locator(".userStats--fichasList--position").tap();
  await part(page, "mostWatchedSeries .userStats--poster").tap();
  await shown(page, "ficha").getByText(title!).first().waitFor();

  // The mark is made elsewhere in the app. The page loaded after it has other filters, so it must
  // bring the new count.
  await run(page, action("fichasJs.markFicha", await unmarkedFilm(page), "viewed"));
  await expect.poll(() => requests("mark_ficha")).toHaveLength(1);
  await load(page, { userId: 7 });
  await expect.poll(async () => (await counters(page))[0]).toBe(`${plays + 1}Reproducciones`);
});

/** Opens the catalogue's films, so that the app knows the one whose id this answers. */
async function unmarkedFilm(page: Page): Promise<number> {
  // The wait starts before the page is loaded, or a quick answer could be missed.
  const answer = page.waitForResponse(/\/explore\//);
  await run(page, action("mirvela.loadPage", "explore"));
  const { result } = await (await answer).json();
  await shown(page, "explore").locator(".fichas").first().waitFor();
  const titles: { id: number; isSerie: boolean; year: number; user: { marked: string } }[] = result.fichas ?? result;
  // Released before 2025 and not yet marked, so that marking it adds a play. If there is none, the
  // test fails here.
  return titles.find(({ isSerie, year, user }) => !isSerie && year < 2025 && !user.marked)!.id;
}

test("only the newest period is drawn, a failed one can be asked for again, and a rebuilt page keeps it", async () => {
  const page = await open({ userId: 7, all: true, year: false });
  expect(await period(page)).toBe("All Stats Todas las estadísticas hasta la fecha");
  await choosePeriod(page, "All Stats");
  // Choosing the period that is already shown asks for nothing.
  expect((await requests("user_stats")).map(({ parameters }) => parameters)).toMatchObject([{ all: "true", userId: "7" }]);

  await fail("user_stats", 500, 1);
  await choosePeriod(page, "2024");
  await page.locator(".snackbar").first().waitFor();
  // The failed period must not replace the one on screen, nor its title; choosing it again then
  // works.
  expect(await period(page)).toMatch("All Stats");
  await choosePeriod(page, "2024");
  await expect.poll(() => period(page)).toBe("2024 Resumen del año");

  const letGo = await holdBack(page, "user_stats");
  await choosePeriod(page, "2025...");
  // Listened for before the next choice, because that choice is what cancels the request for 2025.
  const givenUp = page.waitForEvent("requestfailed", (request) => request.url().includes("year=2025"));
  await choosePeriod(page, "2023");
  await givenUp;
  // Whatever comes of the held answer now is late and must not overwrite 2023.
  letGo();
  await expect.poll(() => period(page)).toBe("2023 Resumen del año");
  expect(await screen(page).locator(".linearLoading.active").count()).toBe(0);

  const asked = (await requests("user_stats")).length;
  // Eleven pages, each under a key of its own, are put on top so that the statistics page is taken
  // down. Going back as many times must rebuild it.
  const others = Array.from({ length: 11 }, (_, i) =>
    action("mirvela.loadPage", i % 2 ? "settings_ads" : "settings_night_mode_theme", `far${i}`),
  );
  await run(page, ...others);
  await run(page, ...others.map(() => action("mirvela.goBack", false, false)));
  await drawn(page);
  // The same number of requests as before: the rebuilt page uses what was loaded and keeps the
  // chosen period.
  expect([await period(page), (await requests("user_stats")).length]).toEqual(["2023 Resumen del año", asked]);
});

test("a private profile, a failed answer, a failed map and a member who has seen nothing", async () => {
  const page = await openSignedIn({ reducedMotion: "reduce" });
  await load(page, { userId: 18 });
  await screen(page).getByText("Este perfil es privado.").waitFor();
  await screen(page).getByLabel("Elegir año").tap();
  await screen(page).getByLabel("Compartir resumen").tap();
  // With nothing to show, neither the year nor the share button may open anything.
  expect(await page.locator(".dropdownMenu, .actionSheet").count()).toBe(0);

  // Each fails once, so the reload gets the statistics while the map's own failure must not stop
  // the rest from being drawn.
  await Promise.all([fail("user_stats", 500, 1), fail("wordmap", 500, 1)]);
  await load(page, { userId: 20 });
  await screen(page).getByText("Recargar").tap();
  await drawn(page);
  expect(await screen(page).locator(".userStats--contentItem > :empty").count()).toBe(0);
  expect(await part(page, "curiosities .userStats--fichas--empty").count()).toBe(4);
  // Sent straight to the button, without the checks a tap makes; zooming a map with no countries
  // must not raise an error.
  await screen(page).getByLabel("Acercar").dispatchEvent("click");

  await load(page, { userId: 20, all: true });
  await drawn(page);
  // The service would answer now, had it been asked again.
  expect(await screen(page).locator(".graphMap path").count()).toBe(0);
});

test("charts answer a long touch, and the map follows fingers", againstTheClock, async () => {
  const page = await open({ userId: 7, year: 2024 });
  const touch = await fingers(page);
  const tooltip = () => page.locator(".floatingMenu").last().innerText();
  const lift = async () => {
    await touch("touchEnd");
    // The old tooltip has to be gone before the next touch, or its text could be read in place of
    // the new one.
    await page.locator(".floatingMenu").waitFor({ state: "detached" });
  };

  // Counted from 0, so this is the 41st day: 31 in January and 10 in February.
  const day = await pointOf(screen(page).locator(".graphDay [data-text]").nth(40));
  await touch("touchStart", day);
  await expect.poll(tooltip).toMatch("10 de febrero de 2024");
  // Thirty pixels to the right are two columns of a week each, hence 14 days later.
  await touch("touchMove", { x: day.x + 30, y: day.y });
  await expect.poll(tooltip).toMatch("24 de febrero de 2024");
  await lift();
  // Index 9 is the tenth week, which in 2024 runs from 4 to 10 March.
  await touch("touchStart", await pointOf(part(page, "weekStats g > .transparent").nth(9)));
  await expect.poll(tooltip).toMatch("Semana 10 de 2024\n4 Mar - 10 Mar");
  await lift();
  await touch("touchStart", await pointOf(screen(page).locator("[data-text*='>Brasil<']"), 0.6, 0.4));
  await expect.poll(tooltip).toMatch("Brasil");
  await lift();

  const map = screen(page).locator(".graphMap");
  // Zoom and shift are spread over the map's group and its parent, so both transforms are
  // multiplied into one matrix: a is the scale, e the shift to the right. It is turned into a
  // plain object to be handed out of the page.
  const view = () =>
    map
      .locator("g")
      .evaluate(
        (world) => new DOMMatrix(`${world.parentElement!.style.transform} ${world.style.transform}`).toJSON() as DOMMatrix,
      );
  const { x, y } = await pointOf(map);
  const rest = await view();
  // The fingers start 60 pixels apart and end 180 apart, so the map must grow to 180 / 60 = 3
  // times its size.
  await touch("touchStart", { x: x - 30, y }, { x: x + 30, y });
  for (const apart of [50, 70, 90]) await touch("touchMove", { x: x - apart, y }, { x: x + apart, y });
  await touch("touchEnd");
  await expect.poll(async () => (await view()).a / rest.a).toBeCloseTo(3, 1);
  await drag(page, [60, y], [380, y]);
  // The drag covers 320 pixels, but the map stops with its left edge 32 from the side, so it can't
  // be pushed out of view.
  await expect.poll(async () => (await view()).e).toBe(32);
  await screen(page).getByLabel("Alejar").tap();
  // One step out divides the scale by 1.1, from 3 to about 2.73.
  expect((await view()).a / rest.a).toBeCloseTo(3 / 1.1, 1);
  await touch("touchStart", await pointOf(screen(page).locator("[data-text*='>México<']")));
  await expect.poll(tooltip).toMatch("México");
  await lift();

  await run(page, action("fichasJs.loadFicha", 1));
  await shown(page, "ficha").locator(".graph").waitFor({ state: "attached" });
  await shown(page, "ficha").getByRole("tab", { name: "Información" }).tap();
  const chart = shown(page, "ficha").locator(".graphContent");
  // One hundredth of the width from the left edge, which falls on the first chapter.
  await touch("touchStart", await pointOf(chart, 0.01));
  await expect.poll(() => page.locator(".graphHint").innerText()).toMatch("Cap: 1X01");
  await touch("touchEnd");
  await page.locator(".graphHint").waitFor({ state: "detached" });
});

const sizeOf = async (dataAddress: string) => {
  // The picture is the part after the comma of a data address, in base64.
  const { width, height } = await sharp(Buffer.from(dataAddress.split(",")[1]!, "base64")).metadata();
  return [width, height];
};

/** The pictures come from another origin, which lets them be read only when it is asked to, and stay in the phone's cache. */
async function picturesFromElsewhere(page: Page): Promise<void> {
  const own = await address();
  // Passes each picture on from the app's own server. The header that allows reading is sent just
  // to requests with an origin, and answers may be cached for a day, so a copy first loaded by a
  // plain image can't be read later from the cache.
  const elsewhere = createServer(async ({ url, headers }, response) => {
    const picture = await fetch(new URL(url!, own));
    response.setHeader("content-type", picture.headers.get("content-type")!).setHeader("cache-control", "max-age=86400");
    if (headers.origin) response.setHeader("access-control-allow-origin", "*");
    // unref() keeps this server from holding the process open once the tests are over.
    response.end(Buffer.from(await picture.arrayBuffer()));
  }).unref();
  await new Promise<void>((resolve) => elsewhere.listen(0, resolve));
  const { port } = elsewhere.address() as AddressInfo;
  // Runs before the app's scripts and rewrites the addresses in each text answer, so that the app
  // takes its pictures from the other server.
  await page.addInitScript(
    ([own, other]) => {
      const { get } = Object.getOwnPropertyDescriptor(XMLHttpRequest.prototype, "responseText")!;
      Object.defineProperty(XMLHttpRequest.prototype, "responseText", {
        get(this: XMLHttpRequest) {
          return get!.call(this).replaceAll(own, other);
        },
      });
    },
    [own, `http://127.0.0.1:${port}/`] as const,
  );
}

test("a story is chosen, coloured and shared; one that can't be drawn says so and leaves nothing behind", async () => {
  const page = await open({ userId: 7, year: 2024 }, { platform: "android", prepare: picturesFromElsewhere });
  const sheet = page.locator(".actionSheet");
  const shared = async (name: string) => {
    // Waits until the simulated phone has been called under this name, then takes the first
    // argument of the first such call.
    await page.waitForFunction((name) => window.simulatedPhone.called(name).length, name);
    return page.evaluate(
      (name) => window.simulatedPhone.called(name)[0]![0] as Record<string, string> & { files: string[] },
      name,
    );
  };
  await screen(page).getByLabel("Compartir resumen").tap();
  await expect.poll(() => sheet.locator(".userStatsStory").count()).toBe(8);
  await sheet.getByLabel("Rojo").tap();
  await sheet.getByRole("button", { name: "Series", exact: true }).tap();
  await expect.poll(() => sheet.locator("[data-share=genres]").textContent()).toMatch("Géneros de series más vistos");
  // Drags the first story 200 pixels to the left, at a height inside it; the next one must become
  // active.
  const { y } = (await sheet.locator("[data-share='']").boundingBox())!;
  await drag(page, [300, y + 200], [100, y + 200]);
  await sheet.locator("[data-share=stats_only].active").waitFor();

  await sheet.getByRole("button", { name: "Compartir", exact: true }).tap();
  const { message, files } = await shared("share.send");
  expect(message).toBe("2024 Resumen del año de Julia Marcos en Mirvela https://www.mirvela.example/user/7/stats/2024");
  expect(await sizeOf(files[0]!)).toEqual([1080, 1920]);
  const story = sharp(Buffer.from(files[0]!.split(",")[1]!, "base64"));
  // Raw bytes run from the top left pixel, so the first three are its red, green and blue. A clone
  // is used because the story is cut again below.
  const corner = await story.clone().raw().toBuffer();
  // A precision of -0.6 allows a difference of just under 2 per channel (10^0.6 / 2), which leaves
  // room for compression.
  expect([...corner.subarray(0, 3)]).toEqual([0xa7, 0x23, 0x11].map((channel) => expect.closeTo(channel, -0.6)));
  const poster = await story.extract({ left: 220, top: 570, width: 100, height: 150 }).toBuffer();
  // A flat colour has a deviation near 0; more than 20 means that a poster was really drawn there,
  // and so could be read from the other origin.
  expect((await sharp(poster).stats()).channels[0]!.stdev).toBeGreaterThan(20);

  await sheet.getByText("Instagram Stories").tap();
  const { stickerImage, backgroundImage } = await shared("share.instagramStory");
  // The sticker's height depends on what it holds, so its width alone is checked.
  expect([(await sizeOf(stickerImage!))[0], await sizeOf(backgroundImage!)]).toEqual([1000, [1080, 1920]]);

  await page.evaluate(() => {
    // Makes the last step of drawing fail, when the copy to be drawn and the loading bar already
    // exist; both must be cleared away.
    HTMLCanvasElement.prototype.toDataURL = () => {
      throw new Error("No memory for the picture");
    };
  });
  await sheet.getByRole("button", { name: "Compartir", exact: true }).tap();
  await page.getByText("No se ha podido crear la imagen").waitFor();
  expect(await page.locator("body > .instagramStory--capture, .linearLoading.active").count()).toBe(0);
});
