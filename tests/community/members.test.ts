/*
 * Walks through member profiles, the badges screen and the latest reviews, with and without an
 * account. The helpers reach the page in front by role and label, and visit opens a profile and
 * waits for its content. Most checks pair what is on screen with the calls the service recorded,
 * to show that a tab is fetched once, that a failure can be tried again and that a late answer
 * changes the right page. Failures, refusals and delays are set up before the tap that meets them,
 * and the records are reset before each test.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { drag } from "../support/finger.ts";
import { front, holdBack, openExplore, openSignedIn, pauseAt, run, shown } from "../support/phone.ts";
import { fail, lastAsked, refuse, reset, sent } from "../support/service.ts";

beforeEach(reset);

/**
 * Ids of the profiles that visit can open. Some expected requests repeat them as plain strings,
 * such as "12" for teo, so both have to change together.
 */
const members = { demo: 7, nerea: 11, teo: 12, samir: 18, ohara: 22 };

/**
 * Playwright matches part of a label unless told otherwise, so exact keeps a short name from
 * hitting a longer one.
 */
const tap = (page: Page, name: string) => front(page).getByRole("button", { name, exact: true }).tap();
const tab = (page: Page, name: string) => front(page).getByRole("tab", { name }).tap();
/**
 * Dialogs marked as hidden are left out, so that a button of one already closed is not found.
 */
const confirm = (page: Page, name: string) => page.locator(".dialog:not(.hide)").getByRole("button", { name }).tap();

/**
 * Resolves once the profile tab holds something other than its loading placeholder. A private
 * profile passes as well, since its content need not be the full profile.
 */
async function visit(page: Page, member: keyof typeof members): Promise<void> {
  await run(page, `actions.loadUser(${members[member]})`);
  await front(page).locator(".tab--profile > :not(.loadingContent)").waitFor();
}

test("a profile folds its sections, and fetches each tab once, and again after a failure", async () => {
  const page = await openSignedIn();
  await fail("user_profile", 500, 1);
  await run(page, "actions.loadUser(11)");
  await tap(page, "Recargar");
  const friends = front(page).locator(".userFriends");
  await expect.poll(() => friends.locator(".userList:visible").count()).toBe(3);
  // Three lists are visible and the button promises four more, which makes the seven expected
  // next.
  await friends.getByText("Ver más (4)").tap();
  expect(await friends.locator(".userList:visible").count()).toBe(7);
  expect(await front(page).locator(".badgeTile:visible").count()).toBe(7);
  await front(page).locator(".badgeTile").first().tap();
  await page.getByRole("dialog").getByText("usuarios tienen esta insignia").waitFor();
  await confirm(page, "Cerrar");

  for (const [name, endpoint, content] of [
    ["Listas", "user_lists", ".listsGroup"],
    ["Comentarios", "user_comments", ".tab--comments .comment"],
    ["Actividad", "user_activity", ".activity"],
  ] as const) {
    await refuse(endpoint, 99, { times: 1 });
    await tab(page, name);
    await front(page).locator(".tabItem.active").getByText("Recargar").tap();
    await front(page).locator(content).first().waitFor();
    await tab(page, name);
    // The refused call and the reload make two. Tapping the tab again after it has loaded adds
    // none.
    expect(await sent(endpoint)).toHaveLength(2);
  }

  // An exact comparison: the first page is asked for with a limit and no start.
  expect(await lastAsked("user_comments")).toEqual({ userId: "11", limit: "10" });

  // Scrolls to the end and returns where the latest request for activity began. The poll below
  // repeats it until that is no longer "0", which means a further page was asked for.
  const askedAtTheEnd = async () => {
    await front(page)
      .locator("> .content")
      .evaluate((content) => content.scrollTo(0, content.scrollHeight));
    return (await sent("user_activity")).at(-1)?.start;
  };
  await expect.poll(askedAtTheEnd).not.toBe("0");
  // Reaching the end of the activity must not fetch more for the comments tab, which is out of
  // sight.
  expect(await sent("user_comments")).toHaveLength(2);
  await front(page).locator(".headerTitle").getByText("Nerea Luque").waitFor({ state: "attached" });
  await drag(page, [340, 500], [60, 500]);
  await shown(page, "user_my_fichas").waitFor();
});

