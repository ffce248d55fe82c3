/*
 * Covers lists of titles from browsing and following to editing, sharing and filling them. The
 * tests call the app's actions in the page or press what a user would press, then check the front
 * page together with the requests the service has recorded. Answers are held back or refused to
 * show what the app displays from its own data and what it leaves alone when an answer comes late.
 * The service is reset before each test, and the ids and counts used here rest on its starting
 * data.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { chooseInMenu, chooseOrder, idsIn, press, sentTimes, sheet, told } from "../support/collections.ts";
import { dialog, front, holdAnswer, holdBack, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { addToTexts, fail, lastAsked, refuse, reset } from "../support/service.ts";

beforeEach(reset);

const cards = (page: Page) => front(page).locator(".listFichas .fichas");
/**
 * Waits until the loading bar is gone, and returns at once if none is shown.
 */
const settled = (page: Page) => front(page).locator(".linearLoading.active").waitFor({ state: "detached" });

/**
 * Waits for a first card, so it suits lists that hold at least one title and that the user may
 * see.
 */
async function openList(page: Page, id: number): Promise<void> {
  await run(page, action("actions.loadList", id));
  await cards(page).first().waitFor();
}

async function openLists(page: Page): Promise<void> {
  await run(page, action("mirvela.loadPage", "lists"));
  await shown(page, "lists").locator(".lists").first().waitFor();
}

test("lists are browsed and followed, and a visitor is asked for an account", async () => {
  const page = await openSignedIn();
  await openLists(page);
  await front(page)
    .locator("> .content")
    .evaluate((content) => content.scrollTo(0, 1e5));
  // The jump goes far beyond the end of the content, which the browser cuts to the lowest
  // position. Getting there has to load further lists.
  await expect.poll(() => front(page).locator(".lists").count()).toBeGreaterThan(40);

  // The card is found by its outlined button, which it loses once it is followed. That is why its
  // name and number are read beforehand and the list is then looked up by name.
  const card = front(page).locator(".lists:has(.outlined)").first();
  const [name, followers] = [
    await card.locator(".listsTitle").innerText(),
    Number(await card.locator(".listsFollowers").innerText()),
  ];
  await press(card, "Seguir");
  const followed = front(page).locator(".lists", { hasText: name });
  expect(await followed.innerText()).toMatch(new RegExp(`${followers + 1} seguidores\\s+Siguiendo`));
  await sentTimes("follow_list", 1);
  expect(await page.locator(".rightMenu").getByText(name).count()).toBe(1);
  await front(page).getByRole("tab", { name: "Siguiendo" }).dispatchEvent("click");
  await expect.poll(() => front(page).locator(".lists .outlined").count()).toBe(0);
  // With the list's answer held back, the raised number of followers can come just from what the
  // app already knows.
  await holdBack(page, "list");
  await followed.locator(".listsOpen").dispatchEvent("click");
  expect(await shown(page, "list").locator(".listFollowers").innerText()).toBe(String(followers + 1));

  const visitor = await openExplore();
  await openLists(visitor);
  await press(front(visitor), "Amigos");
  await dialog(visitor).getByText("Requiere una cuenta").waitFor();
  await run(visitor, action("actions.loadList", 2));
  await front(visitor).getByText("La lista no existe o no tienes acceso a ella.").waitFor();
  // Quotes, a tag and an ampersand are added to the texts, and have to appear on the page as plain
  // characters, not as markup.
  await addToTexts({ "^(name|description)$": ' "<b>" & compañía' });
  await openList(visitor, 6);
  expect(await front(visitor).locator(".headerTitle").innerText()).toBe('Las de siempre "<b>" & compañía');
  expect(await front(visitor).locator(".listData").innerText()).toContain('sin sorpresas. "<b>" & compañía');
  expect(await front(visitor).locator(".cross").count()).toBe(0);
});

