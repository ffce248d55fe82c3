/*
 * Checks how a title's page is built and behaves: what it shows before and after its answer, its
 * tabs and their requests, scrolling, charts, cast, offers and ads. Tests open a title with an
 * action string and usually wait until its information is no longer busy; those that study the
 * time before the answer hold it back or run the action without that wait. Answers can be altered
 * on their way to the page, to produce data the service would not give. The result is read from
 * the page, from the requests that sent lists, or from the calls the simulated phone has recorded.
 */
import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import type { TitleDetail } from "../../src/detail/title/records.ts";
import { changeAnswers } from "../support/commenting.ts";
import { againstTheClock, drag } from "../support/finger.ts";
import { holdBack, openApp, openExplore, openSignedIn, run, shown, signIn } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { fail, refuse, reset, sent } from "../support/service.ts";

/** Titles of the stand-in; the demo user follows the series. */
const SERIES = 1;
const DOCUMENTARY = 2;
const FILM = 3;
const ON_DISC = 850;
/**
 * One group of its crew has more than 20 people, so its strip is not drawn whole at first.
 */
const BIG_CAST = 21;

beforeEach(reset);

const screen = (page: Page) => shown(page, "ficha");
const item = (page: Page, name: string) => screen(page).locator(`.fichaInfoItem--${name}`);
const tab = (page: Page, name: string) => screen(page).getByRole("tab", { name });
/**
 * Waits for attached, not visible, because a series opens on its episodes and leaves the
 * information hidden. The id in the class keeps a title opened earlier from matching.
 */
const filled = (page: Page, id: number) =>
  screen(page).locator(`.tabFicha--${id} .fichaInfo[aria-busy="false"]`).waitFor({ state: "attached" });

/**
 * Returns once the answer has been drawn. Tests about a pending, failing or refused answer run the
 * action themselves, since this wait would block them.
 */
async function openTitle(page: Page, id: number): Promise<void> {
  await run(page, action("fichasJs.loadFicha", id));
  await filled(page, id);
}

/** Lets the service say what the stand-in never does. */
const changeAnswer = (page: Page, change: (result: TitleDetail) => unknown) =>
  page.route("**/api/json/get/ficha/**", async (route) => {
    // The answer is fetched and edited in place, so whatever change leaves alone stays as it was,
    // and its return value is ignored. Playwright tries the newest matching route first, so a
    // second call on the same page takes over from the first and does not add to it.
    const json = await (await route.fetch()).json();
    change(json.result);
    await route.fulfill({ json });
  });

test("a poster opens its title before the answer, which then corrects mark and score unless the user has just set them", async () => {
  const page = await openSignedIn();
  await run(page, action("mirvela.loadPage", "explore"));
  const answer = await holdBack(page, "ficha");
  await page.locator(`.mainPage .ficha--${SERIES}`).tap({ position: { x: 30, y: 60 } });
  // The answer is still held, so name and selected tab can only come from what the poster's list
  // already knew.
  expect(await screen(page).getByRole("heading", { level: 1 }).innerText()).toBe("Línea Nueve");
  expect(await screen(page).getByRole("tab", { selected: true }).innerText()).toBe("Capítulos");
  // Marked while the answer is pending: when it arrives, it must not undo what the user has just
  // chosen.
  await run(page, action("fichasJs.markFicha", SERIES, "favorite"));

  answer();
  await filled(page, SERIES);
  expect(await screen(page).locator(".fichaMark--1").getAttribute("aria-label")).toBe("Favorita");
  // The s flag lets the dots cross the line breaks that innerText puts between the parts.
  expect(await screen(page).locator(".fichaSubHeaderBottom").innerText()).toMatch(/España.*En emisión.*48 min.*2T/s);

  // Nothing is touched during this reload, so now the answer wins: the mark goes away and the
  // score becomes 3.
  await changeAnswer(page, ({ user }) => Object.assign(user, { marked: null, rating: "3" }));
  await run(page, "mirvela.reloadPage()");
  await screen(page).locator(".fichaSubHeader .fichaMark--null").waitFor();
  expect(await screen(page).locator(".fichaRating").getAttribute("userRating")).toBe("3");
});

