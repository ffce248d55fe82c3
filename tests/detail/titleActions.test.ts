/*
 * Drives a title's page through what a user can do from it: write a private note, change its
 * status, update it, report it, set up notifications and browse its users and lists. The hook runs
 * reset before each test, which then opens its own page, signed in or as a guest. Steps are taps
 * on visible Spanish labels or action strings given to run; checks compare the screen with the
 * requests that sent returns for an endpoint. Where timing matters, holdBack keeps an answer
 * waiting until the function it returned is called, so the test can move elsewhere first.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { dialog, holdBack, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { openTitle, SERIES, tapInDialog, tapInMenu } from "../support/series.ts";
import { fail, reset, sent } from "../support/service.ts";

/**
 * Requests carry ids as text, so the expectations below compare with "3" and not with this number.
 */
const FILM = 3;

beforeEach(reset);

/**
 * A message on its way out has the class hide and is skipped, so a leftover with the same words
 * can't satisfy the wait.
 */
const told = (page: Page, text: string) => page.locator(".snackbar:not(.hide)", { hasText: text }).waitFor();
const discard = (page: Page) => page.getByRole("button", { name: "Descartar" }).tap();

/**
 * The button is looked up inside the title in front, so with several titles open the row still
 * acts on the one the user sees.
 */
async function fromMenu(page: Page, row: string): Promise<void> {
  await shown(page, "ficha").getByRole("button", { name: "Más opciones" }).tap();
  await tapInMenu(page, row);
}

test("a note is previewed, survives a failure, stays with its own title, and goes when it is saved empty", async () => {
  const page = await openSignedIn();
  const field = dialog(page).getByRole("textbox");
  const note = shown(page, "ficha").locator(".fichaInfoContent--userNote");
  await openTitle(page, FILM);
  await fromMenu(page, "Añadir nota privada");
  // Bold markdown and a raw tag share one text: the first shows as strong once rendered, the
  // second proves that field and request keep the characters unchanged.
  await field.fill("Verla con **Teo** <img src=x>");
  await tapInDialog(page, "Vista previa");
  await shown(page, "preview_markdown").locator("strong").waitFor();
  // Two titles are now stacked on the preview. One step back from 4 lands on 2, where the note's
  // dialog must not appear; two more pass the preview and reach title 3, whose dialog still holds
  // the text.
  await openTitle(page, 2);
  await openTitle(page, 4);
  await run(page, "mirvela.goBack()");
  expect(await dialog(page).count()).toBe(0);
  await run(page, "mirvela.goBack()", "mirvela.goBack()");
  expect(await field.inputValue()).toBe("Verla con **Teo** <img src=x>");

  // Just one save fails. The dialog is then opened again without filling it, so the second save
  // can only send the text that survived the failure.
  await fail("ficha_note", 500, 1);
  await tapInDialog(page, "Guardar");
  await discard(page);
  await fromMenu(page, "Añadir nota privada");
  await tapInDialog(page, "Guardar");
  await note.locator("strong").waitFor();
  // toMatchObject also compares the length of an array, so exactly one note may be listed here.
  expect(await sent("ficha_note")).toMatchObject([{ fichaId: "3", note: "Verla con **Teo** <img src=x>" }]);

  await fromMenu(page, "Editar nota privada");
  await tapInDialog(page, "Limpiar");
  await tapInDialog(page, "Guardar");
  await note.waitFor({ state: "hidden" });
  // Saving an emptied field goes to the delete endpoint and not to ficha_note with an empty text.
  expect(await sent("delete_ficha_note")).toMatchObject([{ fichaId: "3" }]);
});