test("a list is made, edited and deleted", async () => {
  const page = await openSignedIn();
  await openLists(page);
  const create = async (name: string) => {
    // A refused name may leave the dialog open, and then it is used again instead of being opened
    // a second time.
    if (!(await dialog(page).count())) await chooseInMenu(page, "Crear lista");
    await dialog(page).getByLabel("Nombre").fill(name);
    await press(dialog(page), "Crear");
  };
  // Four characters with the blanks but two without them, so the name is too short.
  await create(" ab ");
  await told(page, "como mínimo 3 caracteres");
  // It lies over the button that comes next.
  await dialog(page).getByLabel("Nombre").fill("abc");
  await page.locator(".snackbar:not(.hide)").waitFor({ state: "detached", timeout: 2000 });
  // The limit comes with the refusal, and the message has to show that number.
  await refuse("create_list", 21, { result: { limit: 12 }, times: 1 });
  await create("Una de más");
  await told(page, "Ha alcanzado el límite de 12 listas creadas.");
  await chooseInMenu(page, "Crear lista");
  // The name typed before the refusal is still there when the dialog is opened again.
  expect(await dialog(page).getByLabel("Nombre").inputValue()).toBe("Una de más");
  await create("Pelis <i>");
  await shown(page, "list").getByText("No hay ninguna ficha.").waitFor();
  // The new list is opened with the id that the service gave it and marked as just created.
  expect(await lastAsked("list")).toMatchObject({ created: "true", id: expect.stringMatching(/^\d+$/) });

  await chooseInMenu(page, "Editar lista");
  await dialog(page).getByLabel("Nombre").fill("Otras <u>");
  await dialog(page).getByLabel("Descripción").fill("Una\ndos");
  await dialog(page).getByRole("switch", { name: "Lista privada" }).dispatchEvent("click");
  await press(dialog(page), "Editar");
  expect(await front(page).locator(".listInfo").innerText()).toMatch(/^Otras <u>\n.*Una\ndos$/s);
  expect(await sentTimes("edit_list", 1)).toMatchObject([{ name: "Otras <u>", private: "1", notifications: "1" }]);
  await run(page, "mirvela.goBack()");
  // The side panel must already carry the new name, as the list is opened from there next.
  const inPanel = page.locator(".rightMenu .lists", { hasText: "Otras <u>" });
  await inPanel.locator(".listsOpen").dispatchEvent("click");

  await front(page).getByText("No hay ninguna ficha.").waitFor();
  await chooseInMenu(page, "Editar lista");
  await press(dialog(page), "Editar");
  // Nothing was changed this time, so the dialog has to send back what was saved before, line
  // break and privacy included.
  expect((await sentTimes("edit_list", 2))[1]).toMatchObject({ description: "Una\ndos", private: "1", notifications: "1" });
  await chooseInMenu(page, "Eliminar lista");
  await press(dialog(page), "Eliminar");
  await shown(page, "lists").waitFor();
  expect(await inPanel.count()).toBe(0);
});

test("an owner who comes by a link folds, orders and removes titles, and a reload shows one order", async () => {
  const page = await openSignedIn();
  await openList(page, 1);
  // Folded, the list shows 12 of its 19 titles, and the button offers the other 7.
  const inOwnOrder = await idsIn(front(page).locator(".listFichas"));
  expect(inOwnOrder).toHaveLength(12);
  await press(front(page), "Ver más (7)");
  expect(await cards(page).locator(".cross").count()).toBe(19);
  // Folded, four rows of another length may stay.
  await page.setViewportSize({ width: 530, height: 390 });
  // The wider page has room for four cards in a row: four rows show 16, and 19 - 16 leaves 3.
  await front(page).getByText("Ver más (3)").waitFor();
  await press(front(page), "Ver más (3)");
  await run(page, 'mirvela.loadPage("explore")');
  await page.setViewportSize({ width: 390, height: 844 });
  await run(page, "mirvela.goBack()");
  // The list was unfolded when it was left, but the page has become narrower meanwhile. On return
  // it is folded to four rows of three, which hides 7 again.
  await front(page).getByText("Ver más (7)").waitFor();

  await chooseOrder(page, "Alfabéticamente a-z");
  await expect.poll(() => idsIn(front(page).locator(".listFichas"))).not.toEqual(inOwnOrder);
  // A reload drops the chosen order, and the sheet must then mark the same order that the cards
  // show.
  await run(page, "mirvela.reloadPage()");
  await expect.poll(() => idsIn(front(page).locator(".listFichas"))).toEqual(inOwnOrder);
  await press(front(page), "Ordenar");
  expect(await sheet(page).locator(".active").textContent()).toContain("Orden de la lista");
  await run(page, "mirvela.goBack()");

  await press(cards(page).first(), "Quitar");
  await press(dialog(page), "Eliminar");
  // One title less makes 18, of which 12 are shown and 6 are folded away.
  await front(page).getByText("Ver más (6)").waitFor();
  await sentTimes("add_ficha_to_lists", 1);
  await run(page, "mirvela.reloadPage()");
  // Loaded anew, the count comes from the service and proves that the removal was saved there.
  await front(page).getByText("18 fichas").waitFor();
  await chooseInMenu(page, "Editar lista");
  expect(await dialog(page).getByLabel("Descripción").inputValue()).toContain("Manta, sofá");
});