test("a series gets its cover and its episodes, however little a list has told of it", async () => {
  const page = await openSignedIn({ user: "nuevo" });
  // Neither record has a poster, and the first doesn't even say that it is a series. Both must
  // still end up with an episodes tab and a cover, such as /36.jpg for title 36.
  const told = [{ id: 36 }, { id: 148, isSerie: true }].map((title) => ({ ...title, title: "Una", poster: "" }));
  await page.route("**/api/json/get/similar_fichas/**", (route) => route.fulfill({ json: { result: told } }));
  await openTitle(page, FILM);
  await tab(page, "Similares").tap();
  // The list has to be drawn before the titles are opened, or its sparse records would not be
  // known yet.
  await screen(page).locator(".ficha--148").waitFor();
  for (const { id } of told) {
    await openTitle(page, id);
    expect(await tab(page, "Capítulos").count()).toBe(1);
    expect(await screen(page).locator(".fichaHeader").getAttribute("style")).toContain(`/${id}.jpg`);
  }
});

test("the information fits the window: long lines scroll, a short review leaves no hole, a turn folds anew", async () => {
  const page = await openExplore({ width: 360 });
  await changeAnswer(page, ({ info }) => {
    // A series would open on its episodes; as a film it shows its information at once, where the
    // lines can be measured.
    info.isSerie = false;
    // Eight times 36 characters make 288: enough to be folded at a width of 360, yet short enough
    // to fit at 844.
    info.sinopsis = "Una frase de unas cuantas palabras. ".repeat(8);
    info.airDates[0]!.type = "Festival internacional de cine";
  });
  await openTitle(page, SERIES);
  // A line that is too long for its box gets a tabindex, which lets it be scrolled from the
  // keyboard as well.
  await item(page, "airDates").locator('.scrollX[tabindex="0"]').first().waitFor();

  const reviews = screen(page).locator(".fichaInfoFeatured");
  // Gives the height of the strip minus that of the content of one review. Near zero means the
  // strip fits that review; a large value is an empty gap beneath it.
  const holeBelow = (place: number) =>
    reviews.evaluate((strip, place) => strip.clientHeight - strip.children[place]!.firstElementChild!.clientHeight, place);
  expect(Math.abs(await holeBelow(0))).toBeLessThan(20);
  await reviews.evaluate((strip) => strip.scrollTo({ left: 340 }));
  // The strip takes the height of the second review after the scroll, hence the poll.
  await expect.poll(async () => Math.abs(await holeBelow(1))).toBeLessThan(20);

  const more = item(page, "sinopsis").getByText("Ver más");
  await more.waitFor();
  // Turned on its side, the window has room for the whole synopsis and the long dates, so the fold
  // and the tabindex must both go.
  await page.setViewportSize({ width: 844, height: 360 });
  await more.waitFor({ state: "detached" });
  await expect.poll(() => item(page, "airDates").locator("[tabindex]").count()).toBe(0);
});

test("a title that fails to come can be asked for again, and its link is followed only while it is in front", async () => {
  const page = await openExplore();
  await fail("ficha", 500, 1);
  await run(page, action("fichasJs.loadFicha", FILM));
  await screen(page).getByRole("button", { name: "Recargar" }).tap();
  await filled(page, FILM);

  const answer = await holdBack(page, "ficha");
  // Both titles are asked for in one go, so 36, which carries a link to an episode, is already
  // behind the other when its answer comes.
  await run(page, action("fichasJs.loadFicha", 36, 1, 2), action("fichasJs.loadFicha", DOCUMENTARY));
  answer();
  // Without this wait the count of episode pages could be 0 just because the answer for 36 had not
  // arrived.
  await page.locator(".tabFicha--36 .fichaInfo").waitFor({ state: "attached" });
  await filled(page, DOCUMENTARY);
  expect(await page.locator(".pageName--episode").count()).toBe(0);
  // Going back finds title 36 filled and usable, though its link was dropped.
  await run(page, "mirvela.goBack()");
  await tab(page, "Capítulos").tap();
  await screen(page).getByText("Temporada 1").waitFor();

  // The same kind of link, this time with the title staying in front, does open the episode.
  await run(page, action("fichasJs.loadFicha", SERIES, 1, 2));
  await shown(page, "episode").waitFor();
});