test("a new status shows once it is saved; an update reloads only the page that asked, and tells of its limits", async () => {
  const page = await openSignedIn();
  await openTitle(page);
  await shown(page, "ficha").locator(".fichaSubHeaderBottom").getByText("En emisión").tap();
  // While the title is still airing, the kind of ending is inert and takes no taps. "Finalizada"
  // therefore has to be chosen before "Final cerrado".
  expect(await dialog(page).locator(".changeSerieEndStatusInput[inert]").count()).toBe(1);
  await dialog(page).getByText("Finalizada").tap();
  await dialog(page).getByText("Final cerrado").tap();
  await tapInDialog(page, "Guardar");
  await shown(page, "ficha").getByText("Finalizada • Final cerrado").waitFor();

  // The answer about episodes is kept waiting so that it arrives when another title is in front.
  const answer = await holdBack(page, "find_episodes");
  await fromMenu(page, "Actualizar los capítulos");
  await tapInDialog(page, "Actualizar");
  await openTitle(page, FILM);
  answer();
  await told(page, "No se ha encontrado ningún capítulo");
  await discard(page);
  expect(await page.locator(".linearLoading.active").count()).toBe(0);
  // Both requests for title 1 come before the one for title 3, so the late answer has reloaded
  // neither the page that asked nor the one in front.
  expect((await sent("ficha")).map(({ fichaId }) => fichaId)).toEqual(["1", "1", "3"]);

  await fromMenu(page, "Actualizar datos de la ficha");
  await tapInDialog(page, "Actualizar");
  // This update is asked for and answered with the film in front, so it does reload: three
  // requests so far and one more make 4.
  await expect.poll(() => sent("ficha")).toHaveLength(4);
  await run(page, action("fichaUpdateData", FILM, true));
  await told(page, "una actualización a esta ficha");
});

test("a report says what it lacks and why it is refused; without an account its preset touches nothing", async () => {
  const page = await openSignedIn();
  await openTitle(page, FILM);
  // The same choices are made twice: the first round is accepted, the second is refused as a
  // repeat.
  for (const answer of ["Su reporte ha sido enviado", "Ya ha enviado este reporte"]) {
    await fromMenu(page, "Reportar error en la ficha");
    await dialog(page).getByText("Seleccione sección").tap();
    await tapInMenu(page, "Imágenes");
    await tapInDialog(page, "Reportar");
    // The dialog stays open after this message, and the taps below go on in it.
    await told(page, "Tiene que seleccionar una subsección");
    await run(page, "actions.closeSnackbar()");
    await dialog(page).getByText("Seleccione subsección").tap();
    await tapInMenu(page, "La imagen principal");
    await tapInDialog(page, "Reportar");
    await told(page, answer);
    await discard(page);
  }

  await shown(page, "ficha").getByRole("tab", { name: "Trailers" }).tap();
  await shown(page, "ficha").getByRole("button", { name: "Reportar trailer" }).first().tap();
  await dialog(page).getByText("Vídeo no disponible").tap();
  await tapInMenu(page, "El vídeo no tiene nada que ver");
  await tapInDialog(page, "Reportar");
  // The chosen row replaces the preset reason, and a message left blank is sent as an empty text,
  // not omitted.
  await expect.poll(() => sent("report_trailer")).toMatchObject([{ reportType: "wrong", message: "" }]);

  const guest = await openExplore();
  await openTitle(guest, FILM);
  await shown(guest, "ficha")
    .locator(".fichaInfoItem--availableIn")
    .getByRole("button", { name: /Reportar/ })
    .tap();
  await dialog(guest).getByText("Requiere una cuenta").waitFor();
  // The words alone would not reveal a preset that had altered the account dialog, so its height
  // is checked as well.
  expect(await dialog(guest).getAttribute("style")).toContain("--height: 200px");
});

