/*
 * Checks that fields, dialogs and their buttons stay in view while the on-screen keyboard is up,
 * that a text area grows with its text, and that a header comes back when the keyboard goes. The
 * tests open a page or a dialog, raise the keyboard through `window.simulatedPhone` and compare
 * measured positions with the height that is left. Positions still move after the keyboard
 * appears, so they are polled or read once the page is at rest.
 */
import { expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { openExplore, openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { lastAsked } from "../support/service.ts";

test("the last text area of a page grows with its text and stays above the keyboard", async () => {
  const page = await openExplore({ platform: "android" });
  await page.evaluate(() => {
    // This element hides the imported `run`, which code inside the page couldn't reach anyway. Its
    // action is set and clicked twice: first to draw the field, then to set up the events of the
    // form that is by then in the page.
    const run = document.body.appendChild(document.createElement("i"));
    const field = { name: "text", label: "Comentario", rows: 4, minRows: 1, value: "<b>uno</b>" };
    run.dataset.onclick = `mirvela.content("explore", mirvela.component("input_field", ${JSON.stringify(field)}, false))`;
    run.click();
    // 640 pixels of empty space push the field below the 844 - 300 = 544 that the keyboard leaves
    // free, so it is covered unless the page moves.
    document.querySelector(".mainPage > .content")!.insertAdjacentHTML("afterbegin", '<div style="height: 640px"></div>');
    run.dataset.onclick = "actions.formEvents()";
    run.click();
  });
  const field = page.getByLabel("Comentario");
  expect(await field.inputValue()).toBe("<b>uno</b>");
  const outline = page.locator(".mainPage .input > label");
  const heights: number[] = [];
  await field.tap();
  await page.evaluate(() => window.simulatedPhone.showKeyboard(300));
  // The texts add up to 1, 2, 3 and then 6 lines. Each line after the first adds 24 pixels, 56 +
  // 24 = 80 and so on, until `rows: 4` stops the growth at 56 + 3 × 24 = 128.
  for (const text of ["", "\n", "dos\ntres", "\ncuatro\ncinco\nseis"]) {
    // A tap leaves the caret where the finger was, so it is moved to the end before typing.
    await field.press("Control+End");
    await page.keyboard.type(text);
    heights.push((await outline.boundingBox())!.height);
  }
  expect(heights).toEqual([56, 80, 104, 128]);
  await atRest(page, { after: 700 });
  const box = (await outline.boundingBox())!;
  expect(box.y).toBeGreaterThan(24);
  expect(box.y + box.height).toBeLessThan(844 - 300);
});

test("the last reply of an episode's thread has its buttons above the keyboard's toolbar, and one tap sends it", async () => {
  const page = await openSignedIn({ platform: "android" });
  await run(page, action("mirvela.loadPage", "episode", "episode", { id: 10101 }));
  await shown(page, "episode")
    .getByRole("tab", { name: /^Comentarios \(/ })
    .tap();
  const form = shown(page, "episode").locator(".replyForm:visible").last();
  // An empty field has nothing to scroll, which would catch the finger that scrolls the page.
  expect(await form.getByRole("textbox").evaluate((field) => field.scrollHeight - field.clientHeight)).toBe(0);
  await form.getByRole("textbox").tap();
  await page.evaluate(() => window.simulatedPhone.showKeyboard(300));
  await page.keyboard.type("uno\ndos");
  const toolbarTop = 844 - 24 - 300 - 40;
  const send = form.getByRole("button", { name: "Enviar" });
  await expect.poll(() => send.evaluate((button) => button.getBoundingClientRect().bottom)).toBeLessThan(toolbarTop);
  // Tapping the button takes the focus from the field, and here that lowers the keyboard and moves
  // the layout in the middle of the tap. The reply has to go out all the same.
  await page.evaluate(() => addEventListener("focusout", () => window.simulatedPhone.hideKeyboard()));
  await send.tap();
  await expect.poll(() => lastAsked("reply_comment")).toMatchObject({ text: "uno\ndos" });
});

test("the keyboard leaves no header hidden over a form that can't be scrolled", async () => {
  const page = await openSignedIn({ platform: "ios" });
  await run(page, action("mirvela.loadPage", "private_messages", false, { user: { id: 15, name: "Nerea", avatar: "" } }));
  const top = () => page.locator(".mainPage > .headerOverflow").evaluate((header) => header.getBoundingClientRect().top);
  // The position before the keyboard is the measure for both checks: 56 pixels higher while it is
  // up, and exactly here again afterwards.
  const shown = await top();
  await page.getByLabel("Mensaje").tap();
  await page.evaluate(() => window.simulatedPhone.showKeyboard(300));
  await expect.poll(top).toBe(shown - 56);
  await page.evaluate(() => window.simulatedPhone.hideKeyboard());
  await expect.poll(top).toBe(shown);
});

test("the dialog of a note leaves the keyboard's toolbar free", async () => {
  const page = await openSignedIn({ platform: "android", width: 360, height: 640 });
  await run(page, action("fichasJs.loadFicha", 3));
  await shown(page, "ficha").locator('.fichaInfo[aria-busy="false"]').waitFor();
  await run(page, action("fichaEditNote", 3));
  await page.getByRole("dialog").getByRole("textbox").tap();
  await page.evaluate(() => window.simulatedPhone.showKeyboard(280));
  const bottom = () => page.getByRole("dialog").evaluate((dialog) => dialog.getBoundingClientRect().bottom);
  await expect.poll(bottom).toBeLessThan(640 - 24 - 280 - 40);
});

// Upright, 640 - 300 leaves 340 pixels above the keyboard; on its side, 360 - 180 leaves only 180.
test.each([
  ["upright", 360, 640, 300],
  ["on its side", 640, 360, 180],
])("with the phone %s, a dialog and its field stay above the keyboard", async (_case, width, height, keyboard) => {
  const page = await openExplore({ platform: "android", width, height });
  await run(page, action("mirvela.report"));
  // Inside the page `height` is the keyboard's, passed in as an argument, and not the screen's.
  await page.evaluate((height) => window.simulatedPhone.showKeyboard(height), keyboard);
  for (const name of ["Email", "Mensaje"]) {
    await page.getByRole("dialog").getByLabel(name).focus();
    await atRest(page, { after: 400 });
    const dialog = (await page.getByRole("dialog").boundingBox())!;
    expect(dialog.y).toBeGreaterThanOrEqual(24);
    expect(dialog.y + dialog.height).toBeLessThanOrEqual(height - keyboard);
    const field = (await page.getByRole("dialog").getByLabel(name).boundingBox())!;
    expect(field.y).toBeGreaterThan(dialog.y);
    // Only the upper 40 pixels of the field have to fit, so a tall text area may reach below the
    // dialog's edge.
    expect(field.y + 40).toBeLessThan(dialog.y + dialog.height);
    const button = (await page.getByRole("dialog").getByText("Reportar", { exact: true }).boundingBox())!;
    expect(button.y).toBeGreaterThan(dialog.y);
    expect(button.y + button.height).toBeLessThan(dialog.y + dialog.height);
  }
});