test("each tab asks once, when it is chosen; again after a failure or a reload", async () => {
  const page = await openExplore();
  await openTitle(page, ON_DISC);
  await fail("similar_fichas", 500, 1);
  await tab(page, "Similares").tap();
  // A failed tab offers its own reload button, which asks for that tab again.
  await screen(page).getByRole("button", { name: "Recargar" }).tap();
  await screen(page).locator(".tab--similar .fichas img").first().waitFor();

  await tab(page, "Información").tap();
  await screen(page).getByTitle("Ver en DVD / Blu-ray").tap();
  await screen(page).getByText("Steelbook").waitFor();
  expect(await screen(page).getByRole("tab", { selected: true }).innerText()).toBe("DVD / Blu-ray (3)");
  // The disc offer leads to a tab of this page and not to a site, but it is counted as a visit
  // like other offers.
  await expect.poll(() => sent("vod_hit")).toEqual([{ siteId: "145", fichaId: String(ON_DISC), episodeId: "0" }]);
  await tab(page, "Críticas").tap();
  await screen(page).locator(".commentComments > :is(.comment, .emptyContent, .emptyContentBottom)").first().waitFor();
  // Goes through tabs that are already filled; the counts below must not grow from it.
  for (const name of ["DVD", "Similares", "Críticas"]) await tab(page, name).tap();
  const counts = () =>
    Promise.all(["ficha_trailers", "comments", "ficha_dvd", "similar_fichas"].map(async (name) => (await sent(name)).length));
  // The trailers were never chosen, so they stand at 0; the other three were asked for once each,
  // however often they were shown.
  expect(await counts()).toEqual([0, 1, 1, 1]);

  await run(page, "mirvela.reloadPage()");
  // The video players get an empty body, so the test doesn't depend on those services.
  await page.route(/youtube|dailymotion\.com/, (route) => route.fulfill({ body: "" }));
  await tab(page, "Trailers").tap();
  await screen(page).locator(".trailerPlay").first().tap();
  const player = page.getByTitle("Tráiler", { exact: true });
  await player.waitFor();
  await tab(page, "DVD").tap();
  // Leaving the tab removes the player, so a video can't go on playing out of sight.
  expect(await player.count()).toBe(0);
  // After the reload only trailers and discs were chosen. They rise from 0 to 1 and from 1 to 2,
  // while comments and similar titles stay at 1.
  await expect.poll(counts).toEqual([1, 1, 2, 1]);

  // The service may name the shop without a number of discs.
  await run(page, "mirvela.goBack()");
  await changeAnswers(page, "ficha", ({ info }) => delete info.dvd);
  await openTitle(page, ON_DISC);
  await screen(page).getByTitle("Ver en DVD / Blu-ray").tap();
  await screen(page).getByText("Steelbook").waitFor();
});

// A film opens on its information and a series on its episodes, so the refusal has to be readable
// in either tab.
test.each([FILM, SERIES])("title %s says so when it is refused, and comes with a reload once it isn't", async (id) => {
  const page = await openSignedIn();
  await refuse("ficha", 6, { times: 1 });
  await run(page, action("fichasJs.loadFicha", id));
  await screen(page).getByText("La ficha no existe o no tienes acceso a ella.").filter({ visible: true }).waitFor();
  // Unlike a failure, a refusal offers no button to try again; reloading the whole page still
  // works.
  expect(await screen(page).getByText("Recargar").count()).toBe(0);
  await run(page, "mirvela.reloadPage()");
  await filled(page, id);
});

