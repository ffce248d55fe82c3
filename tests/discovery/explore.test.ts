/*
 * Checks the catalogue page and its filter panel: what the user picks, what the service is then
 * asked, and how tabs, chips, badges and suggestions agree with it. Choices made in the panel are
 * gathered while it is open and asked for when it closes, so the tests go through openPanel and
 * tapBeside and then read the last request with asked. Some tests let a request fail, hold an
 * answer or change it on the way, to see that the titles on screen and the selected tab stay in
 * step.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { drag } from "../support/finger.ts";
import { holdAnswer, holdBack, openApp, openExplore, openSignedIn, run } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { fail, requests, reset } from "../support/service.ts";

beforeEach(reset);

const cards = (page: Page) => page.locator(".mainPage .fichas");
const panel = (page: Page) => page.locator(".rightMenu");
const years = (page: Page) => page.locator(".mainPage .fichas .year").allInnerTexts();
const badge = (page: Page, name: string) => page.locator(`.mainPage .${name}.active`).count();

const openPanel = async (page: Page) => {
  await page.locator(".mainPage").getByRole("button", { name: "Filtrar" }).tap();
  await atRest(page, { after: 400 });
};
/** Closes the panel, or a menu over it, as a tap beside it does. */
const tapBeside = async (page: Page) => {
  // The point lies near the left edge and has to stay clear of the right-hand menu. With a menu
  // open over the panel, it takes two such taps to get back to the page.
  await page.touchscreen.tap(10, 600);
  await atRest(page, { after: 400 });
};

/** What the catalogue was last asked with, and how often it was asked. */
async function asked(): Promise<{ times: number; last: Record<string, unknown> }> {
  const all = await requests("explore");
  // The limit is left out so that exact comparisons do not hang on the size of a page. At least
  // one request must have come, as an empty list has no last one.
  const { limit: _limit, ...last } = all.at(-1)!.parameters;
  return { times: all.length, last };
}

test("somebody finds a Spanish comedy of the nineties on a site, marks one title and rates another", async () => {
  const page = await openSignedIn();
  await page.locator(".bottomNavigation").getByText("Explorar").tap();
  await cards(page).first().waitFor();

  await openPanel(page);
  for (const [group, choice] of [
    ["Disponibilidad", "Butaca+"],
    ["Géneros", "Comedia"],
    ["País", "España"],
  ] as const) {
    await panel(page).locator(".rightMenuGroup", { hasText: group }).locator(".select").tap();
    await page.getByRole("menuitem", { name: choice }).tap();
    // Closes just the menu of choices; the panel stays open for the next group, and the tap after
    // the loop closes it.
    await tapBeside(page);
  }
  await panel(page).getByRole("button", { name: "Años 1990" }).tap();
  expect(await panel(page).locator(".rangeValue--year").innerText()).toBe("1990 - 1999");
  await tapBeside(page);

  // Each year is cut to three digits, "1994" to "199", and the set folds equal ones, so a lone
  // "199" means that every title shown is of the nineties.
  await expect.poll(async () => new Set((await years(page)).map((year) => year.slice(0, 3)))).toEqual(new Set(["199"]));
  expect((await asked()).last).toMatchObject({
    available: { 0: "2" },
    genres: { 0: "6" },
    country: { 0: "1" },
    fromYear: "1990",
  });
  await cards(page).first().locator(".marked").tap();
  await page.locator(".actionSheet").getByText("Pendiente", { exact: true }).tap();
  await page.locator(".actionSheet").waitFor({ state: "detached" });
  await cards(page).nth(1).locator(".rating").tap();
  const bar = page.getByRole("dialog").locator(".ratingContent");
  await bar.tap();
  await atRest(page, { after: 300 });
  // The box is measured once the bar is at rest, as the drag works with screen coordinates: from
  // 10 pixels inside the left edge to 78 percent of the width.
  const { x, y, width } = (await bar.boundingBox())!;
  await drag(page, [x + 10, y + 10], [x + 0.78 * width, y + 10]);
  await expect.poll(async () => [...(await requests("mark_ficha")), ...(await requests("rating_ficha"))].length).toBe(2);
});

