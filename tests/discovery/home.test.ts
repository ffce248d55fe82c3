/*
 * Checks the signed-in home: its strips, carousel, TV section and section order, and how it
 * starts, reloads and recovers when parts of it are refused. Several tests begin with openHome,
 * which gives them a home at rest, then act by touch or through the app's globals and poll the
 * screen until it has changed. Others count requests, to show that home is asked for once or not
 * at all. Refusals and altered answers are set up before the sign-in or reload that is to meet
 * them.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { againstTheClock, drag } from "../support/finger.ts";
import { openApp, openSignedIn, run, shown, signIn } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { address } from "../support/serve.ts";
import { fail, refuse, requests, reset } from "../support/service.ts";

beforeEach(reset);

const home = (page: Page) => shown(page, "home");
const headings = (page: Page) => home(page).locator("section > .subHeader > h2").allTextContents();

async function openHome(): Promise<Page> {
  const page = await openSignedIn();
  await home(page).locator(".homeSection--popular").waitFor();
  await atRest(page);
  return page;
}

test("somebody ticks off his next episode, looks through the strips and puts the sections in his own order", async () => {
  const page = await openHome();
  const next = home(page).locator(".homeContent--episode--pending .fichas").first();
  const before = await next.locator(".episode").innerText();
  await next.locator(".markEpisode").tap();
  await page
    .locator(".actionSheet")
    .getByText(/^Marcar/)
    .first()
    .tap();
  await expect.poll(() => next.locator(".episode").innerText()).not.toBe(before);

  const highlighted = home(page).locator(".homeHeaderOpen > span").first();
  expect(await highlighted.innerText()).toBe("Siguiente capítulo pendiente: 2X04");
  await home(page).locator(".homeHeaderOpen").first().tap();
  await shown(page, "ficha").getByRole("tab", { name: "Capítulos" }).tap();
  // Marking the episode on the title's page must reach the home behind it: 2X04 becomes 2X05 on
  // going back.
  await shown(page, "ficha").locator(".fichaEpisodeSeen.pending").tap();
  await run(page, "mirvela.goBack()");
  await expect.poll(() => highlighted.innerText()).toBe("Siguiente capítulo pendiente: 2X05");

  const films = home(page).locator(".homeContent--movie--pending");
  // The strip is as wide as if all its titles were there, at 142 pixels each, while 12 are built:
  // a scroll width of 2840 would mean 20.
  const count = await films.evaluate((strip) => Math.floor(strip.scrollWidth / 142));
  expect(count).toBeGreaterThan(12);
  expect(await films.locator(".fichas").count()).toBe(12);
  await films.evaluate((strip) => {
    strip.scrollIntoView({ block: "center" });
    // The browser clamps this to the strip's end, where the remaining titles must be built. The
    // strip is brought into view first.
    strip.scrollLeft = strip.scrollWidth;
  });
  await expect.poll(() => films.locator(".fichas").count()).toBe(count);
  await home(page).locator(".header:not(.transparent)").waitFor();
  await home(page).getByRole("tab", { name: "Documentales" }).tap();
  await home(page).locator(".tab--home--documentary .showImage").first().waitFor();

  // Home is emptied behind so many pages, and built anew.
  const far = Array.from({ length: 11 }, (_, i) => `mirvela.loadPage("settings_ads", "far${i}")`);
  await run(page, ...far, 'mirvela.bottomNavigationGo("home")');
  await home(page).locator(".header.transparent").waitFor();
  await home(page).locator(".homeSection--popular").scrollIntoViewIfNeeded();
  await home(page).locator(".header:not(.transparent)").waitFor();

  await run(page, 'mirvela.loadPage("settings_home_order")');
  await shown(page, "settings_home_order").getByText("Actividad").waitFor();
  await atRest(page);
  const row = await shown(page, "settings_home_order").getByText("Actividad").boundingBox();
  await drag(page, [200, row!.y + 10], [200, 100], { rest: 900 });
  await expect.poll(() => shown(page, "settings_home_order").locator(".listText").first().innerText()).toBe("Actividad");
  await run(page, "mirvela.goBack()");
  await expect.poll(async () => (await headings(page)).slice(0, 2)).toEqual(["Actividad", "TV"]);
  // Home was built twice in this test, yet the affinity is asked for once.
  expect(await requests("generate_affinity")).toHaveLength(1);
});

test("the carousel follows a swipe, and a touch that the system takes away changes nothing", againstTheClock, async () => {
  const page = await openHome();
  // A slide is the current one when its left edge is at x 0. The swipe of 220 pixels to the left
  // brings slide 1, and the cancelled one must leave it in place.
  const isAt = (slide: number) =>
    expect.poll(async () => (await home(page).locator(`.homeHeaderItem--${slide}`).boundingBox())!.x).toBe(0);
  await drag(page, [300, 120], [80, 120]);
  await isAt(1);
  await drag(page, [300, 120], [80, 120], { cancelled: true });
  await isAt(1);
  await page.touchscreen.tap(200, 100);
  await shown(page, "ficha").waitFor();
});

test("the TV section goes from day to day, and takes back a day or marks that the service did not answer", async () => {
  const page = await openHome();
  const day = () => home(page).locator(".homeTvFichasDay > span").innerText();
  const asked = async () => (await requests("upcoming_tv_broadcasts")).at(-1)!.parameters;
  const told = page.locator(".snackbar").getByText("Descartar");
  expect(await home(page).locator(".tvFichas:visible").count()).toBe(4);
  await home(page).locator(".homeButton--tvFichas").tap();
  expect(await home(page).locator(".tvFichas:visible").count()).toBeGreaterThan(4);

  await fail("upcoming_tv_broadcasts", 500, 1);
  await home(page).getByLabel("Día siguiente").tap();
  await told.tap();
  // Had the failed day been kept, this second tap would lead past tomorrow; "Mañana" shows that it
  // was taken back.
  await home(page).getByLabel("Día siguiente").tap();
  await expect.poll(day).toMatch(/^Mañana/);

  // In the first round the service fails and the mark must come back, or the second round would
  // find no active item to tap. The second goes through, still on the day after today, with 11
  // marks left.
  for (const fails of [true, false]) {
    if (fails) await fail("upcoming_tv_broadcasts", 500, 1);
    await home(page).getByLabel("Elegir marcas").tap();
    await page.locator(".dropdownMenuItem--typeMarked--2-1.active").tap();
    await page.locator(".dropdownMenuItem--typeMarked--2-1:not(.active)").waitFor();
    await page.touchscreen.tap(10, 500);
    if (fails) await told.tap();
  }
  await expect.poll(asked).toMatchObject({ save: "1", daysToAdd: "1" });
  expect(Object.values((await asked()).typeMarked!)).toHaveLength(11);

  await run(page, "mirvela.reloadPage()");
  await expect.poll(day).toMatch(/^Hoy/);
  await home(page).getByLabel("Día anterior").tap();
  await expect.poll(day).toMatch(/^Ayer/);
});

test("a part that fails shows nothing of the user before and keeps what this one had; a failed start can be tried again", async () => {
  const page = await openHome();
  await run(page, "mirvela.logout()");
  await refuse("my_fichas", 50);
  await refuse("upcoming_tv_broadcasts", 50);
  await fail("multi_requests", 500, 1);
  // Another user signs in after the refusals are set, so the first one's lists must not fill the
  // refused sections. The headings stand all the same, but a single section has content.
  await signIn(page, "nerea");
  await home(page).getByRole("button", { name: "Recargar" }).tap();
  const names = ["TV", "Capítulos pendientes", "Películas pendientes", "Actividad", "Lo más popular de la semana"];
  await expect.poll(() => headings(page)).toEqual(names);
  expect(await home(page).locator("section:has(.fichas, .tvFichas)").count()).toBe(1);

  const titles = () => home(page).locator(".homeHeaderItem--0 strong, .homeSection--popular .title").allTextContents();
  const known = await titles();
  expect(known.length).toBeGreaterThan(5);
  for (const part of ["highlighted_content", "popular_fichas", "activity"]) await refuse(part, 50);
  await Promise.all([page.waitForResponse("**/multi_requests/**"), run(page, "mirvela.reloadPage()")]);
  await home(page).locator(".linearLoading.active").waitFor({ state: "detached" });
  // The refused parts keep the titles read before the reload. Waiting for the answer and for the
  // loading line to go keeps the comparison from being made too early.
  expect(await titles()).toEqual(known);
});

test("a stored user's home is asked for once, before its script has come; a refused session leads to the login", async () => {
  const page = await openHome();
  let letGo!: () => void;
  const asked = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  // The screens script waits for letGo, while the request for home must go out without it.
  await page.route(/assets\/screens-.*\.js/, (route) => asked.then(() => route.continue()));
  // Waits just for the commit, as the load event could wait for the held script.
  await page.reload({ waitUntil: "commit" });
  await expect.poll(async () => (await requests("popular_fichas")).length).toBe(2);
  letGo();
  await home(page).locator(".homeSection--popular").waitFor();
  // One request from openHome and one from the reload: the script must use the answer already
  // asked for and not ask a third time.
  expect(await requests("popular_fichas")).toHaveLength(2);

  await refuse("multi_requests", 3);
  await page.reload();
  await shown(page, "login").waitFor();
  await page.getByText("Continuar sin una cuenta").tap();
  await shown(page, "explore").waitFor();
});

test("a link starts the app without home, and a shortcut on top of it, with the floating tabs over both", async () => {
  const page = await openSignedIn({ platform: "android" });
  // Takes the first number in the card's class, such as 10 from "ficha--10", as the title's id.
  const [title] = (await home(page).locator(".homeSection--popular .fichas").first().getAttribute("class"))!.match(/\d+/)!;
  await run(page, `fichasJs.addToFloatTab(${title})`);
  await expect.poll(() => requests("add_ficha_in_tab")).toHaveLength(1);
  const asked = async () => (await requests("highlighted_content")).length;
  const start = async (how: string) => {
    await page.goto(`${await address()}?platform=android&${how}`);
    await shown(page, "ficha").waitFor();
  };
  await start("link=ficha,https://www.mirvela.example/el-faro-f12");
  // Still the one request from the sign-in: a link alone does not ask for home. The shortcut below
  // does, which makes 2.
  expect(await asked()).toBe(1);
  await start(`shortcut=fichasJs.loadFicha(${title})`);
  await page.locator(".floatTabItem").waitFor();
  expect(await asked()).toBe(2);
  // The mark is set on the title's page that covers home; the card beneath must show it on return.
  await run(page, `fichasJs.markFicha(${title}, "favorite")`, "mirvela.goBack()");
  await expect.poll(() => home(page).locator(`.ficha--${title} .marked`).first().getAttribute("alt")).toBe("Favorita");
});

test("the service's message shows once in a run, also in an outage, without the scripts in it", async () => {
  const page = await openApp();
  const message = { id: 1, times: 5, title: "Aviso", text: "<b>Hola</b><img src=x onerror=alert(1)>" };
  let others = ["highlighted_content", "popular_fichas", "upcoming_tv_broadcasts", "activity", "my_fichas", "user_tabs"];
  await page.route("**/multi_requests/**", (route) => {
    // Answers in the service's place: the names in others are refused, and the message is
    // delivered each time.
    const refused = others.map((name) => ({ source: { page: name }, page: { error: { code: 50 } } }));
    const answered = { source: { page: "system_messages" }, page: { result: { messages: [message] } } };
    return route.fulfill({ json: { result: [...refused, answered] } });
  });
  await signIn(page);
  // The onerror must be gone while the tags stay. The class is optional, because "x" gives no
  // image and the page may or may not have noticed that yet.
  expect(await page.getByRole("dialog").innerHTML()).toMatch(/<b>Hola<\/b><img src="x"( class="isLost")?>/);
  await page.getByRole("dialog").getByText("Cerrar").tap();
  await home(page).getByRole("button", { name: "Recargar" }).waitFor();
  others = [];
  // The old header is taken out of the document, so the one awaited after the reload must be newly
  // built. The same message comes again with that reload, but no dialog may open.
  await home(page)
    .locator(".homeHeader")
    .evaluate((header) => header.remove());
  await run(page, "mirvela.reloadPage()");
  await home(page).locator(".homeHeader").waitFor();
  expect(await page.locator(".dialog:not(.hide)").count()).toBe(0);
});