test("the header takes over the title, the tabs stay under it, and another tab opens at its top", async () => {
  const page = await openSignedIn({ platform: "android" });
  await openTitle(page, FILM);
  const content = screen(page).locator("> .content");
  const scrollTo = (top: number) => content.evaluate((element, top) => element.scrollTo({ top }), top);
  const top = (selector: string) =>
    screen(page)
      .locator(selector)
      .evaluate((element) => Math.round(element.getBoundingClientRect().top));
  // Measured before any scrolling, this is the zero line for the positions below.
  const statusBar = await top("> .headerOverflow");

  await scrollTo(250);
  await screen(page).locator(".header:not(.transparent) .picturedTitle").waitFor();
  await scrollTo(900);
  // Scrolling down has hidden the header, so the tabs are pinned right under the status bar.
  await expect.poll(() => top(".pinningTabs")).toBe(statusBar);
  await scrollTo(800);
  // Going 100 px back up brings the header in again, and its 56 px push the tabs down.
  await expect.poll(() => top(".pinningTabs")).toBe(statusBar + 56);
  await tab(page, "Similares").tap();
  // The new tab begins below the header and the bar of tabs: 56 + 47 = 103 px under the status
  // bar, not at the depth the previous tab was scrolled to.
  await expect.poll(() => top(".tab--similar")).toBe(statusBar + 56 + 47);

  // A header that is left more than half hidden goes all the way, and the content with it.
  await scrollTo(277 + 40);
  // At 277 + 40 = 317 just 17 of the header's 56 px are left, which is less than half.
  await expect.poll(() => top(".pinningTabs")).toBe(statusBar + 17);
  // Scrolling by script lifts no finger, so the end of the touch is reported by hand. It moves the
  // content on from 317 to 333, where the header is fully hidden.
  await run(page, "mirvela.scrollEventsTouchEnd()");
  await expect.poll(() => content.evaluate(({ scrollTop }) => scrollTop)).toBe(277 + 56);
  // The finger moves 380 px down, more than the 333 px scrolled, so the page returns to its top
  // and the header turns transparent again.
  await drag(page, [200, 300], [200, 680], { rest: 100 });
  await screen(page).locator(".header.transparent.white").waitFor();
  await screen(page).locator(".picturedTitle").waitFor({ state: "detached" });
});

test("the page stays where it is while tabs slide past and fill under the pinned bar", async () => {
  const page = await openSignedIn();
  await openTitle(page, SERIES);
  const content = screen(page).locator("> .content");
  await content.evaluate((element) => element.scrollTo({ top: 600 }));
  await screen(page).locator(".pinningTabs.elevation-2").waitFor();
  const offsets = new Set<number>();
  for (const name of ["Trailers", "Críticas", "Similares", "Trailers"]) {
    // A tap would let Playwright scroll the tab into view first and could move the very position
    // under test; a dispatched click doesn't.
    await tab(page, name).dispatchEvent("click");
    // Measures only when neither a spinner nor a tab still sliding is left, since those are the
    // moments that could shift the page.
    await screen(page).locator(".tabItem.active > .loadingContent, .tabItem.visible").first().waitFor({ state: "detached" });
    offsets.add(await content.evaluate(({ scrollTop }) => scrollTop));
  }
  // A set keeps equal values once, so a length of 1 means the same position after all four
  // changes. The last of them returns to a tab that was filled before.
  expect([...offsets]).toHaveLength(1);
});

