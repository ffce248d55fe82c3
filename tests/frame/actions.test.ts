/*
 * Drives the running app in a browser page and checks which actions in `data-` attributes a tap, a
 * focus or a failed image sets off, and how an uncaught error reaches the user and the service.
 * Both tests wait for the user name field before they act. The errors they provoke gather in the
 * shared `errors` list, and each test empties it with `splice(0)` while asserting its length.
 */
import { beforeEach, expect, test } from "vitest";
import { errors, openApp, run } from "../support/phone.ts";
import { fail, requests, reset } from "../support/service.ts";

beforeEach(reset);

/** Puts a piece of markup over the running app. */
const markup = (html: string) => `<div style="position: fixed; inset: 0; z-index: 90; background: #fff">${html}</div>`;

test("a tap runs the actions of the touched element and of those around it, until one stops it", async () => {
  const page = await openApp();
  await page.getByLabel("Nombre de usuario").waitFor();
  const ran = "dom(this).addClass('ran')";
  await page.evaluate(
    (html) => document.body.insertAdjacentHTML("beforeend", html),
    markup(`
      <div class="card" data-onclick="${ran}">
        <p class="row" data-onclick="nowhere.go();${ran}">Row</p>
        <button class="mark" data-onclick="${ran};event.stopPropagation()">Mark</button>
        <span data-onclick="event.stopPropagation()"><a href="https://elsewhere.example/">Link</a></span>
      </div>
      <input class="field" data-onfocus="${ran}">
      <img class="picture" src="data:," data-onerror="${ran}" alt="">`),
  );
  const address = page.url();
  // Matches come in document order, not in the order in which they ran, so `card` heads the second
  // list although it was reached last.
  const ranNow = () => page.locator(".ran").evaluateAll((elements) => elements.map((element) => element.className.split(" ")[0]));
  await page.getByText("Mark").tap();
  await page.getByText("Link").tap();
  await page.locator(".field").focus();
  await expect.poll(ranNow).toEqual(["mark", "field", "picture"]);
  // The row's first statement throws, so its own `ran` is never set, yet the card around it still
  // gets its turn.
  await page.getByText("Row").tap();
  await expect.poll(ranNow).toEqual(["card", "mark", "field", "picture"]);
  await expect.poll(() => page.locator(".snackbarText").innerText()).toContain("nowhere is not defined");
  expect(errors.splice(0)).toHaveLength(1);
  expect(page.url()).toBe(address);
});

test("an uncaught error is shown as text and can be reported with a description", async () => {
  const page = await openApp();
  await page.getByLabel("Nombre de usuario").waitFor();
  await page.evaluate(() => {
    // Thrown from a timer, the error is uncaught in the page instead of rejecting `evaluate`. The
    // function's name is looked for in the reported stack below.
    setTimeout(function failing() {
      throw new Error("<b>No</b>\n\nluck");
    });
  });
  // The tags must show up as text, and the two line breaks of the message shrink to one.
  await expect.poll(() => page.locator(".snackbarText").innerText()).toMatch(/^Error: Uncaught Error: <b>No<\/b>\nluck at/);
  await page.getByRole("button", { name: "Reportar" }).tap();
  await page.getByLabel("Email (Opcional)").fill("ana@correo.example");
  await page.getByLabel("Mensaje (Opcional)").fill("Se ha cerrado");
  await fail("report_error", 500, 1);
  const send = page.getByRole("dialog").getByRole("button", { name: "Reportar" });
  await send.tap();
  await page.getByText("Ha ocurrido un error desconocido.").waitFor();
  // What the service hasn't taken is still there.
  await run(page, "mirvela.report(0)");
  expect(await page.getByLabel("Email (Opcional)").inputValue()).toBe("ana@correo.example");
  await send.tap();
  await page.getByText("Su reporte ha sido enviado.").waitFor();
  expect(errors.splice(0)).toHaveLength(1);
  const report = (await requests("report_error")).at(-1);
  expect(report!.parameters).toMatchObject({ email: "ana@correo.example", message: "Se ha cerrado" });
  expect(report!.parameters.error).toMatch(/Full error\nError: <b>No<\/b>.*failing.*Mirvela page: login/s);
});
