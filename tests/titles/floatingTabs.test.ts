/*
 * Checks the floating tabs, bubbles in which titles are collected, against slow, lost and failed
 * answers, with two users and under a finger. The tests change the tabs mostly through the app's
 * own calls, hold or break answers of the service in between, and then compare the ids in the
 * bubble, the ids on the tabs' screen and the requests that were sent. Changes made while an
 * answer is awaited are gathered, so the number and contents of requests matter as much as what is
 * shown. The titles come from a list page, which has to be opened first.
 */
import type { Page, Route } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { chooseInMenu, idsIn, press, sentTimes, sheet, told } from "../support/collections.ts";
import { againstTheClock, drag } from "../support/finger.ts";
import { dialog, holdAnswer, openSignedIn, run, shown, startAgain } from "../support/phone.ts";
import { atRest, letPass } from "../support/rest.ts";
import { fail, reset } from "../support/service.ts";

beforeEach(reset);

const groups = (page: Page) => page.locator(".floatTabItem:not(.hide)");
const screen = (page: Page) => shown(page, "tabs_fichas");
/**
 * All ids go into one run, so that a test can see which additions the app gathers into one
 * request.
 */
const add = (page: Page, ...ids: number[]) => run(page, ...ids.map((id) => action("fichasJs.addToFloatTab", id)));
/**
 * Makes the app fetch user_tabs again, so a test can bring in a listing at a moment of its choice.
 */
const notice = (page: Page) => run(page, action("fichasJs.updateFloatTabs", 99));

/** The catalogue's first titles are known once it has been on screen. */
async function openCatalogue(user?: string): Promise<Page> {
  const page = await openSignedIn({ user });
  await run(page, action("actions.loadList", 1));
  await shown(page, "list").locator(".fichas").first().waitFor();
  return page;
}

async function openScreen(page: Page): Promise<void> {
  // The event is dispatched on the button itself, so it works even when something covers the
  // bubble or it is still moving.
  await groups(page).last().getByRole("button").dispatchEvent("click");
  // A tab without titles has no cards, so its notice counts as arrival too.
  await screen(page).locator(".fichas, .emptyContent").first().waitFor();
}

const known = (page: Page) => idsIn(shown(page, "list").locator(".listFichas"));

test("a new tab works before its id has come, and survives a failure to make it", async () => {
  const page = await openCatalogue();
  const [a = 0, b = 0, c = 0, d = 0] = await known(page);
  // Before the first title is added, no file of the tabs has been loaded.
  expect(
    await page.evaluate(() => performance.getEntriesByType("resource").filter(({ name }) => /\/tabs-/.test(name)).length),
  ).toBe(0);
  await fail("add_ficha_in_tab", 500, 1);
  await add(page, a);
  await page.locator(".snackbar").waitFor();

  const creation = await holdAnswer(page, "add_ficha_in_tab");
  // The tab has no id while the answer is held, so these have to wait. b comes twice, but must be
  // listed and sent once.
  await add(page, b, c, b, d);
  await creation.answered;
  await openScreen(page);
  expect(await idsIn(screen(page))).toEqual([a, b, c, d]);
  await press(screen(page).locator(`.ficha--${a}`), "Quitar");
  // The wait is set up before the notice, or a quick answer could be missed. Waiting for its end
  // makes sure that the whole listing has arrived before the next check.
  const listed = page.waitForResponse(/user_tabs/);
  await notice(page);
  await (await listed).finished();
  // The tab has no id to ask with yet, so the screen has to live on what the app itself knows.
  await sentTimes("tabs_fichas", 0);

  creation.letGo();
  // The first title travels alone and without a tabId, as it makes the tab. Once its answer is let
  // go, the three that waited follow together with id 1.
  expect((await sentTimes("add_ficha_in_tab", 2)).map(({ fichaId, tabId }) => [fichaId, tabId])).toEqual([
    [String(a), undefined],
    [{ 0: String(b), 1: String(c), 2: String(d) }, "1"],
  ]);
  // a was removed before the app knew the tab's id, and the removal still has to reach the
  // service.
  expect(await sentTimes("remove_ficha_from_tab", 1)).toMatchObject([{ fichaId: { 0: String(a) } }]);
  await sentTimes("tabs_fichas", 1);
  expect([await groups(page).count(), await idsIn(groups(page))]).toEqual([1, [b, c, d]]);

  await run(page, "mirvela.logout()");
  await shown(page, "login").waitFor();
  expect(await groups(page).count()).toBe(0);
});