test("hidden offers and channels unfold, an offer opens its site and is counted, and a broadcast marks its episode", async () => {
  const page = await openSignedIn({ platform: "android" });
  await changeAnswer(page, ({ availableIn, tvBroadcasts }) => {
    // Prepares one case of each kind: a site the user has hidden, a site with a named address to
    // choose, and a channel that isn't among the user's own.
    availableIn[0]!.sites[0]!.user.hide = true;
    availableIn[1]!.sites[0]!.urls = [{ title: "Doblada", url: "https://a.example/" }];
    tvBroadcasts[0]!.channels[0]!.userChannel = false;
  });
  await openTitle(page, SERIES);
  await tab(page, "Información").tap();
  const television = item(page, "tvBroadcasts");
  expect(await television.locator(".tvBroadcasts:visible").count()).toBe(2);
  for (const name of ["Más días", "Canales ocultos (1)"]) await television.getByRole("button", { name }).tap();
  expect(await television.locator(".hidden, .allChannelsHidden, .fichaInfoMore").count()).toBe(0);
  const toggle = television.locator(".tvBroadcastsMarkEpisode").first();
  // Read before the tap because the request depends on it: an episode already seen is unmarked
  // with "0", any other is marked with "1".
  const wasViewed = await toggle.evaluate((button) => button.matches(".viewed"));
  await toggle.tap();
  await expect.poll(() => sent("mark_episode")).toMatchObject([{ forceMark: wasViewed ? "0" : "1" }]);

  const offers = item(page, "availableIn");
  // The heading of the kind of offer is hidden along with its site, so no empty heading remains.
  expect(await offers.innerText()).not.toMatch(/Suscripción|Claqueta/);
  await offers.getByRole("button", { name: "Ocultos (1)" }).tap();
  expect(await offers.innerText()).toMatch(/Suscripción.*Claqueta.*Sus: \d+ \/ \d+ cap/s);
  await offers.getByTitle("Ver en Claqueta").tap();
  await offers.getByTitle("Ver en Butaca+").tap();
  // The named address is offered in a dialog first, whereas the site before it opened directly.
  await page.getByRole("dialog").getByText("Doblada").tap();
  expect(await page.evaluate(() => window.simulatedPhone.called("browser.open"))).toEqual([
    ["https://sitios.example/1/1"],
    ["https://a.example/"],
  ]);
  // Both visits are counted, including the one that went through the dialog.
  await expect.poll(async () => (await sent("vod_hit")).map(({ siteId }) => siteId)).toEqual(["1", "2"]);
});

test("the charts change in place, and a resting finger reads the votes of each score", againstTheClock, async () => {
  const page = await openExplore();
  await openTitle(page, SERIES);
  const stats = item(page, "stats");
  for (const name of ["T2, Temporada 2", "Votos"]) {
    await stats.locator(".fichaInfo--stats").tap();
    await page.getByRole("menuitem", { name }).tap();
    expect(await stats.locator(".fichaInfo--stats").innerText()).toContain(name);
    // The next round taps the same button, so the menu has to be gone before it starts.
    await page.getByRole("menuitem", { name }).waitFor({ state: "hidden" });
  }
  const score = stats.locator(".fichaInfoRatingsLeft--rating");
  expect(await score.innerText()).toMatch(/^\d\.\d\d$/);
  await stats.evaluate((element) => element.scrollIntoView({ block: "center" }));
  // The chart's place is measured next, and the finger's path is built from it; a page still
  // moving would make both wrong.
  await atRest(page);
  const { y } = (await stats.locator(".fichaInfoRatings").boundingBox())!;
  const readsTheTop = () => expect.poll(() => score.innerText()).toBe("10");
  // The finger rests 2 px below the top edge, where the highest score is. The reading has to be
  // checked during the drag, as it doesn't outlast the touch.
  await drag(page, [250, y + 90], [250, y + 2], { rest: 900, meanwhile: readsTheTop });
  // "10" has no decimal point and can't match, so this waits until the average is back.
  await expect.poll(() => score.innerText()).toMatch(/^\d\.\d$/);
});

test("the rest of a cast comes at the end of its strip; the crew's screen ends its spinner when the group is gone", async () => {
  const page = await openExplore();
  await openTitle(page, BIG_CAST);
  const cast = item(page, "crew--54");
  expect(await cast.locator(".fichaCrewBig").count()).toBe(20);
  await cast.scrollIntoViewIfNeeded();
  await cast.locator(".fichaCrewBigHorizontal").evaluate((strip) => strip.scrollTo({ left: 1800 }));
  // nth counts from zero, so this is the 21st person, absent from the first 20 and added when the
  // strip nears its end.
  await cast.locator(".fichaCrewBig").nth(20).waitFor();

  await cast.getByRole("button", { name: "Reparto" }).tap();
  await shown(page, "ficha_crew").locator(".fichaCrewBig").nth(20).waitFor();
  // With the group refused, the screen must say that there is nothing instead of waiting on.
  await refuse("ficha_crew", 6);
  await run(page, action("mirvela.loadPage", "ficha_crew", "gone", { fichaId: 1, groupId: 9, groupName: "Dobles" }));
  await shown(page, "ficha_crew").getByText("No hay ningún resultado.").waitFor();
});

