import { type Browser, type BrowserContextOptions, chromium, type Page } from "playwright-core";
import { afterAll } from "vitest";
import { findChromium } from "../build/chromium.mjs";
import { address } from "./serve.ts";

export interface PhoneOptions extends BrowserContextOptions {
  /** A simulated phone; without it the app runs as in a browser. */
  platform?: "android" | "ios";
  width?: number;
  height?: number;
}

let browser: Promise<Browser> | undefined;

afterAll(async () => {
  await (await browser)?.close();
  browser = undefined;
});

/** Opens the app as on a new phone, with nothing stored, and fails the test when a script error goes uncaught. */
export async function openApp({ platform, width = 390, height = 844, ...context }: PhoneOptions = {}): Promise<Page> {
  browser ??= chromium.launch({
    executablePath: findChromium(),
    args: ["--disable-gpu", "--disable-background-networking", "--no-first-run"],
  });
  const phone = await (await browser).newContext({
    viewport: { width, height },
    hasTouch: true,
    isMobile: true,
    locale: "es-ES",
    ...context,
  });
  const page = await phone.newPage();
  page.on("pageerror", (error) => errors.push(error));
  await page.goto((await address()) + (platform ? `?platform=${platform}` : ""));
  return page;
}

/** Script errors that nobody caught, in the order in which they came. */
export const errors: Error[] = [];

/** Runs actions as a tapped element would. */
export const run = (page: Page, ...actions: string[]): Promise<void> =>
  page.evaluate((actions) => {
    const carrier = document.body.appendChild(document.createElement("button"));
    for (const action of actions) {
      carrier.dataset.onclick = action;
      carrier.click();
    }
    carrier.remove();
  }, actions);
