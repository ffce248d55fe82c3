/*
 * Tests the frame around the pages in a real browser: bars, header, pulling to reload, endless
 * lists, theme and the choice of bottom buttons. Gestures are drags of a simulated finger, and
 * other steps call the app's own functions by script. Movements and redraws take time, so results
 * are mostly polled, and a check that something did not happen comes after a pause. Steps within a
 * test build on one another, since scroll position, theme and chosen buttons carry over from one
 * to the next.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { againstTheClock, drag } from "../support/finger.ts";
import { openApp, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";

/**
 * Reads the vertical shift in pixels from the transform: 0 is fully shown, and -56 is moved up by
 * 56. With no transform the matrix is the identity, which also gives 0.
 */
const headerMoved = (page: Page) =>
  page.locator(".mainPage > .headerOverflow").evaluate((header) => new DOMMatrix(getComputedStyle(header).transform).m42);
/**
 * Rounded because scrollTop can be a fraction.
 */
const scrollPosition = (page: Page) => page.locator(".mainPage > .content").evaluate((content) => Math.round(content.scrollTop));

test("the bottom bar opens main screens, keeps them, and asks for an account where one is needed", async () => {
  const page = await openExplore();
  const bar = page.locator(".bottomNavigation");
  const current = bar.locator("[aria-current=page]");
  await expect.poll(() => current.innerText()).toContain("Explorar");
  // An offset to recognise the page by: a newly drawn one would start at 0, so finding 80 again
  // later means that it was kept.
  await page.locator(".mainPage > .content").evaluate((content) => content.scrollTo(0, 80));

  await bar.getByText("Novedades").tap();
  await page.locator(".mainPage.pageName--vod_list").waitFor();
  await expect.poll(() => current.innerText()).toContain("Novedades");
  await bar.getByText("Explorar").tap();
  await page.locator(".mainPage.pageName--explore").waitFor();
  expect(await scrollPosition(page)).toBe(80);

  await bar.getByText("Inicio").tap();
  await page.getByText("Requiere una cuenta").waitFor();
  // The question about an account must not have replaced the page below it.
  expect(await page.locator(".mainPage.pageName--explore").count()).toBe(1);
});

test("the bars of the phone are kept clear of", async () => {
  const page = await openExplore({ platform: "android" });
  // The gap between the element's lower edge and that of the window; 24 means that the phone's bar
  // has its room.
  const bottom = (selector: string) =>
    page.locator(selector).evaluate((element) => innerHeight - element.getBoundingClientRect().bottom);
  await expect.poll(() => bottom(".bottomNavigation")).toBe(24);
  expect(await page.locator(".mainPage > .headerOverflow").evaluate((header) => header.getBoundingClientRect().top)).toBe(24);

  await page.setViewportSize({ width: 844, height: 390 });
  // Loads the app anew in landscape with other insets. The 48 is the one that matters here, at the
  // right edge.
  await page.goto(new URL("?platform=android&insets=24,48,0,0", page.url()).href);
  const right = (name: string) =>
    page
      .locator(".mainPage")
      .getByLabel(name)
      .evaluate((button) => innerWidth - button.getBoundingClientRect().right);
  // At least 48, not exactly, since a button may stand further in than the inset asks.
  await expect.poll(() => right("Filtrar")).toBeGreaterThanOrEqual(48);
  expect(await right("Buscar")).toBeGreaterThanOrEqual(48);
});

test("in a computer's window the scroll bars leave the titles their room", async () => {
  // Without touch the test has to click, as Playwright's tap needs a context that has it.
  const page = await openApp({ isMobile: false, hasTouch: false });
  await page.getByText("Continuar sin una cuenta").click();
  const content = page.locator(".mainPage.pageName--explore > .content");
  await content.locator(".fichas").first().waitFor();
  // clientWidth does not count a scroll bar that takes up room, so the full 390 shows that the
  // titles lose nothing to it.
  expect(await content.evaluate(({ clientWidth }) => clientWidth)).toBe(390);
});

test(
  "the header follows the scroll, comes to rest, and is never hidden above content that was not passed",
  againstTheClock,
  async () => {
    const page = await openExplore({ height: 640 });
    await page.locator(".mainPage .fichas").first().waitFor();
    await page.locator(".loadinApp").waitFor({ state: "detached" });
    // Some pixels of each drag only tell the browser that it is one. The finger stops before it lifts, so nothing flies on.
    const scroll = async (from: number, to: number) => {
      await drag(page, [200, from], [200, to], { steps: 6, rest: 100 });
      await atRest(page, { after: 300 });
    };
    // The finger moves up by 50 at most, less than the header's height of 56. Header and content
    // must both go on to 56, so that no empty strip is left between them.
    await scroll(400, 350);
    await expect.poll(() => headerMoved(page)).toBe(-56);
    await expect.poll(() => scrollPosition(page)).toBe(56);
    await scroll(300, 350);
    await expect.poll(() => headerMoved(page)).toBe(0);
    // At most 28 pixels, half of the header, and fewer once the browser has taken its share. The
    // header comes back, but the content must not be pulled to the top with it.
    await scroll(400, 372);
    await expect.poll(() => headerMoved(page)).toBe(0);
    expect(await scrollPosition(page)).toBeGreaterThan(20);
  },
);

