import { type Browser, type BrowserContextOptions, chromium, type Locator, type Page } from "playwright-core";
import { afterAll, afterEach, expect } from "vitest";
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

/** Script errors that nobody caught; a test that provokes them takes them out. */
export const errors: Error[] = [];

afterEach(() => {
  expect(errors.splice(0)).toEqual([]);
});

/** Opens the app as on a new phone, with nothing stored. */
export async function openApp({ platform, width = 390, height = 844, ...context }: PhoneOptions = {}): Promise<Page> {
  browser ??= chromium.launch({
    executablePath: findChromium(),
    args: ["--disable-gpu", "--disable-background-networking", "--no-first-run"],
    ignoreDefaultArgs: ["--hide-scrollbars"],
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

/** Goes on to the catalogue without an account. */
export async function openExplore(options?: PhoneOptions): Promise<Page> {
  const page = await openApp(options);
  await page.getByText("Continuar sin una cuenta").tap();
  await shown(page, "explore").locator("> .content > :not(.loadingContent)").first().waitFor();
  return page;
}

export async function openSignedIn(options?: PhoneOptions): Promise<Page> {
  const page = await openApp(options);
  await signIn(page);
  return page;
}

export async function signIn(page: Page): Promise<void> {
  const login = page.locator(".mainPage .login");
  await login.getByLabel("Nombre de usuario").fill("demo");
  await login.getByLabel("Contraseña").fill("demo");
  await login.getByLabel("Contraseña").press("Enter");
  await shown(page, "home").waitFor();
}

/** A page, while it is the one on screen. */
export const shown = (page: Page, name: string): Locator => page.locator(`.mainPage.pageName--${name}`);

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