test("a pause leaves no tab or button of a profile locked", async () => {
  const page = await openSignedIn();
  await visit(page, "nerea");
  const block = async () => {
    await tap(page, "Bloquear");
    await confirm(page, "Bloquear");
  };
  const contents = { Listas: ".listsGroup", Comentarios: ".comment", Actividad: ".activity" };
  // A locator is looked up again at each use, so this one follows whichever tab is active.
  const pane = front(page).locator(".tabItem.active");
  const endPause = await pauseAt(page, "block_user", block);
  await block();
  for (const name of Object.keys(contents)) {
    await tab(page, name);
    await pane.getByText("Recargar").waitFor();
  }
  // During the pause the tabs offer a reload instead of loading on. One request to block has gone
  // out, although block was handed to pauseAt and also called after it.
  expect(await front(page).locator(".linearLoading.active").count()).toBe(0);
  expect(await sent("block_user")).toHaveLength(1);

  await endPause();
  for (const [name, content] of Object.entries(contents)) {
    await tab(page, name);
    await pane.locator(content).first().waitFor();
  }
  // The button that did nothing during the pause has to work again now; a lock left behind would
  // keep the message from coming.
  await block();
  await page.getByText("Se ha bloqueado a este usuario.").waitFor();
});

test("a private member shows who he is and nothing else, and a name is text", async () => {
  const page = await openSignedIn();
  await visit(page, "samir");
  await page.getByText("No puede ver el perfil de este usuario.").waitFor();
  expect(await front(page).locator(".userFriendButton").isEnabled()).toBe(true);
  for (const [name, what] of Object.entries({
    Actividad: "la actividad",
    Comentarios: "los comentarios",
    Listas: "las listas",
  })) {
    await tab(page, name);
    await page.getByText(`No puede ver ${what} de este usuario.`).waitFor();
  }
  await visit(page, "ohara");
  await front(page)
    .locator("> .content")
    .evaluate((content) => content.scrollTo(0, 150));
  // Once scrolled, the page shows the name in two places. The exact match on quotes and angle
  // brackets proves that neither reads it as markup.
  await expect.poll(() => front(page).getByText(`O'Hara "<b>"`, { exact: true }).count()).toBe(2);
  await visit(page, "demo");
  expect(await front(page).locator(".userHeader button:disabled").count()).toBe(3);
});

test("friendship and blocking change after the answer, on the page that asked", async () => {
  const page = await openSignedIn();
  // Returns a function, so that expect.poll can read the labels afresh. It searches the whole page
  // and not just the front, because Nerea's header has to be read while Teo's profile covers it.
  const lit = (name: string) => () => page.locator(".userHeader", { hasText: name }).locator(".normal").allTextContents();
  await visit(page, "nerea");
  const release = await holdBack(page, "block_user");
  await tap(page, "Bloquear");
  await confirm(page, "Bloquear");
  // Another profile comes to the front before the answer. Nerea's header must then change from
  // "Amigo" to "Bloquear", and Teo's must stay as it is.
  await visit(page, "teo");
  expect(await lit("Nerea")()).toEqual(["Amigo"]);
  release();
  await expect.poll(lit("Nerea")).toEqual(["Bloquear"]);
  expect(await lit("Teo")()).toEqual(["Amigo"]);

  await run(page, "actions.closeSnackbar()", "mirvela.goBack()");
  for (const message of ["Se ha enviado la solicitud de amistad.", "Ya hay una solicitud de amistad a este usuario en curso."]) {
    await tap(page, "Amigo");
    await confirm(page, "Enviar");
    await page.getByText(message).waitFor();
    // After the request "Bloquear" is no longer marked, and "Amigo" is not marked yet. The
    // repeated request gets a different message but leaves the header the same.
    expect(await lit("Nerea")()).toEqual([]);
    await page.getByText("Descartar").tap();
  }
});

