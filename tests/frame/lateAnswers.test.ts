/*
 * Checks that a change made by the user stays on the screen when the service answers with an older
 * state, or hasn't received the change yet. The table `cases` tells how to open a page, what to
 * change on it and how to read the result, and two tests play it in opposite ways. The first holds
 * back the answer to a reload while the change goes through; the second holds back the change
 * while reloads go through. A last test does the former for the catalogue of sites, which two
 * pages use.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { chooseInMenu, press } from "../support/collections.ts";
import { dialog, front, holdAnswer, holdBack, openSignedIn, run } from "../support/phone.ts";
import { letPass } from "../support/rest.ts";
import { refuse, requests, reset } from "../support/service.ts";

beforeEach(reset);

/**
 * `seen` has to return something that can be compared by value and that differs after `change`, as
 * both tests assert. It is called several times, so it must close whatever it opens.
 */
interface Case {
  open: string;
  /** What tells that the page is there. */
  shows: string;
  /** The endpoint whose answer to a reload is late, and the one that takes the change. */
  late: string;
  changed: string;
  change(page: Page): Promise<unknown>;
  /** What the user sees of his change. */
  seen(page: Page): Promise<unknown>;
  /** He sees it before the service has answered. */
  atOnce?: boolean;
}

/** Makes what the app waits for older than it has patience for. */
const later = (page: Page) =>
  page.evaluate(() => {
    // `bind` keeps the native function callable, as it throws without its object. Something asked
    // for 100 ms ago then looks 5100 ms old.
    const now = performance.now.bind(performance);
    performance.now = () => now() + 5000;
  });

const count = (selector: string) => (page: Page) => front(page).locator(selector).count();
/**
 * Sends the click straight to the first match, without Playwright's checks that the element is
 * visible and uncovered.
 */
const tap = (selector: string) => (page: Page) => front(page).locator(selector).first().dispatchEvent("click");

const cases: Record<string, Case> = {
  "the description of a list": {
    atOnce: true,
    open: "actions.loadList(1)",
    shows: ".listFichas .fichas",
    late: "list",
    changed: "edit_list",
    // Changes the text and the privacy together, so that `seen` would also show it if only one of
    // them survived.
    async change(page) {
      await chooseInMenu(page, "Editar lista");
      await dialog(page).getByLabel("Descripción").fill("Otra");
      await dialog(page).getByRole("switch", { name: "Lista privada" }).dispatchEvent("click");
      await press(dialog(page), "Editar");
    },
    // Reads the values back from the edit dialog and closes it, so that the next step finds the
    // page free.
    async seen(page) {
      await chooseInMenu(page, "Editar lista");
      const isPrivate = await dialog(page).getByRole("switch", { name: "Lista privada" }).getAttribute("aria-checked");
      const description = await dialog(page).getByLabel("Descripción").inputValue();
      await run(page, "actions.closeDialog()");
      return [isPrivate, description];
    },
  },
  "a title that was taken out of a list": {
    atOnce: true,
    open: "actions.loadList(1)",
    shows: ".listFichas .fichas",
    late: "list",
    changed: "add_ficha_to_lists",
    async change(page) {
      await tap(".listFichas .cross")(page);
      await press(dialog(page), "Eliminar");
    },
    seen: (page) => front(page).locator(".listShowAllFichas").textContent(),
  },
  "a list that is followed": {
    atOnce: true,
    open: 'mirvela.loadPage("lists")',
    shows: ".lists",
    late: "lists",
    changed: "follow_list",
    change: tap(".lists .outlined"),
    seen: count(".lists .outlined"),
  },
  "a private note": {
    open: "fichasJs.loadFicha(3)",
    shows: ".fichaInfo",
    late: "ficha",
    changed: "ficha_note",
    async change(page) {
      await run(page, "fichaEditNote(3)");
      await dialog(page).locator("textarea").fill("uno dos");
      await press(dialog(page), "Guardar");
    },
    seen: (page) => front(page).locator(".fichaInfoContent--userNote").textContent(),
  },
  "a favourite person": {
    atOnce: true,
    open: "actions.loadPerson(1)",
    shows: ".personFavorite:not(.disabled)",
    late: "person",
    changed: "favorite_person",
    change: tap(".personFavorite"),
    seen: count(".personFavorite.active"),
  },
  "a title's notifications": {
    atOnce: true,
    open: 'mirvela.loadPage("ficha_notifications_config", "ficha_notifications_config--1", {"id": 1})',
    shows: ".fichaNotsCards",
    late: "ficha_notifications_config",
    changed: "ficha_nots_disable",
    change: tap("[role=switch]"),
    seen: count(".fichaNotsCards.disable"),
  },
  "a recommendation that was removed": {
    atOnce: true,
    open: 'mirvela.loadPage("recommendations")',
    shows: ".fichas .cross",
    late: "recommendations",
    changed: "delete_recommendation",
    async change(page) {
      await tap(".fichas .cross")(page);
      await press(dialog(page), "Eliminar");
    },
    seen: count(".fichas .cross"),
  },
  "a post on the own wall": {
    open: 'mirvela.loadPage("activity")',
    shows: ".activity",
    late: "activity",
    changed: "comment",
    async change(page) {
      await front(page).getByLabel("Comenta en tu perfil").fill("Hola a todos");
      await press(front(page).locator(".activityForm"), "Enviar");
    },
    seen: (page) => front(page).locator(".activity").getByText("Hola a todos").count(),
  },
  "an answered friend request": {
    open: 'mirvela.loadPage("settings_friend_requests")',
    shows: ".friendRequest",
    late: "friend_requests",
    changed: "answer_friend_request",
    change: tap(".friendRequestButtons button"),
    seen: count(".friendRequest"),
  },
  "a vote": {
    atOnce: true,
    open: 'mirvela.loadPage("comment", "comment--1", {"id": 1})',
    shows: ".commentActions .like",
    late: "comment",
    changed: "rating_comment",
    change: tap(".commentActions .like:not(.green)"),
    seen: count(".commentActions .like.green"),
  },
  "the next episode to see": {
    open: 'mirvela.loadPage("my_fichas")',
    shows: ".ficha--574",
    late: "my_fichas",
    changed: "mark_episode",
    change: tap(".ficha--574 .fichaListActionButton"),
    // Once the episode is marked, the row names the one after it, so a different text is proof
    // enough.
    seen: (page) => front(page).locator(".ficha--574 .episode").first().textContent(),
  },
};

