/*
 * Plays the login form through as a user would and checks what it answers on screen. The first
 * test empties the service's state, then goes from local refusals over a wrong password to the
 * home page, which has to come back after a reload. The second measures where both fields lie once
 * the keyboard is open, on an upright phone and on one on its side.
 */
import { expect, test } from "vitest";
import { openApp } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";
import { requests, reset } from "../support/service.ts";

test("a user finds out what is wrong under each field, puts it right and is let in", async () => {
  await reset();
  const page = await openApp();
  const field = (name: string) => page.locator(".input", { has: page.locator(`[name=${name}]`) });
  const message = (name: string) => field(name).locator(".helper.active");
  await page.getByLabel("Nombre de usuario").fill("  ");
  await page.keyboard.press("Enter");
  expect(await message("username").count()).toBe(0);
  await page.keyboard.press("Enter");
  await message("username").getByText("El nombre de usuario no puede estar vacío.").waitFor();
  await message("password").getByText("La contraseña no puede estar vacía.").waitFor();
  expect(await requests("login")).toHaveLength(0);

  await page.getByLabel("Nombre de usuario").fill("demo");
  await page.getByLabel("Contraseña").fill("Demo");
  // Read once without waiting, so filling the fields must already have cleared both messages
  // before the next Enter.
  expect(await message("username").or(message("password")).count()).toBe(0);
  await page.keyboard.press("Enter");
  await message("password").getByText("La contraseña es incorrecta").waitFor();
  expect(await field("username").getAttribute("class")).not.toContain("error");

  await page.getByLabel("Contraseña").press("Backspace");
  expect(await message("password").count()).toBe(0);
  await page.getByLabel("Contraseña").fill("demo");
  await page.getByRole("button", { name: "Iniciar sesión" }).tap();
  await page.locator(".mainPage.pageName--home").waitFor();
  await page.reload();
  await page.locator(".mainPage.pageName--home").waitFor();
});

test.each([
  ["an upright phone", { width: 360, height: 640 }],
  ["a phone on its side", { width: 740, height: 360 }],
])("on %s the keyboard covers neither field", async (_, size) => {
  const page = await openApp({ platform: "android", ...size });
  for (const label of ["Nombre de usuario", "Contraseña"]) {
    await page.getByLabel(label).tap();
    await page.evaluate(() => window.simulatedPhone.showKeyboard(200));
    await atRest(page, { after: 1000 });
    // The field has to lie between the top edge and the keyboard of 200: it ends above 440 on the
    // upright phone (640 - 200) and above 160 on the one on its side (360 - 200).
    const isFree = async () => {
      const { y, height } = (await page.getByLabel(label).boundingBox())!;
      return y > 0 && y + height < size.height - 200;
    };
    await expect.poll(isFree).toBe(true);
  }
});