test("a report needs ten characters, and its reason outlasts a failure", async () => {
  const page = await openSignedIn();
  await visit(page, "teo");
  const open = async () => {
    await tap(page, "Más opciones");
    await page.locator(".dropdownMenu").getByText("Reportar usuario").tap();
  };
  const reason = page.locator(".dialog:not(.hide)").getByLabel("Razón del reporte");
  await open();
  // Eleven characters with the outer spaces but nine without them, so the minimum of ten is
  // applied to the trimmed text. The next attempt has exactly ten.
  await reason.fill(" nueve let ");
  await confirm(page, "Reportar");
  await page.getByText("Tiene que haber un mínimo de 10 caracteres.").waitFor();
  await reason.fill(" diez letra ");
  await refuse("report_user", 99, { times: 1 });
  // The wait starts together with the tap, as an answer that came before it would be missed.
  await Promise.all([page.waitForResponse("**/report_user/**"), confirm(page, "Reportar")]);
  await run(page, "actions.closeSnackbar()");
  await open();
  await confirm(page, "Reportar");
  await page.getByText("Su reporte ha sido enviado.").waitFor();
  // The second call carries the reason although it was not typed again after the refusal. The
  // outer spaces are sent along; trimming serves the length check.
  expect((await sent("report_user"))[1]).toMatchObject({ message: " diez letra ", userId: "12" });
});

test("the badges screen begins with the new badge, which leads to what earned it", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("badges", "badges", {"groupId": "4", "value": "1"})');
  await front(page).locator("section", { hasText: "Nueva insignia conseguida" }).getByText("este comentario").tap();
  await shown(page, "comment").waitFor();
});

test("the latest reviews take over the saved settings, ask only for changes, and drop an older answer", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("latest_reviews")');
  await front(page).locator(".comment").first().waitFor();
  const panel = page.locator(".rightMenu");
  // Taps near the left edge, because Playwright's default, the middle of the layer, could be
  // covered by the panel.
  const closePanel = () => page.locator(".darkenApp").tap({ position: { x: 10, y: 400 } });
  await tap(page, "Filtrar");
  await closePanel();
  await tap(page, "Filtrar");
  expect(await panel.locator(".latestReviews--typeMarked.disable").count()).toBe(1);
  await panel.getByRole("switch", { name: "Solo lo mío" }).tap();
  await panel.locator(".latestReviews--typeMarked").tap();
  await page.locator(".dropdownMenuItem--typeMarked--1-4").tap();
  await run(page, "mirvela.goBack()");
  await closePanel();
  // The first load makes one request. Closing the panel unchanged adds none, and two settings
  // changed in one visit share the second.
  await expect.poll(() => sent("latest_reviews")).toHaveLength(2);
  // onlyFeatured was not touched above, so it comes from the settings taken over. The value "1-4"
  // is that of the menu row just chosen.
  expect((await sent("latest_reviews"))[1]).toMatchObject({
    onlyFeatured: "1",
    onlyMine: "1",
    typeMarked: { 0: "1-4" },
    limit: "40",
  });

  await page.reload();
  await shown(page, "home").waitFor();
  await run(page, 'mirvela.loadPage("latest_reviews")');
  await expect
    .poll(() => panel.locator(".latestReviews--typeMarked:not(.disable) .text").allTextContents())
    .toEqual(["P: Vistas"]);
  const release = await holdBack(page, "latest_reviews");
  await Promise.all([page.waitForRequest("**/latest_reviews/**"), tab(page, "Amigos")]);
  // Changing the tab again cancels the request still held for "Amigos", which the browser reports
  // as failed. Its address has to carry onlyFriends=1, or the wrong one was dropped.
  const [dropped] = await Promise.all([page.waitForEvent("requestfailed"), tab(page, "Todas")]);
  expect(dropped.url()).toContain("onlyFriends=1");
  release();
});

test("without an account reviews and profiles can be read, and all else asks for one", async () => {
  const page = await openExplore();
  await run(page, 'mirvela.loadPage("latest_reviews")');
  await front(page).locator(".comment").first().waitFor();
  expect(await page.locator(".latestReviews--onlyMine.disabledItem").count()).toBe(1);
  await front(page).locator(".infiniteScroll").scrollIntoViewIfNeeded();
  // A request asks for 40 reviews, as the test before shows, so more than 40 means that a second
  // page was added.
  await expect.poll(() => front(page).locator(".userCommentSection").count()).toBeGreaterThan(40);
  // A dispatched event skips Playwright's checks on whether the tab can be tapped. The click has
  // to end in a message and leave "Todas" selected.
  await front(page).getByRole("tab", { name: "Amigos" }).dispatchEvent("click");
  await page.getByText("Requiere una cuenta").waitFor();
  expect(await front(page).getByRole("tab", { selected: true }).textContent()).toBe("Todas");
  await visit(page, "teo");
  await tap(page, "Amigo");
  await page.locator(".dialog:not(.hide)").getByText("Requiere una cuenta").waitFor();
});