test("a long pull down at the top of a page reloads it; nothing else does", async () => {
  const page = await openExplore();
  const content = page.locator(".mainPage .fichas").first();
  // Marks the element itself. A reload draws a new one without the attribute, which tells the two
  // apart even when their content is the same.
  const mark = () => content.evaluate((element) => element.setAttribute("data-old", ""));
  const isOld = () => content.evaluate((element) => element.hasAttribute("data-old"));
  const bar = page.locator(".mainPage > .linearReloading > div");
  await mark();
  // Three pulls that must not reload: one of 200 pixels, too short; one of 400 that is cancelled;
  // and one of 400 that starts with the page scrolled down by 40.
  await drag(page, [200, 200], [200, 400]);
  await drag(page, [200, 200], [200, 600], { cancelled: true });
  await page.locator(".mainPage > .content").evaluate((content) => content.scrollTo(0, 40));
  await drag(page, [200, 200], [200, 600]);
  // This matrix is a horizontal scale of 0, so the strip that shows the pull has gone back
  // completely.
  await expect.poll(() => bar.evaluate((strip) => getComputedStyle(strip).transform)).toBe("matrix(0, 0, 0, 1, 0, 0)");
  expect(await isOld()).toBe(true);
  // The last pull scrolled the page to its top, which the next one needs: same length, but now it
  // reloads.
  await expect.poll(() => scrollPosition(page)).toBe(0);
  await drag(page, [200, 200], [200, 600]);
  await expect.poll(isOld).toBe(false);
});

test("an endless list asks for one part at a time, and again after a failure", async () => {
  const page = await openExplore();
  const index = Number(await page.locator(".mainPage").getAttribute("data-page-index"));
  // Puts a list of known height in place of the page's own. Its function only sets a class, so a
  // call leaves a trace without loading anything.
  await page.locator(".mainPage > .content").evaluate((content) => {
    content.innerHTML = `<div style="height: 3000px"></div><div class="asked"></div>
      <div class="infiniteScroll" function="$('.asked').addClass('yes')"><div style="height: 36px"></div></div>`;
  });
  // Scrolls until the window's height and the given distance are left of the 3000 pixels: in a
  // window of 844, a distance of 600 gives 1556 and 0 gives 2156.
  const toEnd = (distance: number) =>
    page
      .locator(".mainPage > .content")
      .evaluate((content, distance) => content.scrollTo(0, 3000 - innerHeight - distance), distance);
  // Reading also clears the trace, so a later true stands for a new call and not for one already
  // seen.
  const asked = () =>
    page.locator(".asked").evaluate((element) => {
      const was = element.classList.contains("yes");
      element.classList.remove("yes");
      return was;
    });
  await run(page, `mirvela.activeInfiniteScroll(${index}, true)`);
  await toEnd(600);
  await atRest(page, { after: 1200 });
  expect(await asked()).toBe(false);
  await toEnd(0);
  await expect.poll(asked).toBe(true);
  // Still near the end, but the part asked for has not been reported as done, so no second call
  // may follow.
  await toEnd(50);
  await atRest(page, { after: 100 });
  expect(await asked()).toBe(false);

  // Frees the list as the app would after a failure; from then on the end may ask again.
  await run(page, `mirvela.freeInfiniteScroll(${index})`);
  await atRest(page, { after: 1000 });
  await toEnd(0);
  await expect.poll(asked).toBe(true);

  // The list is freed while another page lies over it. Coming back must be enough to make it ask,
  // as nothing is scrolled here.
  await run(page, `mirvela.loadPage("lists")`, `mirvela.freeInfiniteScroll(${index})`, "mirvela.goBack()");
  await expect.poll(asked).toBe(true);
});