test("a list that is opened by a link reaches the analytics with its name, and the page behind it with its tab", async () => {
  const page = await openExplore({ platform: "android" });
  await openList(page, 1);
  const name = await front(page).locator(".headerTitle > div").textContent();
  // Flattening joins the arguments of the separate calls into one list of texts, so that the
  // latest screen is the last entry.
  const screens = () => page.evaluate(() => window.simulatedPhone.called("analytics.setScreen").flat());
  await expect.poll(screens).toContainEqual(expect.stringContaining(` - ${name}`));
  await run(page, "mirvela.goBack()");
  // Going back has to report the page behind again, with the name of its tab between the bar and
  // the dash.
  await expect.poll(async () => (await screens()).at(-1)).toMatch(/^explore \| \w+ - Explorar$/);
});

test("collaborators are invited with their rights, and leave", async () => {
  const page = await openSignedIn();
  await openLists(page);
  await press(front(page), "Colaborando");
  await expect.poll(() => front(page).locator(".lists").count()).toBe(3);
  await openList(page, 2);
  await chooseInMenu(page, "Editar colaboradores");
  await press(dialog(page), "Añadir colaboradores");
  await press(dialog(page), "Añadir");
  await told(page, "Debe de seleccionar al menos un usuario.");
  await dialog(page).getByRole("switch", { name: "Borrar cualquier ficha" }).dispatchEvent("click");
  // The first user is picked twice and the second one is taken out again, so a single collaborator
  // is left in the end.
  for (const name of ["Lola Ferrán", "Teo Barral", "Lola Ferrán"]) {
    await press(dialog(page), "Elegir un usuario");
    await press(shown(page, "search_user"), name);
  }
  await press(dialog(page), "Quitar a Teo Barral");
  await press(dialog(page), "Añadir");
  expect(await sentTimes("add_collaborators_to_list", 1)).toMatchObject([
    { users: { 0: "15" }, add: "1", remove: "1", removeAll: "1" },
  ]);
  // Adding a collaborator loads the list a second time, and the dialog opened next has to know
  // him.
  await sentTimes("list", 2);
  await settled(page);
  await chooseInMenu(page, "Editar colaboradores");
  expect(await dialog(page).locator(".userList").allInnerTexts()).toEqual([expect.stringContaining("Lola Ferrán")]);

  // The answer for a private list that he has left finds another list in front, and leaves that alone.
  await openList(page, 4);
  expect(await cards(page).locator(".cross").count()).toBe(0);
  // The answer to leaving list 4 is kept back until list 3 is in front. Its message may still
  // appear then, but the page must not change.
  const late = await holdAnswer(page, "remove_collaborator_from_list");
  await chooseInMenu(page, "Dejar de colaborar");
  await press(dialog(page), "Confirmar");
  await run(page, action("actions.loadList", 3));
  await front(page).getByText("Una por semana").waitFor();
  late.letGo();
  await told(page, "Ha dejado de ser colaborador de la lista.");
  expect(await front(page).locator(".listName").innerText()).toBe("Cineclub de los jueves");
  // List 2 was loaded twice, then 4 and 3 once each. A further entry would mean that the late
  // answer had loaded something over the page in front.
  expect((await sentTimes("list", 4)).map(({ listId }) => listId)).toEqual(["2", "2", "4", "3"]);
  // The three steps back lead out of lists 3, 4 and 2 in turn, to the page of lists. That one
  // shows two where there were three.
  for (const _ of [3, 4, 2]) await run(page, "mirvela.goBack()");
  await shown(page, "lists").waitFor();
  await expect.poll(() => front(page).locator(".lists").count()).toBe(2);
});

