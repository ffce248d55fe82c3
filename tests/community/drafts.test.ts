/*
 * Checks that unsent text survives what takes its form off the screen: a reload, a refused or late
 * answer, a second form for the same comment, or a page that covers a dialog. The tests write
 * something, leave or reload, come back and compare the field. Where a text could be published
 * twice, they also count the requests and the copies on the page. Answers are delayed or refused
 * through the support functions, whose records are reset before each test.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { button } from "../support/commenting.ts";
import { dialog, front, holdAnswer, holdBack, openSignedIn, run, shown } from "../support/phone.ts";
import { fail, lastAsked, refuse, reset, sent } from "../support/service.ts";

beforeEach(reset);

const tab = (page: Page, name: RegExp) => front(page).getByRole("tab", { name });
/**
 * Waits until no loading bar is active, since a field read earlier could still belong to the page
 * before its reload.
 */
const loaded = (page: Page) => page.waitForFunction(() => !document.querySelector(".mainPage .linearLoading.active"));

test("'Recargar' after a lost connection leaves what has been written", async () => {
  const page = await openSignedIn();
  const screens: [open: string, tab?: RegExp][] = [
    [action("fichasJs.loadFicha", 1), /^Críticas/],
    [action("actions.loadList", 1)],
    [action("actions.loadPerson", 1)],
    [action("actions.loadComment", 1)],
    [action("mirvela.loadPage", "activity")],
    [action("mirvela.loadPage", "latest_reviews")],
  ];
  for (const [open, within] of screens) {
    await run(page, open);
    if (within) await tab(page, within).tap();
    const field = front(page).locator(".composer textarea").first();
    await field.fill("A medias");
    // Losing the connection for a moment is enough to bring up the message, and the reload tapped
    // next finds the network working again.
    for (const offline of [true, false]) await page.context().setOffline(offline);
    await page.locator(".snackbar").getByText("Recargar").tap();
    await loaded(page);
    // The command is put on both sides so that a failure names the screen it happened on.
    expect([open, await field.inputValue()]).toEqual([open, "A medias"]);
  }
});

test("a comment that was not taken is back in its field, and one that was taken stands there once", async () => {
  const page = await openSignedIn();
  const screens: [open: string, tab: RegExp | undefined, form: string, endpoint: string][] = [
    [action("actions.loadList", 1), undefined, ".commentForm", "comment"],
    [action("actions.loadComment", 1), undefined, ".replyForm", "reply_comment"],
    [action("actions.loadUser", 2), /^Actividad/, ".activityForm", "comment"],
  ];
  for (const [place, [open, within, selector, endpoint]] of screens.entries()) {
    const form = front(page).locator(selector).first();
    const field = form.locator("textarea");
    const enter = async () => {
      await run(page, open);
      if (within) await tab(page, within).tap();
      await field.waitFor();
    };
    // The number keeps the texts apart, as two of the screens send to the same endpoint and the
    // calls are later filtered by text.
    const text = `Texto ${place}\nen dos líneas`;
    // Looks in published comments and replies but not in the field, so a kept draft is not counted
    // as a copy.
    const copies = front(page).locator(":is(.commentText, .replyText)").getByText(`Texto ${place}`);
    await enter();
    if (endpoint === "reply_comment") await button(front(page), `Responder a O'Hara "<b>"`).tap();
    await field.fill(text);
    await refuse(endpoint, 40, { times: 1 });
    const letGo = await holdBack(page, endpoint);
    await button(form, "Enviar").tap();
    // The page is left while the request is open, so the refusal arrives when its form is no
    // longer in front.
    await run(page, "mirvela.goBack()");
    letGo();
    await page.getByText("borre los enlaces").waitFor();
    await run(page, "actions.closeSnackbar()");
    await enter();
    expect(await field.inputValue()).toBe(text);

    // Here the service takes the comment, but the page does not learn of it until letGo. Coming
    // back meanwhile shows the published copy and the draft together.
    const answer = await holdAnswer(page, endpoint);
    await button(form, "Enviar").tap();
    await answer.answered;
    await run(page, "mirvela.goBack()");
    await enter();
    await copies.waitFor();
    // Sending the same text once more during that wait must not publish it twice. The first answer
    // then empties the field.
    await button(form, "Enviar").tap();
    answer.letGo();
    await expect.poll(() => field.inputValue()).toBe("");
    // One copy on the page, and two calls: the refused one and the one that was taken.
    expect([await copies.count(), (await sent(endpoint)).filter((call) => call.text === text).length]).toEqual([1, 2]);
  }
  // The person to answer was chosen before the refusal and not again afterwards, so replyTo shows
  // that the target was kept along with the text.
  expect(await lastAsked("reply_comment")).toMatchObject({ commentId: "1", replyTo: "3" });
});

