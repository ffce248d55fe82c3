/*
 * Drives the app in a browser page against the test service: searching, adding a title by its
 * link, a person's page, and recommending to a friend. A test acts by taps and typing or calls the
 * app's globals through run, then reads the screen or the requests that the service got. Failures
 * and held answers are arranged before the step that meets them, and a wait for a request or an
 * answer begins before the tap that causes it. The exact request counts rely on the reset before
 * each test.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { openPanel, tapBeside } from "../support/panel.ts";
import { holdBack, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { fail, lastAsked, refuse, requests, reset, sent } from "../support/service.ts";

beforeEach(reset);

const search = (page: Page) => shown(page, "search");
const field = (page: Page) => page.locator(".mainPage .header input");

test("somebody searches without accents in every tab, and finds what he opened among his recent searches", async () => {
  const page = await openExplore();
  await refuse("popular_searches", 50, { times: 1 });
  await page.getByLabel("Buscar").tap();
  // The single refusal is spent on the first asking, so just the strip's title is awaited here,
  // attached rather than visible. The popular titles themselves are awaited near the end.
  await search(page).locator(".search--popular .titleStrip").waitFor({ state: "attached" });
  // A phone's keyboard changes the text without any key.
  await fail("search", 500, 1);
  await page.keyboard.insertText("linea nueve");
  // The first search meets the 500, so the reload has to ask again for the text already typed, and
  // "linea nueve" must find "Línea Nueve".
  await search(page).getByText("Recargar").tap();
  await search(page).locator(".fichasList").getByText("Línea Nueve").tap();
  await shown(page, "ficha").waitFor();
  await run(page, "mirvela.goBack()");

  // "hara" is found inside a name with an apostrophe, quotes and a tag, which must show as plain
  // text; "martin" must find an accented name, and "zzz" nothing.
  for (const [tab, text, row] of [
    ["Usuarios", "hara", `O'Hara "<b>"`],
    ["Personas", "martin", /^Martín/],
    ["Listas", "zzz", "No hay ningún resultado."],
  ] as const) {
    await search(page).getByRole("tab", { name: tab }).tap();
    await field(page).fill(text);
    await search(page).getByText(row).first().waitFor();
  }

  await search(page).getByRole("tab", { name: "Fichas" }).tap();
  await field(page).fill("mar");
  await search(page).getByLabel("Ver en cuadrícula").tap();
  await expect.poll(() => search(page).locator(".fichasPack .fichas").count()).toBe(20);
  await search(page)
    .locator("> .content")
    .evaluate((content) => content.scrollTo(0, 1e5));
  await expect.poll(() => search(page).locator(".fichasPack .fichas").count()).toBeGreaterThan(20);

  await holdBack(page, "search");
  const asking = page.waitForRequest(/get\/search\//);
  await field(page).fill("faro");
  await asking;
  // Clearing the field must abort the request in flight, which Playwright reports as
  // requestfailed. The wait starts before the tap, as the event could otherwise pass unseen.
  const abandoned = page.waitForEvent("requestfailed", (request) => request.url().includes("get/search/"));
  await search(page).getByLabel("Borrar").tap();
  await abandoned;
  await search(page).locator(".search--popular .fichas").first().waitFor();
  // None of the texts typed above is kept: the list holds just the one title that was opened.
  expect(await search(page).locator(".search--recently .title").allInnerTexts()).toEqual(["Línea Nueve"]);

  await search(page).getByLabel("Más opciones").tap();
  await page.getByText("Añadir ficha").tap();
  await page.getByRole("dialog").getByText("Requiere una cuenta").waitFor();
});

test("a missing title is asked for by its link", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("search")');
  const add = async (link: string) => {
    await run(page, "addNewFicha()");
    await page.getByLabel("Enlace de la ficha").fill(link);
    await page.getByRole("dialog").getByText("Añadir", { exact: true }).tap();
  };
  await add("  ");
  await page.getByText("Tiene que añadir el enlace a Filmaffinity.").waitFor();
  await add("https://filmaffinity.example/es/film");
  await page.getByText("El enlace no es de una ficha de Filmaffinity.").waitFor();
  await run(page, "addNewFicha()");
  expect(await page.getByLabel("Enlace de la ficha").inputValue()).toBe("https://filmaffinity.example/es/film");
  // The refused link is back in the reopened dialog. Typing without a tap shows that the field has
  // the focus with the caret at its end: "film" and "1" give "film1".
  await page.keyboard.type("1");
  expect(await page.getByLabel("Enlace de la ficha").inputValue()).toBe("https://filmaffinity.example/es/film1");
  await run(page, "actions.closeDialog()");
  const links = [12, 13].map((film) => `https://filmaffinity.example/es/film${film}.html`);
  for (const link of links) {
    await add(link);
    await shown(page, "ficha").waitFor();
    await run(page, "mirvela.goBack()");
  }
  // The second round adds the same two links, known by now, and waits for the answer instead of a
  // page. "Abrir ficha" then opens the last one: two openings from the first round and this one
  // make three requests, and the third has the fichaId of the second.
  for (const link of links) {
    const answer = page.waitForResponse(/add_ficha/);
    await add(link);
    await answer;
  }
  await page.getByText("Abrir ficha").tap();
  await shown(page, "ficha").waitFor();
  await expect.poll(() => requests("ficha")).toHaveLength(3);
  const [, second, reopened] = await sent("ficha");
  expect(reopened?.fichaId).toBe(second?.fichaId);
});

test("a person is rated, favoured and read about; a late answer stays on his own page", async () => {
  const page = await openSignedIn();
  const person = shown(page, "person");
  const letGo = await holdBack(page, "person");
  await Promise.all([page.waitForRequest(/get\/person\//), run(page, "actions.loadPerson(1)")]);
  await run(page, 'mirvela.loadPage("explore")');
  letGo();
  // The comments request shows that the late answer was worked on, so a header missing from the
  // main page is not just one that has yet to come.
  await expect.poll(() => requests("comments")).toHaveLength(1);
  expect(await page.locator(".mainPage .personHeader").count()).toBe(0);
  await run(page, "mirvela.goBack()");

  await person.getByLabel("Favorita").tap();
  await person.getByLabel("Tu valoración").focus();
  for (const key of ["ArrowLeft", "Enter"]) await page.keyboard.press(key);
  await expect.poll(() => lastAsked("rating_person")).toBeDefined();
  await expect.poll(() => lastAsked("favorite_person")).toBeDefined();
  const given = await person.getByLabel("Tu valoración").getAttribute("userRating");
  expect([await lastAsked("rating_person"), await lastAsked("favorite_person")]).toEqual([
    { personId: "1", rating: given },
    { personId: "1", force: "1" },
  ]);

  await page.setViewportSize({ width: 320, height: 640 });
  const score = (await person.locator(".ratingNumber").boundingBox())!;
  const heart = (await person.getByLabel("Favorita").boundingBox())!;
  // The boxes do not overlap if the score ends left of the heart or above it; at a width of 320
  // pixels one of the two must hold.
  expect(score.x + score.width <= heart.x || score.y + score.height <= heart.y).toBe(true);

  const years = person.locator(".tabItem.active .personYear:visible");
  expect(await years.count()).toBe(4);
  await person.locator(".tabItem.active .personShowAll").tap();
  expect(await years.count()).toBeGreaterThan(4);
  await person
    .locator(".headerTitle")
    .getByText(await person.locator(".personName").innerText())
    .waitFor();
});

test("a title is recommended to a friend once, whose bell lights, and who deletes it", async () => {
  const [page, friend] = await Promise.all([openSignedIn(), openSignedIn({ user: "oscar" })]);
  await shown(page, "home").locator(".fichas").first().waitFor();
  await run(page, "fichasJs.recommend(10)");
  const send = page.locator(".actionSheet").getByText("Recomendar");
  await shown(page, "recommend_ficha").getByText("Óscar Quintela").waitFor();
  await send.tap();
  await page.getByText("Seleccione al menos a 1 usuario.").waitFor();
  await run(page, "actions.closeSnackbar()");
  // Part of the surname, then the first name in capitals without its accent, must still match
  // "Óscar Quintela".
  await field(page).fill("quin OSCAR");
  await shown(page, "recommend_ficha").locator(".listSingleItem:visible").tap();
  await field(page).fill("nadie");
  await page.getByText("No hay ningún resultado.").waitFor();
  const letGo = await holdBack(page, "recommend");
  // The held answer keeps the first sending open while the second call comes, and just one request
  // may result. The friend stays chosen although "nadie" has since filtered him out of the list.
  await run(page, "recommendFicha()", "recommendFicha()");
  letGo();
  await shown(page, "home").waitFor();
  expect((await requests("recommend")).map(({ parameters }) => parameters)).toEqual([{ fichaId: "10", friendsId: { 0: "14" } }]);
  await send.waitFor({ state: "detached" });

  await friend.locator(".mainPage .notificationBadge.active").waitFor();
  await fail("recommendations", 500, 1);
  await run(friend, 'mirvela.loadPage("recommendations", "recommendations", {"userId": 7})');
  const received = shown(friend, "recommendations");
  await expect.poll(() => received.getByText("Recargar").count()).toBe(2);
  await received.getByText("Recargar").first().tap();
  await received.locator(".recommendationsFriend .ficha--10 .cross").tap();
  await friend.getByRole("dialog").getByText("Eliminar", { exact: true }).tap();
  await expect.poll(() => requests("delete_recommendation")).toHaveLength(1);
  expect(await received.locator(".recommendationsFriend .ficha--10").count()).toBe(0);

  await received.getByRole("tab", { name: "Personalizadas" }).tap();
  await received.locator("> .content").evaluate((content) => content.scrollTo(0, 1e5));
  // The first 40 titles and the next 40, asked for with start "40" at the end of the scroll, make
  // 80.
  await expect.poll(() => received.locator(".tab--affinity .fichas").count()).toBe(80);
  expect(await lastAsked("recommendations")).toMatchObject({ userId: "7", start: "40", more: "true" });

  const panel = await openPanel(friend);
  await panel.locator(".recommendations--fromYear").tap();
  await friend.getByRole("menuitem", { name: "2010" }).tap();
  await tapBeside(friend);
  await run(friend, 'mirvela.loadPage("settings_ads")', "mirvela.goBack(false, false)");
  // The chosen year must outlast a visit to another page, while the other three selects show no
  // choice.
  expect(await friend.locator(".rightMenu .select .text").allTextContents()).toEqual(["Todo", "Todos", "2010", "Hasta"]);
});