test("a title of which nothing is known shows as that; its names are text and its synopsis is cleaned", async () => {
  const page = await openExplore();
  const title = '<b>"Uno" & dos</b>';
  const sinopsis = '<i data-onclick="mirvela.goBack()">Érase</i><b onclick="alert(1)">!</b><script>alert(1)</script>';
  // The answer is replaced altogether: apart from these few fields everything is absent, and crew
  // is null, not an empty list.
  await page.route("**/api/json/get/ficha/**", (route) =>
    route.fulfill({ json: { result: { info: { id: "9999", title, sinopsis, crew: null } } } }),
  );
  await openTitle(page, 9999);
  expect(await screen(page).getByRole("heading", { level: 1 }).innerText()).toBe(title);
  expect(await screen(page).locator(".fichaSubHeaderBottom").innerText()).toBe("");
  // Plain tags survive, while both kinds of click attribute are dropped and the script goes
  // together with its content.
  expect(await item(page, "sinopsis").locator(".fichaInfoContent > div").innerHTML()).toBe("<i>Érase</i><b>!</b>");
  const text = await screen(page).locator(".fichaInfo").innerText();
  // The pattern ends with $, so nothing may follow the empty dates, and sections without data must
  // not leave a heading behind.
  expect(text).toMatch(/Sin información.*0 mensajes en total.*Popularidad.*No hay ninguna fecha\.$/s);
  expect(text).not.toMatch(/undefined|NaN|null|Información extra|Nota privada/);
});

test("ads open once in the tab that is shown, and never beside a title that forbids them", async () => {
  const page = await openApp();
  // The app is loaded again with ads switched on before signing in, so the rest of the test runs
  // in that mode.
  await page.goto(`${page.url()}?platform=android&ads=1`);
  await signIn(page);
  await openTitle(page, SERIES);
  const ads = (name: string) => screen(page).locator(`.tab--${name} .simulatedAd`).count();
  await expect.poll(() => ads("episodes")).toBe(1);
  // The information tab exists but has not been shown, so it holds no ads yet.
  expect(await ads("info")).toBe(0);
  for (const name of ["Información", "Capítulos", "Información"]) await tab(page, name).tap();
  // Both tabs have been shown twice, yet the numbers are those of a first showing: coming back
  // adds no ads.
  expect([await ads("episodes"), await ads("info")]).toEqual([1, 2]);
  // Choosing an order draws the reviews anew, and the list is disabled meanwhile. Waiting for it
  // to be enabled makes the count that of the new list; calling this twice shows that ads don't
  // pile up.
  const adsAboveReviews = async () => {
    await screen(page)
      .getByRole("tab", { name: /^Críticas/ })
      .tap();
    await screen(page).locator(".commentsOrder--3").tap();
    await screen(page).locator(".commentComments:not(.disabled) > .comment").first().waitFor();
    return ads("comments");
  };
  expect([await adsAboveReviews(), await adsAboveReviews()]).toEqual([1, 1]);

  await changeAnswer(page, ({ info }) => Object.assign(info, { disableAds: true }));
  await openTitle(page, FILM);
  await tab(page, "Información").tap();
  expect([await ads("info"), await adsAboveReviews()]).toEqual([0, 0]);

  // The altered route still applies, so an answer for the series now forbids ads too. Its season
  // and episode must show none, even beside their comments.
  await openTitle(page, SERIES);
  for (const [name, id] of [
    ["season", 101],
    ["episode", 10101],
  ] as const) {
    await run(page, action("mirvela.loadPage", name, name, { id }));
    await shown(page, name)
      .getByRole("tab", { name: /\(\d+\)/ })
      .first()
      .tap();
    await shown(page, name).locator(".tab--comments .comment").first().waitFor();
    // The name is passed as the message, so a failure tells which of the two screens had an ad.
    expect(await shown(page, name).locator(".simulatedAd").count(), name).toBe(0);
  }
});