test("removals travel together, and an answer from before undoes nothing", async () => {
  const page = await openCatalogue();
  const titles = (await known(page)).slice(0, 12);
  const [a = 0, b = 0, c = 0] = titles;
  const last = titles.pop()!;
  await add(page, ...titles);
  // Of the 11 titles, one makes the tab and the other ten follow together.
  await sentTimes("add_ficha_in_tab", 2);
  await openScreen(page);
  // The bubble shows the first nine titles and leaves out the other two.
  expect(await idsIn(groups(page))).toEqual(titles.slice(0, 9));

  const old = await holdAnswer(page, "user_tabs");
  await notice(page);
  // The service has now answered with all 11 titles, so this listing is out of date as soon as the
  // removals below are made.
  await old.answered;
  const remove = (id: number) => action("removeFichaFromTabs", id);
  await run(page, remove(a), remove(b), remove(c), action("fichasJs.addToFloatTab", b), action("fichasJs.addToFloatTab", last));
  old.letGo();
  // b was removed and put back before the request went out, so only a and c are in it.
  expect(await sentTimes("remove_ficha_from_tab", 1)).toMatchObject([{ fichaId: { 0: String(a), 1: String(c) } }]);
  await run(page, "floatTab.contextMenu(0)");
  // 11 titles less 3 removed, plus b and the twelfth, make 10. The bubble stops at nine, which are
  // the eight that were left and b.
  expect(await page.locator(".floatTabPreview button").count()).toBe(10);
  expect(await idsIn(groups(page))).toEqual([...titles.slice(3), b]);

  await press(page.locator(".dropdownMenu--floatTab"), "Vaciar fichas");
  await screen(page).locator(".emptyContent").waitFor();
  await chooseInMenu(page, "Crear lista con las fichas");
  await told(page, "Tiene que haber al menos 1 ficha");
  await chooseInMenu(page, "Cerrar");
  await shown(page, "list").waitFor();
  await sentTimes("close_tab", 1);
  expect(await groups(page).count()).toBe(0);
});

test("what goes into a tab that has just been emptied stays there, and on the screen, however late the answers", async () => {
  const page = await openCatalogue();
  const [a = 0, b = 0, c = 0] = await known(page);
  await add(page, a);
  await sentTimes("add_ficha_in_tab", 1);
  const addition = await holdAnswer(page, "add_ficha_in_tab");
  await add(page, b);
  // The service has b by now, but the app hasn't heard so. Emptying the tab has to cover this
  // addition as well.
  await addition.answered;
  await run(page, action("removeAllFichasFromTabs", 0));
  await add(page, c);
  const listed = page.waitForResponse(/tabs_fichas/);
  await openScreen(page);
  // The service may not know of the emptying yet, so this listing can still hold a and b. The
  // screen has to keep to c all the same.
  await (await listed).finished();
  await atRest(page, { after: 100 });
  expect(await idsIn(screen(page))).toEqual([c]);

  addition.letGo();
  await sentTimes("add_ficha_in_tab", 3);
  await sentTimes("remove_ficha_from_tab", 1);
  const answer = page.waitForResponse(/user_tabs/);
  await notice(page);
  // Arrays have to match in length too, so a and b are gone from the service, and c was not swept
  // away by the removal.
  expect((await (await answer).json()).result[0].fichas).toMatchObject([{ id: c }]);
});

test("what is done to the tabs without a connection arrives when that is back, or at the next start", async () => {
  const page = await openCatalogue();
  const [a = 0, b = 0, c = 0] = await known(page);
  await add(page, a);
  await sentTimes("add_ficha_in_tab", 1);
  await page.context().setOffline(true);
  await add(page, b);
  await run(page, action("closeFloatTab", 0));
  // Leaves the app time to try, and to fail, before the connection returns.
  await letPass(page, 300);
  await page.context().setOffline(false);
  await sentTimes("add_ficha_in_tab", 2);
  await sentTimes("close_tab", 1);

  await page.context().setOffline(true);
  await add(page, a, b, c);
  await letPass(page, 300);
  // What was added offline has to outlive the running page, and the tab that was closed earlier
  // must not come back with it.
  await startAgain(page);
  await expect.poll(() => idsIn(groups(page))).toEqual([a, b, c]);
  expect(await groups(page).count()).toBe(1);
});