test("what is chosen in the panel waits for its end, and order and type apply at once with it", async () => {
  const page = await openExplore();
  await cards(page).first().waitFor();
  await openPanel(page);
  await tapBeside(page);
  await page.getByRole("tab", { name: "Todo" }).tap();
  // Closing an unchanged panel and tapping the tab already selected must ask nothing: the one
  // request is that which filled the page.
  expect((await asked()).times).toBe(1);

  await openPanel(page);
  await panel(page).getByText("HD", { exact: true }).tap();
  // Going back in the history closes the panel. The HD chosen there must still be waiting after
  // two other pages were visited, without a request of its own, so the count stays at 1.
  await page.evaluate(() => history.back());
  await page.locator(".bottomNavigation").getByText("Novedades").tap();
  await page.locator(".mainPage.pageName--vod_list .tile").first().tap();
  await page.locator(".mainPage.pageName--vod .fichas").first().waitFor();
  await page.evaluate(() => history.back());
  await page.locator(".mainPage.pageName--vod_list").waitFor();
  await page.evaluate(() => history.back());
  await page.locator(".mainPage.pageName--explore").waitFor();
  await openPanel(page);
  expect(await panel(page).locator(".chip.active").allInnerTexts()).toEqual(["HD"]);
  await page.evaluate(() => history.back());
  await page.locator(".rightMenu.active").waitFor({ state: "detached" });
  await atRest(page, { after: 400 });
  expect((await asked()).times).toBe(1);

  await page.getByRole("button", { name: "Ordenar" }).tap();
  await page.getByText("Mejor valoradas").tap();
  // Choosing an order sends the waiting HD along. The comparison is exact, so no other filter may
  // slip in.
  await expect
    .poll(async () => (await asked()).last)
    .toEqual({
      availableQuality: "hd",
      order: "best_rating_reliable",
      start: "0",
    });
  expect([await badge(page, "orderBadge"), await badge(page, "filtersBadge")]).toEqual([1, 1]);
  await page.getByRole("tab", { name: "Series" }).tap();
  await expect.poll(async () => (await asked()).last).toMatchObject({ fichaType: "1", availableQuality: "hd" });

  await openPanel(page);
  await panel(page).getByRole("button", { name: "Quitar todos los filtros" }).tap();
  expect(await panel(page).locator(".resetFilter.active").count()).toBe(0);
  // Removing the filters spares the type, which also has a tab, and the order. The request on
  // closing carries both, and the filter badge goes out while the order badge stays.
  expect(await panel(page).locator(".chip.active").allInnerTexts()).toEqual(["Series"]);
  await tapBeside(page);
  await expect.poll(async () => (await asked()).last).toEqual({ fichaType: "1", order: "best_rating_reliable", start: "0" });
  expect([await badge(page, "orderBadge"), await badge(page, "filtersBadge")]).toEqual([1, 0]);
});