test("a form under one tab of a profile is sent, previewed and emptied alone", async () => {
  const page = await openSignedIn();
  await run(page, action("actions.loadUser", 2));
  // Comment 160 stands under both tabs, so its id alone would match two forms; the tab's class
  // tells them apart.
  const formUnder = (name: string) => front(page).locator(`.tab--${name} .comment--160 > .commentContent > .composer`);
  const [other, form] = [formUnder("activity"), formUnder("comments")];
  await tab(page, /^Actividad/).tap();
  await other.locator("textarea").fill("Para luego");
  await tab(page, /^Comentarios/).tap();
  await form.locator("textarea").fill("Para ya");
  await button(form, "Vista previa").tap();
  await shown(page, "preview_markdown").getByText("Para ya").waitFor();
  await run(page, "mirvela.goBack()");
  await button(form, "Enviar").tap();
  await expect.poll(() => form.locator("textarea").inputValue()).toBe("");
  expect(await lastAsked("reply_comment")).toMatchObject({ commentId: "160", text: "Para ya" });
  expect(await other.locator("textarea").inputValue()).toBe("Para luego");
});

test("a dialog comes back with its text, whatever has covered it", async () => {
  const page = await openSignedIn({ platform: "android" });
  const field = dialog(page).locator("textarea");
  await run(page, action("fichasJs.loadFicha", 3));
  await front(page).locator(".fichaInfoItem--userNote").waitFor({ state: "attached" });
  await run(page, "mirvela.goBack()");
  // The title has been opened once before. Even so, the menu's row for the note has to stay
  // disabled until this second answer is in.
  const letGo = await holdBack(page, "ficha");
  await run(page, action("fichasJs.loadFicha", 3));
  await button(front(page), "Más opciones").tap();
  const row = page.getByRole("menuitem", { name: "Añadir nota privada" });
  expect(await row.getAttribute("aria-disabled")).toBe("true");
  letGo();
  await front(page).locator(".fichaInfoItem--userNote").waitFor({ state: "attached" });
  await run(page, "actions.hideDropdownMenu()");
  await button(front(page), "Más opciones").tap();
  await row.tap();

  await field.fill("Verla  pronto");
  // "Verla " is six characters long, so the caret lies between the two spaces. The GIF is inserted
  // there with a space of its own behind it, which is why two spaces are expected before "pronto".
  await field.evaluate((note: HTMLTextAreaElement) => note.setSelectionRange(6, 6));
  // The notification opens another page over the dialog. The dialog has to go with its own page
  // and return on back, with text and caret as they were.
  await page.evaluate(() => window.simulatedPhone.tapPush({ notificationId: "tv:12:3", pageId: "45" }));
  await front(page).locator(".fichaSubHeader--45, .fichaRating--45").first().waitFor();
  expect(await dialog(page).count()).toBe(0);
  await page.evaluate(() => window.simulatedPhone.back());
  await button(page.getByRole("toolbar"), "GIF").tap();
  await page.getByRole("menuitem", { name: "Buscar GIF en GIPHY" }).tap();
  await shown(page, "giphy").locator(".giphyGif").first().tap();
  await expect.poll(() => field.inputValue()).toMatch(/^Verla !\[.*\) {2}pronto$/);

  await fail("ficha_note", 500, 1);
  await button(dialog(page), "Guardar").tap();
  await page.getByText("error desconocido").waitFor();
  await run(page, "mirvela.reloadPage()");
  await loaded(page);
  await run(page, action("fichaEditNote", 3));
  expect(await field.inputValue()).toMatch(/^Verla !/);
  // Saving an emptied note goes to the endpoint that deletes it.
  await field.fill("");
  await button(dialog(page), "Guardar").tap();
  await expect.poll(() => dialog(page).count()).toBe(0);
  expect(await sent("delete_ficha_note")).toHaveLength(1);
});
