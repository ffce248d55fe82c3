/*
 * Checks that what the user changes without a connection, or while a save is still under way,
 * isn't lost. Marks and scores go out when the connection returns or the app starts again, and
 * forms reopen with the choice that is being saved. Two tables drive most of this: `changes` pairs
 * calls with the requests expected from them, and `forms` tells how to open, change and read a
 * form. Order matters in the tests: a page is loaded first, then the line is cut or the save held
 * back, and only then is the change made.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { press } from "../support/collections.ts";
import { front, holdBack, openSignedIn, run, shown, startAgain } from "../support/phone.ts";
import { atRest, letPass } from "../support/rest.ts";
import { openTitle, SERIES } from "../support/series.ts";
import { requests, reset, sent } from "../support/service.ts";

beforeEach(reset);

const episode = (id: number, seen: boolean) => `fichasJs.markEpisode(false, ${id}, ${seen})`;

/** What the user does without a connection, and all that the service gets of it afterwards. */
const changes: Record<string, [endpoint: string, actions: string[], reaches: object[]]> = {
  "ticked episodes": [
    "mark_episode",
    [episode(10204, true), episode(10205, true), episode(10205, false)],
    [
      { episodeId: "10204", forceMark: "1" },
      { episodeId: "10205", forceMark: "0" },
    ],
  ],
  "a season": ["mark_episodes", [`fichasJs.markEpisodes(${SERIES}, [10204, 10205])`], [{ forceMark: "1" }]],
  "a title's mark": [
    "mark_ficha",
    [`fichasJs.markFicha(${SERIES}, "pending")`, `fichasJs.markFicha(${SERIES}, "favorite")`],
    [{ mark: "3", forceMark: "1" }],
  ],
  "a score": ["rating_ficha", [`fichasJs.ratingFicha(${SERIES}, 8)`], [{ fichaId: String(SERIES), rating: "8" }]],
  "a removed score": [
    "delete_rating_ficha",
    [`fichasJs.ratingFicha(${SERIES}, 8)`, `fichasJs.deleteRatingFicha(${SERIES})`],
    [{ fichaId: String(SERIES) }],
  ],
};

// The rows of `changes` are played one after another in the same page. Of several changes to one
// thing only the last goes out: episode 10205 is ticked and unticked, so a single request with
// `forceMark` "0" remains for it, and "pending" followed by "favorite" leaves one request.
test("what was marked without a connection reaches the service when that is back, and the newest of it only", async () => {
  const page = await openSignedIn();
  await openTitle(page);
  await press(front(page), "Capítulos");
  await front(page).locator(".fichaEpisodeSeen").first().waitFor();
  for (const [what, [endpoint, actions, reaches]] of Object.entries(changes)) {
    await page.context().setOffline(true);
    await run(page, ...actions);
    await letPass(page, 300);
    await page.context().setOffline(false);
    await expect.poll(async () => (await sent(endpoint)).length, { message: what }).toBe(reaches.length);
    expect(await sent(endpoint), what).toMatchObject(reaches);
  }
  // This one rating comes from the row "a score". In the last row the score was removed before it
  // could be sent, so only the removal went out.
  expect(await requests("rating_ficha")).toHaveLength(1);
});

test("what was marked before the app was closed reaches the service at the next start, and home knows of it", async () => {
  const page = await openSignedIn();
  await openTitle(page);
  await press(front(page), "Capítulos");
  await front(page).locator(".fichaEpisodeSeen").first().waitFor();
  await page.context().setOffline(true);
  await run(page, episode(10204, true), episode(10205, true), episode(10205, false), `fichasJs.ratingFicha(${SERIES}, 8)`);
  await letPass(page, 300);
  // Counting from here leaves out what the first start and the title's page asked for.
  const before = (await requests()).length;
  await startAgain(page);
  await shown(page, "home").locator(".fichas").first().waitFor();
  const names = (await requests()).slice(before).map(({ name }) => name);
  // The waiting changes have to go out before home asks for its content, or the answer would be
  // given without them.
  expect(names.slice(0, 4)).toEqual(["mark_episode", "mark_episode", "rating_ficha", "highlighted_content"]);
  expect(await sent("mark_episode")).toMatchObject([{ forceMark: "1" }, { episodeId: "10205", forceMark: "0" }]);
  await startAgain(page);
  await shown(page, "home").locator(".fichas").first().waitFor();
  // Still two after another start: what was delivered isn't sent again.
  expect(await requests("mark_episode")).toHaveLength(2);
});