test("suggested filters and the panel's own controls say the same", async () => {
  const page = await openExplore();
  await cards(page).first().waitFor();
  await openPanel(page);
  const suggested = panel(page).locator(".shortcutsFilters");
  const lit = () => suggested.locator(".active").allInnerTexts();
  const genres = panel(page).locator(".rightMenuGroup", { hasText: "Géneros" });

  await suggested.getByText("Comedia").tap();
  await suggested.getByText("Más de 7").tap();
  expect(await genres.locator(".text").innerText()).toBe("Comedia");
  expect(await panel(page).locator(".rangeValue--rating").innerText()).toBe("7.0+ ★");

  await genres.locator(".select").tap();
  // A second tap on a chosen genre leaves it out instead of freeing it: its suggestion goes dark,
  // and the text strikes it through beside the chosen Drama.
  await page.getByRole("menuitem", { name: "Comedia" }).tap();
  expect(await lit()).toEqual(["Más de 7"]);
  await page.getByRole("menuitem", { name: "Drama" }).tap();
  expect(await lit()).toEqual(["Drama", "Más de 7"]);
  await tapBeside(page);
  expect(await genres.locator(".text").innerHTML()).toBe("<s>Comedia</s> | Drama");

  const line = panel(page).locator(".rightMenuGroup", { hasText: "Valoración" }).locator(".rangeLine");
  await line.scrollIntoViewIfNeeded();
  const track = (await line.boundingBox())!;
  // Starts two thirds along the line, where the handle for 7 is to be grabbed, and ends 5 pixels
  // beyond the left end, which takes the rating filter away.
  await drag(page, [track.x + track.width * 0.667, track.y], [track.x - 5, track.y]);
  expect(await lit()).toEqual(["Drama"]);
  await genres.getByRole("button", { name: "Quitar filtro" }).tap();
  expect(await lit()).toEqual([]);
  expect(await genres.locator(".text").innerText()).toBe("Todos");

  // The menu opens without its topics, of which one is left out.
  const row = (name: string) => page.getByRole("menuitem", { name });
  await genres.locator(".select").tap();
  await row("Ver más").tap();
  for (const _ of ["chosen", "left out"]) await row("Bodas").tap();
  await tapBeside(page);
  await genres.locator(".select").tap();
  await row("Drama").tap();
  // The topic lies behind "Ver más", yet it must still be named as left out after the menu was
  // closed and opened again.
  expect(await genres.locator(".text").innerHTML()).toBe("<s>Bodas</s> | Drama");
});

test("a suggestion is lit as the service says until the user changes it, and no tab stands for two types", async () => {
  const page = await openExplore();
  await cards(page).first().waitFor();
  await page.route("**/get/explore/**", async (route) => {
    const json = await (await route.fetch()).json();
    // The real answer is fetched and gets one more suggestion, already active, before the page
    // sees it. The answer that first filled the page came earlier and is unchanged.
    json.result.shortcutsFilters.push({ filter: 2, value: "9999", name: "Del servicio", active: true });
    await route.fulfill({ json });
  });
  const suggested = panel(page).locator(".shortcutsFilters");
  const lit = () => suggested.locator(".active").allTextContents();
  await openPanel(page);
  await suggested.getByText("Series").tap();
  await suggested.getByText("Películas").tap();
  await tapBeside(page);
  await expect.poll(lit).toEqual(["Series", "Películas", "Del servicio"]);
  // Two types are chosen and a tab stands for one, so none may be selected. Once Series is dropped
  // below, Películas is alone and its tab lights up.
  expect(await page.getByRole("tab", { selected: true }).count()).toBe(0);

  await openPanel(page);
  await suggested.getByText("Series").tap();
  expect(await lit()).toEqual(["Películas", "Del servicio"]);
  await suggested.getByText("Del servicio").tap();
  expect(await lit()).toEqual(["Películas"]);
  await tapBeside(page);
  await page.getByRole("tab", { name: "Películas", selected: true }).waitFor();
});

