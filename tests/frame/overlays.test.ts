/*
 * Checks what lies over a page: snackbars, dialogs, dropdown menus, select menus and action
 * sheets. All tests share one page on a simulated Android phone, so each must leave it as the next
 * one expects it; afterEach closes the overlays, while viewport, side panel and added styles are
 * put back by the tests themselves. Most tests first cover the app with a blank screen through
 * show, then send actions with run. Callbacks made by note leave a text that noted reads later,
 * which shows what ran and in which order.
 */
import type { Page } from "playwright-core";
import { afterEach, beforeAll, describe, expect, test } from "vitest";
import { type Action, action } from "../../src/app/actions/action.ts";
import { escape, html } from "../../src/app/templates/markup.ts";
import { drag } from "../support/finger.ts";
import { note, noted } from "../support/notes.ts";
import { openExplore, run } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";

let page: Page;

beforeAll(async () => {
  page = await openExplore({ platform: "android" });
  await page.locator(".loadinApp").waitFor({ state: "detached" });
});

afterEach(async () => {
  await run(page, action("actions.hideDropdownMenu"), action("actions.closeDialog"), action("actions.actionSheetHide"));
  // Closing may take a moment, and an overlay that is still there would catch the taps of the next
  // test.
  const overlays = page.locator(".dropdownMenu, .dialog, .actionSheet");
  await expect.poll(() => overlays.count()).toBe(0);
});

/** Puts markup of a screen's own over the page. */
const show = (markup = "") =>
  page.evaluate((html) => {
    // Only one such screen exists at a time, so a second call replaces the first one's markup.
    document.querySelector(".ownScreen")?.remove();
    // The opaque screen hides the app, while the overlays under test still come above it and can
    // be tapped.
    const screen = `<div class="ownScreen" style="position: fixed; inset: 0; z-index: 9; background: #fff">${html}</div>`;
    document.body.insertAdjacentHTML("beforeend", screen);
  }, markup);

const close = action("actions.closeSnackbar");

// Six sends end in three messages. The second "copy" and the second "mark" are dropped because
// their key is already showing or waiting, while the second "report" has update set and replaces
// the waiting text.
test("messages wait for each other, and the same message never shows twice", async () => {
  await show();
  const bar = page.locator(".snackbar:not(.hide)");
  const send = (key: string, text: string, more = {}) =>
    run(
      page,
      action("actions.snackbar", { key, text: escape(text), button: { text: html`Descartar`, function: close }, ...more }),
    );
  await send("copy", "Copiado");
  await send("copy", "Copiado otra vez");
  await send("mark", "Marcada");
  await send("report", "Enviando reporte");
  await send("report", "Reporte enviado", { update: true });
  await send("mark", "Marcada dos veces");

  // Each message stays until its button is tapped, and only then does the next one in the queue
  // appear.
  for (const text of ["Copiado", "Marcada", "Reporte enviado"]) {
    await expect.poll(() => bar.locator(".snackbarText").innerText()).toBe(text);
    await bar.getByText("Descartar").tap();
  }
  // This counts hidden bars as well, so the last one must have left the document.
  await expect.poll(() => page.locator(".snackbar").count()).toBe(0);
});

describe("a dialog", () => {
  const dialog = (header: string, onClose?: Action) =>
    action("actions.dialog", {
      header: escape(header),
      text: html`¿Seguro?`,
      onClose,
      buttons: [{ text: "Cancelar", function: note("no") }],
    });

  test("that follows a closed one at once stays", async () => {
    await show();
    await run(page, dialog("Primero"), action("actions.closeDialog"), dialog("Segundo"));
    // Leaves time for the end of the first dialog's closing, which must not take the second one
    // with it.
    await atRest(page, { after: 300 });
    expect(await page.getByRole("dialog").allInnerTexts()).toEqual([expect.stringContaining("Segundo")]);
  });

  test("stays on the screen whatever it holds, also when the phone is turned", async () => {
    await show();
    // The text is long enough to press against a low screen, and the width of 380 is more than the
    // 360 pixels tried below.
    await run(page, action("actions.dialog", { header: html`Normas`, text: escape("Sin spoilers. ".repeat(40)), width: 380 }));
    const box = () => page.getByRole("dialog").boundingBox();
    await page.setViewportSize({ width: 844, height: 390 });
    await expect.poll(async () => (await box())!.y + (await box())!.height).toBeLessThan(390);
    await page.setViewportSize({ width: 360, height: 740 });
    await expect.poll(async () => (await box())!.x + (await box())!.width).toBeLessThan(360);
    // Later tests count on this size, for example when they tap at fixed points or expect a right
    // edge at 390 - 48.
    await page.setViewportSize({ width: 390, height: 844 });
  });

  test("runs its close action after a tap outside, not after going back, and returns the focus", async () => {
    // The field gives the focus a place from which the dialog takes it and to which it must
    // return.
    await show(`<input class="name">`);
    await page.locator(".name").focus();
    await run(page, dialog("Salir", note("closed")));
    // Tab reaches the dialog's button and Enter presses it, which leaves "no" but keeps the dialog
    // open for Escape.
    await page.keyboard.press("Tab");
    await page.keyboard.press("Enter");
    expect(await noted(page)).toEqual(["no"]);
    await page.keyboard.press("Escape");
    await expect.poll(() => page.getByRole("dialog").count()).toBe(0);
    expect(await page.evaluate(() => document.activeElement?.className)).toBe("name");
    await run(page, dialog("Salir", note("closed")));
    // A point at the left edge, halfway down, is beside the dialog.
    await page.touchscreen.tap(10, 400);
    await expect.poll(() => page.getByRole("dialog").count()).toBe(0);
    // Reading the notes has emptied them before, so a close action run by Escape would stand here
    // as a second entry.
    expect(await noted(page)).toEqual(["closed"]);
  });
});

