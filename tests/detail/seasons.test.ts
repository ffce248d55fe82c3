/*
 * Covers a series through its three screens, the title, a season and an episode, which have to
 * agree on what is seen, rated and next. Most tests mark episodes on one screen, read the season's
 * rows back as a short string with ticks, and compare the calls the service recorded. Several hold
 * an answer back, so that marks overtake it or answers arrive out of order. The expected strings
 * and counts rest on a series with nine episodes in season 1 and seven in season 2.
 */
import type { Page, Route } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { changeAnswers } from "../support/commenting.ts";
import { dialog, holdAnswer, openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { letPass } from "../support/rest.ts";
import { openTitle, SERIES, tapInDialog, tapInMenu } from "../support/series.ts";
import { fail, reset, sent } from "../support/service.ts";

/** A series that is sold on disc. */
const ON_DISC = 56;

beforeEach(reset);

const season = (page: Page) => shown(page, "ficha").locator(".fichaSeason.active");
/**
 * The ids are built from season and episode: 10205 belongs to season 102 and is shown as 2X05.
 */
const toggle = (page: Page, id: number) => shown(page, "ficha").locator(`.fichaEpisode--${id} .fichaEpisodeSeen`);
const goToSeason = (page: Page, name: string) => shown(page, "ficha").getByRole("button", { name, exact: true }).tap();
/**
 * Turns the indexed object of a call into a list of numbers; a call without episodesId gives an
 * empty list.
 */
const ids = ({ episodesId = {} }) => Object.values(episodesId).map(Number);

/** The rows of the season on screen: "x" is seen, ">" the next one to see, "-" any other. */
const ticks = (page: Page) =>
  season(page)
    .locator(".fichaEpisodeSeen")
    .evaluateAll((all) => all.map((each) => (each.ariaPressed === "true" ? "x" : each.matches(".pending") ? ">" : "-")).join(""));

const shared = (page: Page) => page.evaluate(() => window.simulatedPhone!.called("share.send").flat());

test("a followed series opens where the user is; earlier episodes are offered once, and the menu follows every mark", async () => {
  const page = await openSignedIn();
  await openTitle(page);
  await expect.poll(() => ticks(page)).toBe("xxx>---");

  // Episode 4 is still unseen, so ticking 5 brings up the offer to mark the earlier ones.
  // Declining it leaves "xxx>x--", and ticking 6 must not ask again.
  await toggle(page, 10205).tap();
  await tapInDialog(page, "No");
  await toggle(page, 10206).tap();
  await toggle(page, 10203).tap();
  // Unticking 3 moves the sign back to it, as the first episode not seen: "xxx>xx-" becomes
  // "xx>-xx-".
  await expect.poll(() => ticks(page)).toBe("xx>-xx-");
  expect(await dialog(page).count()).toBe(0);

  await season(page).getByRole("button", { name: "Marcar temporada" }).tap();
  await tapInMenu(page, "Marcar hasta el capítulo 2X06");
  expect(await ticks(page)).toBe("xxxxxx-");
  await page.locator(".dropdownMenuItem--season--last.active.disable").waitFor();
  await tapInMenu(page, "T2, Temporada 2");
  await season(page).getByText("Desmarcar temporada").waitFor();
  await tapInMenu(page, "Desmarcar todas las temporadas");
  expect(await page.locator(".seasonMenu :is(.active, .disable)").count()).toBe(0);
  // Up to 2X06 makes 9 + 6 = 15 episodes, the whole season 7, and unmarking every season 9 + 7 =
  // 16.
  await expect
    .poll(async () => (await sent("mark_episodes")).map((call) => [ids(call).length, call.forceMark]))
    .toEqual([
      [15, "1"],
      [7, "1"],
      [16, "0"],
    ]);

  // Rows that are built only now show what has been marked since the answer.
  await page.keyboard.press("Escape");
  await goToSeason(page, "T1");
  await expect.poll(() => ticks(page)).toBe(">--------");
  await goToSeason(page, "Extras");
  expect(await season(page).innerText()).toBe("No hay capítulos en esta temporada");
});

test.each([
  ["in their order", [0, 1]],
  ["the wrong way round", [1, 0]],
])("the next episode keeps its sign when two quick ticks are answered %s", async (_, order) => {
  const page = await openSignedIn();
  await openTitle(page);
  const answers: Awaited<ReturnType<typeof holdAnswer>>[] = [];
  // Each hold is set up just before its tap, so one answer belongs to one tick. The service has
  // dealt with both before the page hears of either.
  for (const id of [10204, 10205]) {
    const answer = await holdAnswer(page, "mark_episode");
    answers.push(answer);
    await toggle(page, id).tap();
    await answer.answered;
  }
  for (const i of order) {
    // Waiting has to begin before the answer is let go. Inside this loop the name hides the
    // imported function shown.
    const shown = page.waitForResponse("**/mark_episode/**");
    answers[i]!.letGo();
    await shown;
  }
  await expect.poll(() => ticks(page)).toBe("xxxxx>-");
  // The poll ends at its first match, so the rows are read again a little later, in case an older
  // answer still moves the sign.
  await letPass(page, 100);
  expect(await ticks(page)).toBe("xxxxx>-");
});

test("marking up to an episode takes the earlier seasons along; without an account nothing is marked", async () => {
  const page = await openSignedIn();
  await openTitle(page);
  await toggle(page, 10205).tap();
  await tapInDialog(page, "Marcar");
  await expect.poll(() => ticks(page)).toBe("xxxxx>-");
  await expect.poll(() => sent("mark_episodes")).toHaveLength(1);
  // Nine episodes of season 1 and five of season 2.
  expect(ids((await sent("mark_episodes"))[0]!)).toHaveLength(14);

  const guest = await openExplore();
  await openTitle(guest);
  await shown(guest, "ficha").getByRole("tab", { name: "Capítulos" }).tap();
  await toggle(guest, 10102).tap();
  await tapInDialog(guest, "Marcar");
  await dialog(guest).getByText("Requiere una cuenta").waitFor();
  // Nothing is seen, and a guest gets no sign for the next episode either.
  expect(await ticks(guest)).toBe("---------");
  expect(await sent("mark_episodes")).toHaveLength(1);
});

test("what is marked and rated while the title reloads outlasts the answer, which doesn't know of it", async () => {
  const page = await openSignedIn();
  await openTitle(page);
  await toggle(page, 10204).waitFor();
  // Catches the request for the title and leaves it open until it is fulfilled below. The route
  // stays in place, and a later request for a title would be left waiting.
  const asked = new Promise<Route>((resolve) => void page.route("**/get/ficha/**", resolve));
  await run(page, "mirvela.reloadPage()");
  const reload = await asked;
  // The answer is fetched before anything is marked or rated, so it is sure to be out of date when
  // the page receives it.
  const response = await reload.fetch();
  await toggle(page, 10204).tap();
  await run(page, action("fichasJs.ratingEpisode", 10204, 10), action("fichasJs.ratingSeason", 102, 10));
  await expect.poll(() => ticks(page)).toBe("xxxx>--");

  const before = await season(page).elementHandle();
  await reload.fulfill({ response });
  // The old block has to leave the document first. Without this wait, the checks below could pass
  // on rows that the answer has not yet replaced.
  await page.waitForFunction((block) => !block!.isConnected, before);
  expect(await ticks(page)).toBe("xxxx>--");
  for (const meter of [".episodeRating--10204", ".seasonRating--102"]) {
    expect(await season(page).locator(`${meter} .rating--3`).getAttribute("style")).toContain("20px");
  }
});

test("episodes lead to each other across seasons, are marked, rated and shared, and close onto their title", async () => {
  const page = await openSignedIn({ platform: "android" });
  // Gives the first site of each group 6 episodes. Season 2 has 7, hence the "6 / 7 cap" expected
  // further down.
  await changeAnswers(page, "episode", ({ availableIn }) => {
    for (const { sites } of availableIn) sites[0].types = [{ nameMin: "Sus", episodes: 6, prices: [] }];
  });
  const screen = shown(page, "episode");
  const press = (name: string) => screen.locator(".header").getByRole("button", { name }).tap();
  const at = (label: string) => screen.locator(".partLabel", { hasText: label }).waitFor();
  await run(page, action("fichasJs.loadFicha", SERIES, 1, 9));
  await at("1X09");
  await press("Capítulo siguiente");
  // Season 1 ends at episode 9, so the next one is the first of season 2.
  await at("2X01");
  await screen.locator(".fichaInfoContent--sinopsis").waitFor();
  expect(await screen.locator(".sinopsisShow").count()).toBe(0);
  expect(await screen.locator(".fichaInfoItem--availableIn").innerText()).toContain("Sus: 6 / 7 cap");

  await press("Capítulo visto");
  await press("Valorar capítulo");
  await dialog(page).locator(".ratingContent").click();
  await expect.poll(() => sent("rating_episode")).toMatchObject([{ episodeId: "10201" }]);
  await run(page, "actions.closeDialog()");
  await press("Compartir");
  // Shares an episode other than the one on screen, so its text must be built from the id and not
  // from the open page.
  await run(page, action("episodeShare", 10202));
  expect(await shared(page)).toMatchObject([
    { message: expect.stringMatching(/^Línea Nueve \| 2X01 - .+ en Mirvela #Mirvela https:.+\/s-f1#2X01$/) },
    { subject: expect.stringMatching(/^Línea Nueve \| 2X02 - .+ en Mirvela$/), message: expect.stringMatching(/\/s-f1#2X02$/) },
  ]);

  await press("Cerrar");
  // 2X01 was already seen, so the press above took its mark away. It becomes the next to see, and
  // 2 and 3 keep theirs. Closing leads to the title, not back to 1X09.
  await expect.poll(() => ticks(page)).toBe(">xx----");
  expect(await season(page).locator(".episodeRating--10201 .rating--3").getAttribute("style")).not.toContain(" 0px");
  await season(page).locator(".fichaEpisode--10207 .fichaEpisodeOpen").tap();
  await at("2X07");
  expect(await screen.getByRole("button", { name: "Capítulo siguiente" }).isDisabled()).toBe(true);
});

test("a season that failed to come is asked for again, hides its synopsis, and reports with its own title and number", async () => {
  const page = await openSignedIn();
  const screen = shown(page, "season");
  await openTitle(page, 3);
  await fail("season", 500, 1);
  // No title's answer has told of it, and another title lies behind it.
  await run(page, action("fichasJs.loadSeason", 102));
  // The failure applies to one call, so this second request succeeds.
  await screen.getByRole("button", { name: "Recargar" }).tap();
  await screen.getByText("Se ha ocultado la sinopsis").tap();
  expect(await screen.locator(".sinopsisHidden").isVisible()).toBe(true);
  expect(await screen.locator(".headerTitle").innerText()).toBe("T2Temporada 2");
  expect(await screen.getByRole("tab").count()).toBe(2);

  await screen
    .getByRole("button", { name: /Reportar/ })
    .first()
    .tap();
  await dialog(page).getByText("Reportar error en la temporada 2").waitFor();
  await dialog(page).getByText("Seleccione sitio").tap();
  await tapInMenu(page, "Otros...");
  await dialog(page).getByRole("textbox").fill("Ya no está");
  await tapInDialog(page, "Reportar");
  // The report names title 1, to which the season belongs, and not title 3 lying behind it. The
  // text typed under "Otros..." is preceded by the season's number.
  await expect
    .poll(() => sent("report_ficha"))
    .toMatchObject([{ fichaId: "1", reportType: "vod-old", message: "another: T2: Ya no está" }]);

  await screen.getByRole("tab", { name: "Críticas" }).tap();
  await screen.getByLabel("¿Qué te ha parecido esta temporada?").waitFor();
  // The season's reviews are asked for by the season's own id, 102, and not by that of its title.
  await expect.poll(() => sent("comments")).toMatchObject([{ section: "9", pageId: "102", order: "2" }]);
  await screen.getByRole("button", { name: "Cerrar" }).tap();
  await shown(page, "ficha").waitFor();
});

test("an episode's discs are asked for once, and again when its page has been rebuilt", async () => {
  const page = await openExplore();
  const screen = shown(page, "episode");
  const showDiscs = async () => {
    await screen.getByRole("tab", { name: /DVD \/ Blu-ray \(\d+\)/ }).tap();
    await screen.locator(".dvdEditions").first().waitFor();
  };
  await run(page, action("fichasJs.loadFicha", ON_DISC, 1, 1));
  await showDiscs();
  await showDiscs();
  // Opening the tab a second time uses what the first request brought.
  expect(await sent("ficha_dvd")).toMatchObject([{ fichaId: String(ON_DISC) }]);

  // Eleven pages with ids of their own are opened on top and then left again, so many that the
  // episode's page has to be built anew on return. Its discs are then asked for a second time.
  const far = Array.from({ length: 11 }, (_, i) => action("mirvela.loadPage", "ficha_lists", `far--${i}`, { fichaId: SERIES }));
  await run(page, ...far, ...far.map(() => "mirvela.goBack(false, false)"));
  await showDiscs();
  expect(await sent("ficha_dvd")).toHaveLength(2);
});
