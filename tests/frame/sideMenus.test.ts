/*
 * Touches a simulated phone and judges the result by where panels and pages stand, not by what the
 * app reports. `opened` waits for rest and turns the two panels' left edges into one word, which
 * the tests compare after a drag, a tap or a call. The same drag from the left edge opens the menu
 * on a first page and swipes a page with a back button aside, so the tests cover both. Steps
 * within a test share one page and build on each other, so their order matters.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { againstTheClock, drag, fingers, tapTwice } from "../support/finger.ts";
import { openExplore, openSignedIn, run, signIn } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";

/**
 * Rounds because a moved panel can stand on a fraction of a pixel. The locator must match exactly
 * one element, otherwise `evaluate` throws.
 */
const leftEdge = (page: Page, selector: string) =>
  page.locator(selector).evaluate((element) => Math.round(element.getBoundingClientRect().x));

/** What is open once everything has come to rest. */
async function opened(page: Page): Promise<string> {
  // The two edges are read one after the other, so the rest has to come first; during an animation
  // they would belong to different moments.
  await atRest(page, { after: 400 });
  const [left, right] = [await leftEdge(page, ".leftMenu"), await leftEdge(page, ".rightMenu")];
  // The left menu counts only at exactly 0, so one that got stuck halfway reads as closed. The
  // right panel counts as soon as its edge is left of 390, so one that got stuck halfway reads as
  // open. The 390 holds for the 360 wide page below as well.
  return left === 0 ? "left" : right < 390 ? "right" : "none";
}

/**
 * For drags in which the distance has to decide: 300 to 170 closes the menu in 3 steps, but leaves
 * it open when done this way.
 */
const slowly = { steps: 20, rest: 250 };

test("a swipe opens and closes the side panels, and where or how fast it ends decides", againstTheClock, async () => {
  const page = await openExplore();
  // Each case starts from what the one before it left open, so a case can't be moved or removed
  // alone: "a flick back" needs an open panel. The slow drags enclose half the way: 140 px (20 to
  // 160) leaves the menu closed, 175 px opens it; backwards, 130 px leaves it open and 200 px
  // closes it. Cancelled touches change nothing, even after 240 or 280 px. In the middle of the
  // page 150 px in 3 steps is enough, 26 px isn't.
  const cases = [
    { what: "a flick from the edge", from: [20, 400], to: [150, 410], how: { steps: 3 }, open: "left" },
    { what: "a flick back", from: [300, 400], to: [170, 400], how: { steps: 3 }, open: "none" },
    { what: "a slow drag short of half the way", from: [20, 400], to: [160, 400], how: slowly, open: "none" },
    { what: "a slow drag past half the way", from: [20, 400], to: [195, 400], how: slowly, open: "left" },
    {
      what: "a touch on the open menu that the system takes away",
      from: [300, 400],
      to: [60, 400],
      how: { cancelled: true },
      open: "left",
    },
    { what: "a slow drag that leaves more than half of it open", from: [300, 400], to: [170, 400], how: slowly, open: "left" },
    { what: "a drag that closes it", from: [300, 400], to: [100, 400], how: slowly, open: "none" },
    {
      what: "a touch at the edge that the system takes away",
      from: [20, 400],
      to: [300, 400],
      how: { cancelled: true },
      open: "none",
    },
    { what: "a steep move from the edge", from: [20, 600], to: [100, 500], how: { steps: 4, rest: 250 }, open: "none" },
    { what: "a flick in the middle", from: [120, 400], to: [270, 410], how: { steps: 3 }, open: "left" },
    { what: "a flick back", from: [300, 400], to: [170, 400], how: { steps: 3 }, open: "none" },
    { what: "a short move in the middle", from: [150, 400], to: [176, 400], how: { steps: 2 }, open: "none" },
    { what: "a flick to the left in the middle", from: [270, 400], to: [120, 410], how: { steps: 3 }, open: "right" },
    { what: "a flick back", from: [100, 400], to: [230, 400], how: { steps: 3 }, open: "none" },
    { what: "a flick under the header", from: [20, 80], to: [100, 80], how: { steps: 3 }, open: "none" },
  ];
  // Gives the focus to a field once, before the loop, so the first case has to take it away and no
  // later one may bring it back. `preventScroll` keeps the content where it is under the touches.
  await page.locator(".mainPage > .content").evaluate((content) => {
    content.appendChild(document.createElement("textarea")).focus({ preventScroll: true });
  });
  // The casts are needed because TypeScript infers `number[]` for the coordinates, while `drag` is
  // given pairs.
  for (const { what, from, to, how, open } of cases) {
    await drag(page, from as [number, number], to as [number, number], how);
    await expect.poll(() => opened(page), { message: what }).toBe(open);
    // With it the phone's keyboard would stay, over the panel.
    expect(await page.locator("textarea:focus").count(), what).toBe(0);
  }
});