describe("a dropdown menu", () => {
  const rows = ["Editar", "Salir"].map((text) => ({
    text: escape(text),
    materialIcon: "edit" as const,
    function: note(text),
  }));
  // The row that is chosen writes its text into .label, and the note "closed" is for a menu left
  // without a choice.
  const open = (anchor: string) => action("actions.dropdownMenu", anchor, rows, ".label", true, note("closed"));
  // One anchor stands at the top of the screen, the other is fixed 90 pixels above its bottom, so
  // that the menu has room on opposite sides.
  const markup = `<p class="label">?</p><b class="above">⋮</b><b class="below" style="position: fixed; bottom: 90px">⋮</b>`;

  test.each(["above", "below"])("opened %s the middle leaves its anchor towards the other end", async (place) => {
    await show(markup);
    await run(page, open(`.${place}`));
    await atRest(page, { after: 700 });
    const anchor = (await page.locator(`.${place}`).boundingBox())!;
    const menu = (await page.getByRole("menu").boundingBox())!;
    // The menu may cover its anchor, so only the far edges count: it starts below the top of the
    // upper anchor, or ends above the bottom of the lower one.
    if (place === "above") expect(menu.y).toBeGreaterThan(anchor.y);
    else expect(menu.y + menu.height).toBeLessThan(anchor.y + anchor.height);
  });

  test("runs its close action once after a tap outside, and never after a row", async () => {
    await show(markup);
    await run(page, open(".above"));
    await page.getByRole("menuitem", { name: "Salir", exact: true }).tap();
    await expect.poll(() => page.getByRole("menu").count()).toBe(0);
    expect(await page.locator(".label").innerText()).toBe("Salir");
    await run(page, open(".above"));
    await page.touchscreen.tap(300, 700);
    await expect.poll(() => page.getByRole("menu").count()).toBe(0);
    // "Salir" comes from the first menu and "closed" from the second. A close action after the row
    // would put a "closed" between them or add another.
    expect(await noted(page)).toEqual(["Salir", "closed"]);
  });
});

test("a menu that opens while its panel still slides in stands at its box", async () => {
  // Both clicks happen in one call inside the page, so the menu opens before the panel has moved.
  // A tap by Playwright would wait until the box stood still and miss the case.
  await page.evaluate(() => {
    const tap = (selector: string) => document.querySelector<HTMLElement>(selector)!.click();
    tap(".mainPage [aria-label=Filtrar]");
    tap(".rightMenu .select");
  });
  const left = (selector: string) =>
    page.locator(selector).evaluate((element) => Math.round(element.getBoundingClientRect().left));
  // The rounded left edges must meet once the panel has arrived; a menu placed at the box's first
  // position would keep a distance.
  await expect.poll(async () => (await left(".dropdownMenu")) - (await left(".rightMenu .select >> nth=0"))).toBe(0);
  // afterEach doesn't deal with side panels, so the one opened here is handled by its own test.
  await run(page, action("mirvela.rightMenu"));
});