test("titles are added to the ticked lists once those are there, and to none without a tick", async () => {
  const page = await openSignedIn();
  await openList(page, 1);
  const inList = () => idsIn(front(page).locator(".listFichas"));
  const inOwnOrder = await inList();
  await chooseOrder(page, "Alfabéticamente a-z");
  await expect.poll(inList).not.toEqual(inOwnOrder);
  await press(front(page), "Ver más (7)");
  // The new order leads to the top first.
  await atRest(page, { after: 400 });
  // The position is set by hand so that it can be compared after the sheet has closed.
  await front(page)
    .locator("> .content")
    .evaluate((content) => content.scrollTo(0, 500));
  const before = await inList();
  const [titleId = 0, other = 0] = before;
  // While the user's lists are held back there is nothing to tick, so the button has to stay
  // locked.
  const letGo = await holdBack(page, "my_lists");
  await run(page, action("fichasJs.addToLists", titleId));
  const add = sheet(page).getByRole("button", { name: "Añadir" });
  expect(await add.isDisabled()).toBe(true);
  letGo();
  const row = (id: number) => front(page).locator(`.list--${id}`);
  const ticked = (id: number) => row(id).getByRole("checkbox").isChecked();
  // The title is taken from list 1, whose row is therefore ticked at first: the click takes the
  // tick away there and sets one at list 2.
  for (const id of [1, 2, 5]) await row(id).dispatchEvent("click");
  expect([await ticked(1), await ticked(2)]).toEqual([false, true]);
  // The filter ignores case, accents and the order of the words: it still finds "Maratón de
  // verano".
  await front(page).getByPlaceholder("Filtrar listas").fill("VERANO maraton");
  expect(await front(page).locator(".listsTitle:visible").allInnerTexts()).toEqual(["Maratón de verano"]);
  // The first try fails and must leave the sheet open with its ticks, because the second click
  // sends the same choice without any new one.
  await fail("add_ficha_to_lists", 500, 1);
  await add.dispatchEvent("click");
  await page.locator(".snackbar").waitFor();
  await run(page, "actions.closeSnackbar()");
  await add.dispatchEvent("click");
  await shown(page, "list").waitFor();
  const [choice] = await sentTimes("add_ficha_to_lists", 1);
  expect(Object.values(choice!.listsIdAdd!)).toContain("2");
  expect(Object.values(choice!.listsIdRemove!)).toContain("1");
  expect(await sheet(page).count()).toBe(0);
  // What has changed shows where the user was, in his order.
  await front(page).getByText("18 fichas").waitFor();
  // The moved title was the first one shown. The rest must keep the alphabetical order and stay
  // unfolded, so the ids equal the earlier ones without the first.
  expect(await inList()).toEqual(before.slice(1));
  expect(
    await front(page)
      .locator("> .content")
      .evaluate(({ scrollTop }) => scrollTop),
  ).toBe(500);

  await run(page, action("fichasJs.addFichasToLists", [titleId, other]));
  await row(5).waitFor();
  await row(5).dispatchEvent("click");
  await add.dispatchEvent("click");
  await told(page, "Debe de seleccionar al menos una lista.");
  await row(4).dispatchEvent("click");
  await add.dispatchEvent("click");
  await told(page, "Se han añadido las 2 fichas a las listas");
  const [, several] = await sentTimes("add_ficha_to_lists", 2);
  // For several titles at once, just the ticked list is sent, and nothing is named for removal.
  expect([several!.listsIdAdd, several!.listsIdRemove]).toEqual([{ 0: "4" }, undefined]);
});