test("a tab whose making has had no answer isn't made a second time", async () => {
  const page = await openCatalogue();
  const [a = 0, b = 0] = await known(page);
  const isLost = page.waitForEvent("requestfailed", (request) => request.url().includes("add_ficha_in_tab"));
  const loseAnswer = async (route: Route) => {
    // The request does reach the service, which makes the tab. Only the answer is lost, so to the
    // app it looks like a failure.
    await route.fetch();
    await route.abort();
  };
  await page.route("**/add_ficha_in_tab/**", loseAnswer, { times: 1 });
  await add(page, a);
  await isLost;
  await add(page, b);
  // The second request names tab 1, so the app has learned of the tab it got no answer about,
  // instead of making another.
  expect(await sentTimes("add_ficha_in_tab", 2)).toMatchObject([
    { fichaId: String(a) },
    { fichaId: { 0: String(b) }, tabId: "1" },
  ]);
  expect([await groups(page).count(), await idsIn(groups(page))]).toEqual([1, [a, b]]);
});

test("a shared tab reaches the friend, who may add and remove only his own", async () => {
  // The name of this user contains quotes and markup, which the friend has to see character for
  // character.
  const owner = await openCatalogue("ohara");
  const [a = 0, b = 0] = await known(owner);
  await add(owner, a);
  await sentTimes("add_ficha_in_tab", 1);
  await openScreen(owner);
  await sentTimes("tabs_fichas", 1);
  await chooseInMenu(owner, "Compartir con otro usuario");
  await press(shown(owner, "search_user"), "Julia Marcos");
  await press(dialog(owner), "Compartir");
  await told(owner, "Se han compartido las pestañas con Julia Marcos");

  const friend = await openCatalogue();
  await run(friend, action("fichasJs.openFloatTabsTabId", 1));
  expect(await screen(friend).locator(".headerTitle").innerText()).toBe(`Pestañas de O'Hara "<b>"`);
  await add(friend, b);
  await press(sheet(friend), `Abrir en las pestañas de O'Hara "<b>"`);
  await expect.poll(() => idsIn(screen(friend))).toEqual([a, b]);
  // Only b, which the friend added, has a cross. With a second one the locator would match twice
  // and throw.
  expect(await screen(friend).locator(".fichas:has(.cross)").getAttribute("data-id")).toBe(String(b));

  await run(owner, action("fichasJs.updateFloatTabs", 1));
  await expect.poll(() => idsIn(groups(owner))).toEqual([a, b]);
  await screen(owner).locator(`.ficha--${b}`).waitFor();
  await chooseInMenu(owner, "Usuarios en las pestañas");
  await press(dialog(owner), "Retirar a Julia Marcos");
  await press(dialog(owner), "Retirar");
  await sentTimes("remove_user_from_tab", 1);
  // His access has ended on the service, and this call makes his app find out.
  await run(friend, action("fichasJs.updateFloatTabs", 1));
  await told(friend, "Las pestañas no existen o no tienes acceso a ellas");
  await shown(friend, "list").waitFor();
  await expect.poll(() => groups(friend).count()).toBe(0);
});

test("the bubble is dragged, keeps its place, and shows its posters under a long touch", againstTheClock, async () => {
  const page = await openCatalogue();
  await add(page, (await known(page))[0]!);
  const frame = groups(page).getByRole("button");
  const place = async (): Promise<[number, number]> => {
    // A trial tap touches nothing, but it waits until the bubble is at rest, so its place isn't
    // read in mid-movement.
    await frame.tap({ trial: true });
    const { x, y, width, height } = (await frame.boundingBox())!;
    return [Math.round(x + width / 2), Math.round(y + height / 2)];
  };
  await expect.poll(place).toEqual([351, 805]);
  await drag(page, [351, 805], [389, 300], { steps: 20, rest: 200 });
  // The height is asked for only roughly here. Its exact value is read once the bubble rests, and
  // serves as the reference below.
  await expect.poll(async () => (await place())[1]).toBeLessThan(380);
  const [, height] = await place();
  await page.setViewportSize({ width: 600, height: 844 });
  // 561 is 39 px from the right edge of 600, so the bubble follows the edge and keeps its height.
  await expect.poll(place).toEqual([561, height]);

  await drag(page, [561, height], [561, height], { steps: 0, rest: 400 });
  await page.locator(".dropdownMenu--floatTab").waitFor();
  // As going back does.
  await page.keyboard.press("Escape");
  await page.locator(".floatTabPreview").waitFor({ state: "detached" });
  // Escape has closed the preview alone: the page under it is still there.
  expect(await shown(page, "list").count()).toBe(1);
  await frame.tap();
  await screen(page).waitFor();
});