// Four ways of closing are told apart here: a tap beside the panel and a swipe run the code that
// was handed over, while `goBack` and a drag that never opened the panel don't.
test("closing the right panel applies its filters when the user does it, and only then", async () => {
  const page = await openExplore({ width: 360 });
  const open = async () => {
    // The second argument is code in a string. This one only leaves a class on the panel, as a
    // trace that it has run.
    await run(page, `mirvela.rightMenu(true, "domQuery('.rightMenu').addClass('applied')")`);
    await expect.poll(() => opened(page)).toBe("right");
    // On a 360 px wide screen the panel leaves a strip of 56 px free, which is where the taps at x
    // = 20 land.
    expect(await leftEdge(page, ".rightMenu")).toBe(56);
  };
  // Reads the trace and wipes it in one go, so each step sees its own closing only. Call it once
  // per step, and after `opened`: array elements are evaluated in order, so everything is at rest
  // before the trace is read.
  const applied = () =>
    page.locator(".rightMenu").evaluate((panel) => {
      const was = panel.classList.contains("applied");
      panel.classList.remove("applied");
      return was;
    });
  await open();
  await page.touchscreen.tap(20, 400);
  expect([await opened(page), await applied()]).toEqual(["none", true]);
  await open();
  await drag(page, [100, 400], [200, 400], { steps: 3 });
  expect([await opened(page), await applied()]).toEqual(["none", true]);
  await open();
  await run(page, "mirvela.goBack()");
  expect([await opened(page), await applied()]).toEqual(["none", false]);
  // 55 px from the right edge, slowly, is too little to open the panel. It springs back, and that
  // must not pass for a closing by the user.
  await drag(page, [355, 400], [300, 400], slowly);
  expect([await opened(page), await applied()]).toEqual(["none", false]);
  await open();
  // A dialog that comes and goes over the open panel must not use up the code the panel was opened
  // with: the tap that follows still runs it.
  await run(page, "mirvela.appOldVersionMessage()", "actions.closeDialog()");
  await page.touchscreen.tap(20, 400);
  expect([await opened(page), await applied()]).toEqual(["none", true]);
});

test("the right panel keeps its place for one page, and begins at the top for the next", async () => {
  const page = await openExplore({ height: 640 });
  const content = page.locator(".rightMenu > .scrollY");
  // Waits for "attached" rather than visible, since the panel may be closed at that time. Closing
  // before opening makes sure that the position is read after a real opening, even if the panel
  // was open already.
  const openedAt = async (heading: string) => {
    await content.getByText(heading, { exact: true }).waitFor({ state: "attached" });
    await run(page, "mirvela.rightMenu(false)", "mirvela.rightMenu(true)");
    return content.evaluate((element) => element.scrollTop);
  };
  await openedAt("Disponibilidad");
  // `scrollTo` stops at the end of the content, so 40 is reached only if the content is at least
  // that much taller than the panel. A taller screen leaves less to scroll.
  await content.evaluate((element) => element.scrollTo(0, 40));
  expect(await openedAt("Disponibilidad")).toBe(40);
  await run(page, "mirvela.rightMenu(false)", `mirvela.loadPage("vod", "vod", { "id": 1 })`);
  // The old filters have to be gone first. Otherwise the panel could be opened while it still
  // holds them, and its position would say nothing about the new page.
  await content.getByText("Disponibilidad", { exact: true }).waitFor({ state: "detached" });
  expect(await openedAt("Géneros")).toBe(0);
});

test("a docked sheet is swiped aside with its page, and comes back with it", async () => {
  const page = await openSignedIn();
  await run(page, `mirvela.loadPage("add_to_lists", "add_to_lists", {id: 1})`);
  // A trial tap does all of the waiting of a real one, until the button is visible, still and not
  // covered, but doesn't press it. After it the sheet has stopped moving.
  await page.locator(".actionSheetStandar").getByRole("button", { name: "Cancelar" }).tap({ trial: true });
  const places = async () => [await leftEdge(page, ".mainPage"), await leftEdge(page, ".actionSheetStandar")];
  const touch = await fingers(page);
  await touch("touchStart", { x: 10, y: 300 });
  // The page follows from the first move on, not from where the finger came down: 140 - 40 = 100
  // for page and sheet alike.
  for (const x of [40, 80, 140]) await touch("touchMove", { x, y: 300 });
  await expect.poll(places).toEqual([100, 100]);
  // Turns round and lets go 30 px aside, on the way back. Both have to return to 0 together.
  for (const x of [90, 80, 70]) await touch("touchMove", { x, y: 300 });
  await touch("touchEnd");
  await expect.poll(places).toEqual([0, 0]);
});