/**
 * `open` is code that is run in the page, `shows` a selector and `saves` the endpoint that takes
 * the choice. `seen` has to give a value that differs after `change`, because the last test
 * asserts that.
 */
interface Form {
  open: string;
  /** What tells that the form is there. */
  shows: string;
  saves: string;
  change(page: Page): Promise<unknown>;
  /** The choice as the form shows it. */
  seen(page: Page): Promise<unknown>;
}

/**
 * Takes the selector now and the page later, so that a row of the table can be written before
 * there is a page.
 */
const count = (selector: string) => (page: Page) => front(page).locator(selector).count();

const forms: Record<string, Form> = {
  "the sites": {
    open: 'mirvela.loadPage("settings_vod")',
    shows: ".settingsVod",
    saves: "user_vod_sites",
    change: (page) => run(page, "settingsVodAll(false)", "settingsVodSave()"),
    seen: count(".settingsVod.active"),
  },
  "the channels": {
    open: 'mirvela.loadPage("settings_channels")',
    shows: ".settingsChannel",
    saves: "user_channels",
    change: (page) => run(page, "settingsChannelAll(false)", "settingsChannelsSave()"),
    seen: count(".settingsChannel.active"),
  },
  "the lists of a title": {
    open: 'mirvela.loadPage("add_to_lists", "add_to_lists", {"id": 5})',
    shows: ".listsCheckbox",
    saves: "add_ficha_to_lists",
    async change(page) {
      await front(page).locator(".listsCheckbox:has(.checkbox:not(.active))").first().dispatchEvent("click");
      await run(page, "addToLists()");
    },
    seen: count(".listsCheckbox .checkbox.active"),
  },
  "the marks over home's TV section": {
    open: 'mirvela.loadPage("explore");mirvela.loadPage("home")',
    shows: ".homeSection--tv",
    saves: "upcoming_tv_broadcasts",
    change: (page) => run(page, 'setHomeTvFichasTypeMarked("2-1")', "homeTvFichasTvFichasApi()"),
    // The marks are counted in the dropdown menu, which is closed again so that the next step
    // finds the page free.
    async seen(page) {
      await run(page, "homeTvFichasTypeMarked()");
      const marks = await page.locator(".dropdownMenuItem .multiple.active").count();
      await run(page, "actions.hideDropdownMenu()");
      return marks;
    },
  },
};

test.each(["the sites", "the channels"])("%s that were chosen without a connection are saved when that is back", async (what) => {
  const { open, shows, saves, change } = forms[what]!;
  const page = await openSignedIn();
  await run(page, open);
  await front(page).locator(shows).first().waitFor();
  await page.context().setOffline(true);
  await change(page);
  // The form is left while the line is still cut, so the save has to outlive the page that made
  // it.
  await run(page, "mirvela.goBack()");
  await letPass(page, 300);
  await page.context().setOffline(false);
  await expect.poll(() => requests(saves)).toHaveLength(1);
});

test.each(Object.entries(forms))("%s are opened again with what is still being saved", async (_what, form) => {
  const page = await openSignedIn();
  const open = async () => {
    await run(page, form.open);
    await front(page).locator(form.shows).first().waitFor();
    await atRest(page);
  };
  await open();
  const before = await form.seen(page);
  const letGo = await holdBack(page, form.saves);
  await form.change(page);
  const after = await form.seen(page);
  // If the change couldn't be seen, the comparison at the end would pass without proving anything.
  expect(after).not.toEqual(before);
  await run(page, "mirvela.goBack()");
  await atRest(page);
  // The save is older than what a page would wait for.
  await page.evaluate(() => {
    // The native function throws when it is called without its object, hence `bind`. From here on
    // a save that began 100 ms ago looks 5100 ms old.
    const now = performance.now.bind(performance);
    performance.now = () => now() + 5000;
  });
  await run(page, form.open);
  await letPass(page, 1500);
  letGo();
  await front(page).locator(form.shows).first().waitFor();
  expect(await form.seen(page)).toEqual(after);
});
