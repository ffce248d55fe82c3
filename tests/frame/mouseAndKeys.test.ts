import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openApp, shown } from "../support/phone.ts";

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
  await chip.hover();
  const { x, y, width, height } = (await chip.boundingBox())!;
  const scrolled = () => strip.evaluate(({ scrollLeft }) => scrollLeft);
  const before = await scrolled();
  await page.mouse.down();
  await page.mouse.move(x + width / 2 - 120, y + height / 2, { steps: 4 });
  await page.mouse.up();
  expect((await scrolled()) - before).toBeCloseTo(120, -1);
  expect(await strip.locator(".active").count()).toBe(0);
  await chip.click();
  expect(await strip.locator(".active").allInnerTexts()).toEqual(["Documentales"]);
});

test("the keyboard passes closed side panels by", async () => {
  const page = await openOnComputer();
  await page.getByRole("button", { name: "Filtrar" }).click();
  await page.getByRole("slider", { name: "Año, hasta" }).focus();
  await page.evaluate(() => history.back());
  await page.locator(".rightMenu:not(.inSight)").waitFor({ state: "attached" });
  await page.locator(".mainPage button").first().focus();
  for (let press = 0; press < 4; press++) {
    await page.keyboard.press("Shift+Tab");
    expect(await page.locator(":is(.leftMenu, .rightMenu):focus-within").count()).toBe(0);
  }
});