test("a page with a back button is swiped aside, and the one behind it comes back", againstTheClock, async () => {
  const page = await openExplore();
  const current = () => page.locator(".mainPage").getAttribute("class");
  const places = async () => [await leftEdge(page, ".pageName--vod"), await leftEdge(page, ".pageName--explore")];
  const behind = page.locator(".pageName--explore > .content");
  await run(page, `mirvela.loadPage("vod")`);
  await page.locator(".mainPage.pageName--vod").waitFor();
  await atRest(page);

  // The drag below goes 156 px in 6 steps of 26, and the first step only starts the swipe: 166 -
  // 36 = 130. The page behind moves at 0.3 of the speed and arrives at 0 with the end of the
  // swipe, so it stands at -0.3 * 260 = -78.
  const bothFollow = () => expect.poll(places).toEqual([130, -0.3 * (390 - 130)]);
  // The positions can be checked only while the finger is down, hence `meanwhile`. 130 px is short
  // of half of 390 and the finger rests before it lifts, so the page slides back and the one
  // behind is hidden again.
  await drag(page, [10, 400], [166, 400], { steps: 6, rest: 250, meanwhile: bothFollow });
  await behind.waitFor({ state: "hidden" });
  expect(await leftEdge(page, ".mainPage.pageName--vod")).toBe(0);

  await drag(page, [10, 400], [380, 400], { cancelled: true });
  await behind.waitFor({ state: "hidden" });
  expect(await current()).toContain("pageName--vod");

  // Does something else in the middle of a swipe. It waits until the page is more than 200 px
  // aside, so the action surely meets a swipe under way, and one that would have led back.
  const interruptWith = (action: string) =>
    drag(page, [10, 400], [300, 400], {
      async meanwhile() {
        await expect.poll(() => leftEdge(page, ".mainPage")).toBeGreaterThan(200);
        await run(page, action);
      },
    });
  // The page that was asked for wins: it stands at 0, with nothing left over from the interrupted
  // swipe.
  await interruptWith(`mirvela.loadPage("search")`);
  await atRest(page, { after: 600 });
  expect(await current()).toContain("pageName--search");
  expect(await leftEdge(page, ".mainPage")).toBe(0);

  // The swipe and the call both mean "back", but only one step may be taken: from search to vod,
  // not on to explore.
  await interruptWith("mirvela.goBack()");
  await page.locator(".pageName--search").waitFor({ state: "detached" });
  expect(await current()).toContain("pageName--vod");
  expect(await leftEdge(page, ".mainPage")).toBe(0);

  await run(page, `mirvela.loadPage("search")`);
  await page.locator(".mainPage.pageName--search").waitFor();
  // No wait stands between the two flicks, so the second has to count even if the page of the
  // first is still on its way out. Together they lead two pages back.
  await drag(page, [10, 400], [150, 400], { steps: 3 });
  await drag(page, [10, 400], [150, 400], { steps: 3 });
  for (const left of ["search", "vod"]) await page.locator(`.pageName--${left}`).waitFor({ state: "detached" });
  expect(await current()).toContain("pageName--explore");
  expect(await leftEdge(page, ".mainPage")).toBe(0);
  // Explore has no page behind it, so the very same flick opens the menu now.
  await drag(page, [10, 400], [150, 400], { steps: 3 });
  await expect.poll(() => opened(page)).toBe("left");
});

test("the menu leads to every main screen and shows which one is open", async () => {
  const page = await openExplore();
  const menu = page.locator(".leftMenu");
  // Looks inside `.mainPage` only, since pages behind it may have a menu button, too.
  const openMenu = () => page.locator(".mainPage").getByLabel("Menú").tap();
  await openMenu();
  expect(await menu.locator(".active").innerText()).toContain("Explorar");
  await menu.getByText("Listas").tap();
  await page.locator(".mainPage.pageName--lists").waitFor();
  await expect.poll(() => opened(page)).toBe("none");

  await openMenu();
  expect(await menu.locator(".active").innerText()).toContain("Listas");
  // The listener has to exist before the tap. The tap itself isn't awaited yet, because an open
  // alert blocks the page and the tap might not finish until it is dismissed.
  const alert = page.waitForEvent("dialog");
  const tap = menu.getByText("Ajustes de privacidad").tap();
  expect((await alert).message()).toBe("This function only for users from European Economic Area (EEA)");
  await (await alert).dismiss();
  await tap;
  await expect.poll(() => opened(page)).toBe("none");

  await openMenu();
  await page.keyboard.press("Escape");
  await expect.poll(() => opened(page)).toBe("none");
  await openMenu();
  await menu.getByText("Iniciar sesión").tap();
  await signIn(page);
  // The second tap of a double one isn't meant for what has come in under the finger.
  await page.locator(".mainPage").getByLabel("Menú").tap({ trial: true });
  await tapTwice(page, 28, 28);
  await expect.poll(() => opened(page)).toBe("left");
  // The menu is still open and home is still the page, so the second tap has neither closed the
  // menu nor pressed an entry in it.
  expect(await page.locator(".mainPage.pageName--home").count()).toBe(1);
  await menu.getByText("Julia Marcos").tap();
  await page.locator(".mainPage.pageName--user").waitFor();
  expect(await menu.getByText("Cerrar sesión").count()).toBe(1);
});