test("of two quick choices the last one stands, and a list that could not go on tries again", async () => {
  const page = await openExplore();
  await cards(page).first().waitFor();
  // The answer for Series is held after the service has given it, so that it arrives later than
  // the one for Documentales. It must not replace the newer titles.
  const series = await holdAnswer(page, "explore");
  await page.getByRole("tab", { name: "Series" }).tap();
  await series.answered;
  const answer = page.waitForResponse(/get\/explore\/.*fichaType=3/);
  await page.getByRole("tab", { name: "Documentales" }).tap();
  const { fichas } = (await (await answer).json()).result as { fichas: { id: number }[] };
  const documentaries = fichas.map(({ id }) => id);
  const shown = () => cards(page).evaluateAll((all) => all.map((card) => Number(card.dataset.id)));
  await expect.poll(shown).toEqual(documentaries);
  series.letGo();
  await atRest(page, { after: 400 });
  expect(await shown()).toEqual(documentaries);

  // After a failure the tab is again that of the titles on screen, and a second tap asks anew.
  const chosen = () => page.locator(".mainPage").getByRole("tab", { selected: true }).innerText();
  await fail("explore", 500, 1);
  await page.getByRole("tab", { name: "Series" }).tap();
  await expect.poll(chosen).toBe("Documentales");
  expect(await shown()).toEqual(documentaries);
  await page.getByRole("tab", { name: "Series" }).tap();
  await expect.poll(shown).not.toEqual(documentaries);
  expect([await chosen(), (await asked()).last.fichaType]).toEqual(["Series", "1"]);
  // Clears the message of the failure above, which the wait for the next one could otherwise take
  // for its own.
  await run(page, "actions.closeSnackbar()");

  const toEnd = () => page.locator(".mainPage > .content").evaluate((content) => content.scrollTo(0, content.scrollHeight));
  const before = await cards(page).count();
  await fail("explore", 500, 1);
  await toEnd();
  await page.getByText("Ha ocurrido un error desconocido").waitFor();
  expect(await cards(page).count()).toBe(before);
  // Scrolling to where the list already stands gives no scroll event, so it is moved up 500 pixels
  // and, after a pause, down again to set off another try.
  await page.locator(".mainPage > .content").evaluate((content) => content.scrollBy(0, -500));
  await atRest(page, { after: 1200 });
  await toEnd();
  await expect.poll(() => cards(page).count()).toBeGreaterThan(before);
});

test("a catalogue that did not come can be asked for again", async () => {
  await fail("explore", 500, 1);
  const page = await openExplore();
  await page.getByRole("button", { name: "Recargar" }).tap();
  await cards(page).first().waitFor();
});

test("a filter whose choices did not come offers them when the panel is opened again", async () => {
  await fail("multi_requests", 500, 1);
  const page = await openExplore();
  const choices = page.getByRole("menuitem");
  // The first round meets the failed request and finds the general entry; opening the panel anew
  // must ask again, so that the second round finds "Comedia". The two taps beside close the menu
  // and then the panel.
  for (const shown of ["Todos", "Comedia"]) {
    await openPanel(page);
    await panel(page).locator(".explore--genres").tap();
    await choices.getByText(shown).waitFor();
    await tapBeside(page);
    await tapBeside(page);
  }
});

test("a page that is opened with filters shows them, in words as soon as the catalogues have come", async () => {
  const page = await openApp();
  const letCome = await holdBack(page, "multi_requests");
  await page.getByText("Continuar sin una cuenta").tap();
  await cards(page).first().waitFor();
  await run(page, 'mirvela.loadPage("explore", "other", {"genres": [6], "country": 1, "fromYear": 1990, "fichaType": 2})');
  await openPanel(page);
  const genres = panel(page).locator(".explore--genres .text");
  // Until the names have come, the genre reads as if nothing were chosen, although 6 is already
  // set.
  expect(await genres.innerText()).toBe("Todos");
  letCome();
  await expect.poll(() => genres.innerText()).toBe("Comedia");
  expect(await panel(page).locator(".explore--country .text").innerText()).toBe("España");
  expect(await panel(page).locator(".rangeValue--year").innerText()).toMatch(/^1990 - 20\d\d$/);
  expect(await page.locator(".mainPage [tab].active").innerText()).toBe("Películas");
  expect(await badge(page, "filtersBadge")).toBe(1);

  await panel(page).getByText("X", { exact: true }).tap();
  await panel(page).getByText("HDR", { exact: true }).tap();
  await panel(page).getByText("Gratis", { exact: true }).tap();
  // These choices go on top of the genre, country and years from the opening call, and together
  // they must leave no title.
  await tapBeside(page);
  await page.getByText("No hay ningún resultado, pruebe cambiando los parámetros del filtrado.").waitFor();
});