test("notifications are added by kind, refused twice, deleted one by one, and switched off with one request", async () => {
  const page = await openSignedIn();
  // Locators are resolved at each use, so both screens can be named here before either is open.
  const [list, form] = [shown(page, "ficha_notifications_config"), shown(page, "ficha_notifications_config_add")];
  const cards = list.locator(".fichaNotificationsConfigCard");
  const choose = async (kind: string) => {
    await list.getByRole("button", { name: "Añadir una notificación" }).tap();
    await form.locator(".listSingleItem", { hasText: kind }).getByRole("button").tap();
  };
  const add = () => form.locator(".fichaNotsForm").getByRole("button", { name: "Añadir" }).tap();
  await openTitle(page);
  await fromMenu(page, "Configurar notificaciones");

  await choose("disponible en VOD");
  await form.getByRole("switch", { name: "Solo capítulos pendientes" }).tap();
  await add();
  // The request was sent and then refused, and the form stays open, which is why it is closed by
  // hand below.
  await told(page, "Ya hay una notificación de disponibilidad VOD");
  expect(await sent("ficha_notifications_config_vod_news")).toMatchObject([{ sites: "0", onlyNotSeen: "0", onlyPending: "1" }]);
  await discard(page);
  await form.getByRole("button", { name: "Cerrar" }).tap();

  // Two notifications of one kind are both accepted when their countries differ. After each
  // success the next round starts from the list again.
  for (const country of ["España", "México"]) {
    await choose("fecha de estreno");
    await form.getByRole("button", { name: "Cualquier país" }).tap();
    await tapInMenu(page, country);
    await add();
    await cards.getByText(country).waitFor();
  }
  await cards.filter({ hasText: "España" }).getByRole("button").tap();
  await tapInDialog(page, "Borrar");
  await expect.poll(() => cards.allInnerTexts()).toEqual([expect.stringContaining("Auto"), expect.stringContaining("México")]);

  // Three clicks in one evaluate run without a pause, taking the switch from on to off, on and off
  // again. Only the final state may be sent.
  await list.getByRole("switch").evaluate((element: HTMLElement) => {
    for (let i = 0; i < 3; i++) element.click();
  });
  await list.getByRole("button", { name: "Cerrar" }).tap();
  await shown(page, "ficha").waitFor();
  // Waiting for the disabling request comes first; an empty ficha_nots_active would prove nothing
  // if it were read before any request had gone out.
  await expect.poll(() => sent("ficha_nots_disable")).toHaveLength(1);
  expect(await sent("ficha_nots_active")).toEqual([]);
});

test("a title's users keep an order by score only where it is allowed, and only the newest answer is drawn", async () => {
  const page = await openSignedIn();
  const screen = shown(page, "ficha_users");
  const tab = (name: string) => screen.getByRole("tab", { name }).tap();
  const lastAsked = async () => (await sent("ficha_users")).at(-1);
  await openTitle(page);
  await run(page, action("mirvela.loadPage", "ficha_users", false, { fichaId: SERIES, section: "rating" }));
  // The name has quotes and a tag in it, and must show as plain text.
  await screen.getByText(`O'Hara "<b>"`).waitFor();
  await screen.getByRole("button", { name: "Ordenar" }).tap();
  await page.getByText("Mejor valorado").tap();
  await expect.poll(lastAsked).toMatchObject({ section: "rating", order: "best_rating" });
  await screen.locator(".orderBadge.active").waitFor();

  const answer = await holdBack(page, "ficha_users");
  await tab("Todo");
  await tab("Abandonada");
  answer();
  await screen.getByText("No hay ningún resultado.").waitFor();
  // The order by score, valid under "rating", falls back to "newer" in this section, and its badge
  // goes too.
  expect(await lastAsked()).toMatchObject({ section: "abandoned", order: "newer" });
  expect(await screen.locator(".fichaUser, .orderBadge.active").count()).toBe(0);

  await screen.getByRole("button", { name: "Filtrar" }).tap();
  await page.getByRole("switch", { name: "Solo de amigos" }).tap();
  await page.touchscreen.tap(20, 400);
  await expect.poll(lastAsked).toMatchObject({ onlyFriends: "1" });
});

test("a title's lists change with their tab, which needs an account", async () => {
  const open = action("mirvela.loadPage", "ficha_lists", false, { fichaId: SERIES });
  const page = await openSignedIn();
  await run(page, open);
  await shown(page, "ficha_lists").getByRole("tab", { name: "Tus listas" }).tap();
  await shown(page, "ficha_lists").getByRole("tab", { name: "Amigos" }).tap();
  await expect.poll(async () => (await sent("lists")).at(-1)).toMatchObject({ fichaId: "1", order: "7", onlyFriends: "true" });
  // "Tus listas" was chosen just before, so this shows that its flag doesn't linger in the request
  // of the next tab.
  expect((await sent("lists")).at(-1)).not.toHaveProperty("myLists");

  const guest = await openExplore();
  await run(guest, open);
  await shown(guest, "ficha_lists").locator(".lists").first().waitFor();
  await shown(guest, "ficha_lists").getByRole("tab", { name: "Amigos" }).tap();
  await dialog(guest).getByText("Requiere una cuenta").waitFor();
  // A refused tab must not become active; the guest stays on the one already shown.
  expect(await shown(guest, "ficha_lists").locator("[tab].active").innerText()).toBe("Todo");
});