test("the theme follows the phone, or the user's own choice", async () => {
  const page = await openExplore({ platform: "android" });
  // Takes out the class that has nothing to do with the theme; an empty string is then the light
  // one.
  const theme = () => page.locator("html").evaluate((root) => root.className.replace("disableAnimations", "").trim());
  const phoneTurns = (dark: boolean) => page.evaluate((dark) => window.simulatedPhone.dark(dark), dark);
  const choose = async (text: string) => {
    await run(page, "mirvela.nightModePopup()");
    // Without the exact match 'Activado' would also fit longer texts that contain it.
    await page.locator(".dialog").getByText(text, { exact: true }).tap();
    await page.locator(".dialog").getByText("Cerrar").tap();
    // The next choice opens a dialog of its own, and two at once would make the locator ambiguous.
    await page.locator(".dialog").waitFor({ state: "detached" });
  };
  await phoneTurns(true);
  await expect.poll(theme).toBe("nightMode blueTheme");

  // The signs are light on a title's cover, and dark on the light ground of what lies over that.
  const signs = () => page.locator(".simulatedScreen").evaluate((screen) => (screen as HTMLElement).style.color);
  const [light, dark] = ["rgb(255, 255, 255)", "rgb(0, 0, 0)"];
  await run(page, "fichasJs.loadFicha(1)");
  await page.locator(".mainPage .fichaRating").waitFor();
  // The menu opens over the cover and then the phone turns light, so the signs must follow the
  // menu's ground and return to the cover's when it closes.
  await run(page, "mirvela.leftMenu(true)");
  await phoneTurns(false);
  await expect.poll(signs).toBe(dark);
  await run(page, "mirvela.leftMenu(false)");
  await expect.poll(signs).toBe(light);
  await page.locator(".mainPage .fichaRating").tap();
  await expect.poll(signs).toBe(dark);
  // Back closes what lies over the enlarged stars, and leaves them.
  await run(page, "mirvela.leftMenu(true)", "mirvela.goBack()");
  await page.locator(".darkenApp").waitFor({ state: "hidden" });
  // Taps near the corner of the background, away from its middle, to close the enlarged stars.
  await page.locator(".ratingContentZoomBackground.active").tap({ position: { x: 20, y: 20 } });
  await expect.poll(signs).toBe(light);
  await run(page, "mirvela.goBack()");
  await phoneTurns(true);

  await choose("Activado");
  await choose("Tema negro");
  // The phone turns light, but the user's own choice has to hold against it.
  await phoneTurns(false);
  await expect.poll(theme).toBe("nightMode blackTheme");
  // Looks at the last call only, since earlier themes have coloured the navigation bar too.
  expect((await page.evaluate(() => window.simulatedPhone.called("navigationBar.background"))).at(-1)).toEqual([
    "#292929",
    false,
    true,
  ]);

  // The phone is dark before its setting is chosen again, so the turn to light is a real change
  // that the app has to follow.
  await phoneTurns(true);
  await choose("Usar la configuración del dispositivo");
  await phoneTurns(false);
  await expect.poll(theme).toBe("");

  // Only the night mode is chosen here. That it comes back black, even after a reload, shows that
  // the earlier choice of black was kept.
  await choose("Activado");
  await page.reload();
  await page.locator(".mainPage.pageName--explore").waitFor();
  expect(await theme()).toBe("nightMode blackTheme");
});

test("the user chooses three to five buttons of the bottom bar and their order, or does without it", async () => {
  const page = await openSignedIn({ height: 1000 });
  await run(page, "mirvela.loadPage('settings_bottom_navigation')");
  const labels = () => page.locator(".bottomNavigationLabel").allInnerTexts();
  const row = (name: string) => page.locator(".listSort", { hasText: name });
  const tick = (name: string) => row(name).locator(".checkbox").tap();
  const first = ["Inicio", "Tus fichas", "Explorar", "Novedades", "Actividad"];
  await expect.poll(labels).toEqual(first);

  // Five are chosen already, so a sixth is refused and its box stays empty.
  await tick("Calendario");
  await page.getByText("Máximo 5").waitFor();
  expect(await row("Calendario").locator(".checkbox.active").count()).toBe(0);
  await tick("Explorar");
  await tick("Actividad");
  // Two have been taken away and three are left, so this one is refused and 'Inicio' stays in the
  // bar.
  await tick("Inicio");
  await page.getByText("Mínimo 3").waitFor();
  await expect.poll(labels).toEqual(["Inicio", "Tus fichas", "Novedades"]);

  const [from, to] = [(await row("Inicio").boundingBox())!, (await row("Explorar").boundingBox())!];
  // Drops 'Inicio' on the row of 'Explorar', which is no longer ticked. In the bar this shows only
  // as 'Inicio' coming after 'Tus fichas'.
  await drag(page, [100, from.y + 20], [100, to.y + 30], { rest: 400 });
  await run(page, "mirvela.goBack()");
  await expect.poll(labels).toEqual(["Tus fichas", "Inicio", "Novedades"]);

  await run(page, "mirvela.loadPage('settings_bottom_navigation')");
  await shown(page, "settings_bottom_navigation").getByRole("switch").tap();
  await page.reload();
  await page.locator(".mainPage.pageName--home").waitFor();
  // isVisible answers at once without waiting, so the bar gets time to appear before it is said to
  // be missing.
  await atRest(page, { after: 500 });
  expect(await page.locator(".bottomNavigation").isVisible()).toBe(false);
});
