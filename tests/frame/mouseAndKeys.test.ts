/*
 * Drives the app in a browser without touch and checks what mouse and keyboard do there. Every
 * test opens a page of its own through openOnComputer, which goes past the login without an
 * account and returns once the explore page has its first strip. Keys go to whatever has the
 * focus, so the tests first put it somewhere known, then read document.activeElement or a :focus
 * selector in the page. Checks that depend on a transition poll instead of reading once.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { openApp, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { lastAsked } from "../support/service.ts";

async function openOnComputer(): Promise<Page> {
  const page = await openApp({ isMobile: false, hasTouch: false });
  await page.getByText("Continuar sin una cuenta").click();
  await shown(page, "explore").locator(".fichas").first().waitFor();
  return page;
}

test("a mouse drags a strip sideways without choosing from it, and a click still chooses", async () => {
  const page = await openOnComputer();
  await page.getByRole("button", { name: "Filtrar" }).click();
  const strip = page.locator(".rightMenu .shortcutsFilters");
  const chip = strip.getByText("Documentales");
  // Hovering scrolls the chip into view and leaves the mouse at its centre. The box has to be
  // measured after that, or the drag would start from stale coordinates.
  await chip.hover();
  const { x, y, width, height } = (await chip.boundingBox())!;
  const scrolled = () => strip.evaluate(({ scrollLeft }) => scrollLeft);
  const before = await scrolled();
  await page.mouse.down();
  // The press was at x + width / 2, so this pulls 120 pixels to the left, in several moves as a
  // hand would.
  await page.mouse.move(x + width / 2 - 120, y + height / 2, { steps: 4 });
  await page.mouse.up();
  // A precision of -1 accepts a difference of less than 5, so 117 passes and 126 doesn't.
  expect((await scrolled()) - before).toBeCloseTo(120, -1);
  expect(await strip.locator(".active").count()).toBe(0);
  await chip.click();
  expect(await strip.locator(".active").allInnerTexts()).toEqual(["Documentales"]);
});

test("the keyboard passes closed side panels by", async () => {
  const page = await openOnComputer();
  await page.getByRole("button", { name: "Filtrar" }).click();
  await page.getByRole("slider", { name: "Año, hasta" }).focus();
  // Going back closes the panel while its slider still has the focus, the case in which focus
  // could stay behind in it.
  await page.evaluate(() => history.back());
  await page.locator(".rightMenu:not(.inSight)").waitFor({ state: "attached" });
  await page.locator(".mainPage button").first().focus();
  for (let press = 0; press < 4; press++) {
    await page.keyboard.press("Shift+Tab");
    expect(await page.locator(":is(.leftMenu, .rightMenu):focus-within").count()).toBe(0);
  }
});

test("the page in front is scrolled by the keys, and has the focus back where it was left", async () => {
  const page = await openOnComputer();
  const content = page.locator(".pageName--explore > .content");
  await expect.poll(() => content.evaluate((element) => element === document.activeElement)).toBe(true);
  await page.keyboard.press("PageDown");
  await expect.poll(() => content.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(300);

  const poster = shown(page, "explore").getByRole("link").nth(8);
  await poster.focus();
  await page.keyboard.press("Enter");
  await expect.poll(() => shown(page, "ficha").locator("> .content:focus").count()).toBe(1);
  // Read only now, since focusing the poster may itself have scrolled the content.
  const scrolled = await content.evaluate(({ scrollTop }) => scrollTop);
  await page.evaluate(() => history.back());
  await expect.poll(() => poster.evaluate((element) => element === document.activeElement)).toBe(true);
  expect(await content.evaluate(({ scrollTop }) => scrollTop)).toBe(scrolled);

  await run(page, action("mirvela.loadPage", "search"));
  await shown(page, "search").locator("input:focus").waitFor();
  // The field must still have the focus when all movement is over, not just for a moment during
  // it.
  await atRest(page);
  expect(await shown(page, "search").locator("input:focus").count()).toBe(1);

  // There each tab scrolls by itself.
  await run(page, action("mirvela.loadPage", "episode", "episode", { id: 10101 }));
  await shown(page, "episode").locator(".tab--info.contentScroll:focus").waitFor();
});

test("Tab walks through a header from left to right, and through a filter panel, which Escape applies", async () => {
  const page = await openOnComputer();
  const walk = async (steps: number) => {
    const lefts: number[] = [];
    for (let step = 0; step < steps; step++) {
      await page.keyboard.press("Tab");
      lefts.push(await page.evaluate(() => document.activeElement!.getBoundingClientRect().left));
    }
    return lefts;
  };
  await shown(page, "explore").getByRole("button", { name: "Menú" }).focus();
  const lefts = await walk(2);
  // toSorted copies, so the walked order is compared with its own sorted form. Equal positions
  // pass.
  expect(lefts).toEqual(lefts.toSorted((a, b) => a - b));

  await page.getByRole("button", { name: "Filtrar" }).click();
  await walk(3);
  expect(await page.evaluate(() => document.activeElement!.textContent!.trim())).toBe("Documentales");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Escape");
  // Enter only chooses the chip; the request with its value is expected after Escape.
  await expect.poll(() => lastAsked("explore")).toMatchObject({ fichaType: { 0: "3" } });
});