test("a select box cycles through chosen, excluded and neither, and tells what it holds", async () => {
  // The select box goes into the explore page itself, which a screen left by an earlier test would
  // cover.
  await page.evaluate(() => document.querySelector(".ownScreen")?.remove());
  const values = { name: "genres", without: "withoutGenres", text: "Todos", class: "genres", multiple: true };
  await run(page, `mirvela.content("explore", mirvela.component("select_box", ${JSON.stringify(values)}, false))`);
  // The values are 1, 2 and 3 in this order, and notClose keeps the menu open for the many taps
  // that follow.
  const genres = ["Misterio", "Drama", "Terror"].map((text, i) => ({ text: escape(text), value: i + 1, notClose: true }));
  const rows = [{ text: html`Todos`, value: "", isAll: true, isNull: true, active: true }, ...genres];
  const options = { multiple: true, onClose: note("closed") };
  await run(page, action("actions.selectMenu", ".genres", rows, false, false, options));
  // Gives the box's label as markup, so that struck-out names can be told apart, followed by its
  // inputs as name=value.
  const state = () =>
    page.locator(".genres").evaluate((box) => {
      const inputs = [...box.querySelectorAll("input")].map(({ name, value }) => `${name}=${value}`);
      return [box.querySelector(".text")!.innerHTML, ...inputs];
    });
  const tap = (name: string) => page.getByRole("menuitem", { name }).tap();

  await tap("Drama");
  await tap("Misterio");
  // Names and inputs follow the order of the taps, not of the rows: Drama with value 2 was tapped
  // first.
  expect(await state()).toEqual(["Drama | Misterio", "genres=2", "genres=1"]);
  await tap("Drama");
  // A second tap turns a chosen genre into an excluded one: its value moves to the input named
  // withoutGenres and its name is struck out behind the chosen ones.
  expect(await state()).toEqual(["Misterio | <s>Drama</s>", "genres=1", "withoutGenres=2"]);
  await tap("Drama");
  expect(await state()).toEqual(["Misterio", "genres=1"]);
  await tap("Misterio");
  await tap("Misterio");
  expect(await state()).toEqual(["Todos"]);
  await page.touchscreen.tap(300, 800);
  await expect.poll(() => page.locator(".genres.active").count()).toBe(0);
  expect(await noted(page)).toEqual(["closed"]);
});

describe("an action sheet", () => {
  const rows = Array.from({ length: 5 }, (_, i) => ({ text: html`Fila ${i}`, function: note(`${i}`) }));
  const sheet = (options: object) =>
    action("actions.actionSheet", { title: "Ordenar", sheets: rows, hideOnclick: true, ...options });
  // Docked sheets carry the class actionSheetStandar, so this finds only those that lie over the
  // page.
  const modal = ".actionSheet:not(.actionSheetStandar)";

  // Each row holds the name, the length of the pull in pixels, how the finger moves, and how many
  // sheets are left afterwards.
  test.each([
    ["a quick pull over less than half of its height hides it", 170, { steps: 3 }, 0],
    ["a slow pull over most of its height hides it", 260, { rest: 500 }, 0],
    ["a slow pull over less lets it come back", 100, { rest: 500 }, 1],
    ["a touch that the system takes away changes nothing", 260, { steps: 6, cancelled: true }, 1],
  ])("%s", async (_case, distance, options, left) => {
    await show();
    await run(page, sheet({}));
    await atRest(page, { after: 400 });
    const body = page.locator(".actionSheetBody");
    const { y } = (await body.boundingBox())!;
    // The finger lands 30 pixels below the sheet's upper edge and goes straight down; with 170 it
    // ends 200 below that edge.
    await drag(page, [200, y + 30], [200, y + 30 + distance], options);
    // A sheet that comes back needs time to settle before its position is compared with the one at
    // the start.
    await atRest(page, { after: 700 });
    await expect.poll(() => body.count()).toBe(left);
    if (left) expect((await body.boundingBox())!.y).toBeCloseTo(y);
  });

  test.each([true, false])("keeps clear of a notch and a system bar at the sides (docked: %s)", async (standar) => {
    await show();
    // The variables on the body stand in for the insets that a real phone would report.
    const insets = await page.addStyleTag({ content: "body { --sa-left: 47px; --sa-right: 48px }" });
    await run(page, sheet({ standar }));
    const { x, width } = (await page.locator(".actionSheetHeader").last().boundingBox())!;
    // Removed before the check, so that a failure can't leave the insets on the shared page.
    await insets.evaluate((style: Element) => style.remove());
    // On a screen 390 wide the header must reach from 47 to 342.
    expect([x, x + width]).toEqual([47, 390 - 48]);
  });

  test("above the docked sheet of a page goes alone", async () => {
    await show();
    await run(page, sheet({ standar: true, title: "Listas" }), sheet({}));
    await atRest(page, { after: 400 });
    await page.locator(modal).getByText("Fila 2").tap();
    await expect.poll(() => page.locator(modal).count()).toBe(0);
    await atRest(page, { after: 400 });
    // innerText demands a single match, so this also fails if a second sheet is still in the
    // document.
    expect(await page.locator(".actionSheet").innerText()).toContain("Listas");
    expect(await noted(page)).toEqual(["2"]);
  });

  test("goes before a dialog when the user goes back, and the page stays", async () => {
    await show();
    // The dialog opens after the sheet, yet one step back takes the sheet and leaves the dialog.
    await run(page, sheet({}), action("actions.dialog", { header: html`Salir` }), action("mirvela.goBack"));
    await expect.poll(() => page.locator(modal).count()).toBe(0);
    expect(await page.getByRole("dialog").count()).toBe(1);
    await page.touchscreen.tap(10, 400);
    await expect.poll(() => page.getByRole("dialog").count()).toBe(0);
    expect(await page.locator(".mainPage.pageName--explore").count()).toBe(1);
  });
});