test.each(Object.entries(cases))("%s stays when an older answer arrives", async (_what, one) => {
  const page = await openSignedIn();
  await run(page, one.open);
  await front(page).locator(one.shows).first().waitFor({ state: "attached" });
  const before = await one.seen(page);
  // Opening the page has already asked this endpoint, so later counts are taken from this number.
  const asked = (await requests(one.late)).length;
  const reload = await holdAnswer(page, one.late);
  await run(page, "mirvela.reloadPage()");
  // The answer now exists and is held back. Because the change is made only after this, the answer
  // is sure to lack it.
  await reload.answered;
  await one.change(page);
  await expect.poll(async () => (await requests(one.changed)).length).toBe(1);
  // Polled, because not all of the cases show the change before the service has answered.
  await expect.poll(() => one.seen(page)).not.toEqual(before);
  const after = await one.seen(page);
  reload.letGo();
  // One request is the held reload, the other is made anew because the first answer is older than
  // the change.
  await expect.poll(async () => (await requests(one.late)).length).toBe(asked + 2);
  // Without waiting for the loading bar to go, the comparison could pass before the answers had
  // been used.
  await front(page).locator(".linearLoading.active").waitFor({ state: "detached" });
  expect(await one.seen(page)).toEqual(after);
});

// Only cases marked `atOnce` fit here. The service never gets the change, so a page that waits for
// its answer would have nothing new to show.
test.each(Object.entries(cases).filter(([, { atOnce }]) => atOnce))(
  "%s stays while the service doesn't get it, and holds no reload up",
  async (_what, one) => {
    const page = await openSignedIn();
    await run(page, one.open);
    await front(page).locator(one.shows).first().waitFor({ state: "attached" });
    const before = await one.seen(page);
    const asked = (await requests(one.late)).length;
    await holdBack(page, one.changed);
    // The wait begins before the change, since one that began afterwards could miss the request.
    const onItsWay = page.waitForRequest(`**/${one.changed}/**`);
    await one.change(page);
    await onItsWay;
    const after = await one.seen(page);
    expect(after).not.toEqual(before);
    // Once the held change looks five seconds old, the reload goes ahead without it.
    await later(page);
    await run(page, "mirvela.reloadPage()");
    await expect.poll(async () => (await requests(one.late)).length).toBe(asked + 1);
    await front(page).locator(".linearLoading.active").waitFor({ state: "detached" });
    expect(await one.seen(page)).toEqual(after);
    // Nor does an answer undo it that comes when another page has covered this one.
    const reload = await holdAnswer(page, one.late);
    await run(page, "mirvela.reloadPage()");
    await reload.answered;
    await run(page, 'mirvela.loadPage("settings")');
    reload.letGo();
    // The covered page is no longer `.mainPage`, so its loading bar is looked for among the other
    // pages.
    await page.locator(".page:not(.mainPage) .linearLoading.active").waitFor({ state: "detached" });
    await run(page, "mirvela.goBack()");
    expect(await one.seen(page)).toEqual(after);
    // Still none: the change was held back to the end, so what was seen came from the app alone.
    expect(await requests(one.changed)).toHaveLength(0);
  },
);

test("an old catalogue doesn't bring back a site that the user has hidden, nor does a refused one", async () => {
  const page = await openSignedIn();
  // The first request for the catalogue is refused, so opening the sites has to ask again. That
  // makes the two requests counted below.
  await refuse("vod_sites", 50, { times: 1 });
  // Returns a locator and not a number, so that the caller can either count the active sites or
  // click in one of them.
  const openSites = async () => {
    await run(page, 'mirvela.loadPage("settings_vod")');
    await front(page).locator(".settingsVod").first().waitFor();
    return front(page).locator(".settingsVod.active");
  };
  await run(page, 'mirvela.loadPage("settings")');
  await expect.poll(() => requests("vod_sites")).toHaveLength(1);
  const all = await (await openSites()).count();
  expect(await requests("vod_sites")).toHaveLength(2);
  await run(page, "mirvela.goBack()");

  const late = await holdAnswer(page, "multi_requests");
  await run(page, "mirvela.reloadPage()");
  await late.answered;
  // The held answer was given before this click and still has the site as active.
  await (await openSites()).first().locator("button").first().dispatchEvent("click");
  await run(page, "mirvela.goBack(false, false)");
  await expect.poll(() => requests("user_vod_sites")).toHaveLength(1);
  late.letGo();
  await expect.poll(() => requests("vod_sites")).toHaveLength(5);
  await letPass(page, 300);
  // One site fewer than at the start: neither the late answer nor the requests after it have
  // brought it back.
  expect(await (await openSites()).count()).toBe(all - 1);
});
