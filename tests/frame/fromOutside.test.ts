/*
 * Checks that the app copes with what reaches it from elsewhere: a link with an empty address,
 * addresses that stand for files, and socket frames without a usable message.
 */
import { expect, test } from "vitest";
import { openApp, signIn } from "../support/phone.ts";

test("a link without an address leaves the app running", async () => {
  const page = await openApp();
  await page.getByLabel("Nombre de usuario").waitFor();
  const isFollowed = await page.evaluate(() => {
    const link = Object.assign(document.createElement("a"), { href: "" });
    // `dispatchEvent` returns false when a handler has cancelled the click. Followed, an empty
    // address would load the page again.
    return document.body.appendChild(link).dispatchEvent(new MouseEvent("click", { bubbles: true, cancelable: true }));
  });
  expect(isFollowed).toBe(false);
});

test("a picked file can be read from the address that stands for it", async () => {
  const page = await openApp();
  const read = await page.evaluate(() =>
    Promise.all([URL.createObjectURL(new Blob(["one"])), "data:,two"].map(async (address) => (await fetch(address)).text())),
  );
  expect(read).toEqual(["one", "two"]);
});

test("socket frames that can't be read are passed over", async () => {
  const page = await openApp();
  // Only sockets opened after this call are routed, hence the reload that follows.
  await page.routeWebSocket(/sessionId/, (socket) => {
    // The readable frame comes last, so the badge proves that the two before it didn't stop the
    // reading.
    for (const frame of ["<html>", "null", '{"type":"num_notifications","num":41}']) socket.send(frame);
  });
  await page.reload();
  await signIn(page, "nerea");
  await page.locator(".mainPage .notificationBadge.active").waitFor();
  expect(await page.locator(".snackbarText").count()).toBe(0);
});
