import {
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  chromium,
  type Locator,
  type Page,
} from "playwright-core";
import { afterAll, afterEach, beforeEach, expect } from "vitest";
import { findChromium } from "../../build/chromium.mjs";
import { atRest } from "./rest.ts";
import { address } from "./serve.ts";
import { refuse, unknownCalls } from "./service.ts";

export interface PhoneOptions extends BrowserContextOptions {
  /** A simulated phone; without it the app runs as in a browser. */
  platform?: "android" | "ios";
  width?: number;
  height?: number;
  /** Runs before the app starts. */
  prepare?(page: Page): Promise<unknown>;
}

const unusedFeatures = [
  // Every new window would load the address bar's menus as pages of their own, which costs more than the app's start.
  "WebUIOmniboxPopup,WebUIOmniboxAimPopup,WebUIOmniboxFullPopup,PreloadTopChromeWebUI",
  // This list takes the place of Playwright's; these are the ones of it that matter here.
  "PaintHolding,HttpsUpgrades,MediaRouter,OptimizationHints,LensOverlay,AimEnabled,DestroyProfileOnBrowserClose",
  "AvoidUnnecessaryBeforeUnloadCheckSync,NetworkTimeServiceQuerying,PreconnectToSearch",
].join();

/** What every phone gets before its own `prepare`. */
export const forEveryPhone: ((page: Page) => Promise<unknown>)[] = [];

export const launchBrowser = (): Promise<Browser> =>
  chromium.launch({
    executablePath: findChromium(),
    args: ["--disable-gpu", "--disable-background-networking", "--no-first-run", `--disable-features=${unusedFeatures}`],
    ignoreDefaultArgs: ["--hide-scrollbars"],
  });

let browser: Promise<Browser> | undefined;

afterAll(async () => {
  await (await browser)?.close();
  browser = undefined;
});

/** Script errors that nobody caught; a test that provokes them takes them out. */
export const errors: Error[] = [];

/** The phones of the running test. One that is opened before it, in `beforeAll`, serves all tests of its file. */
let ownPhones: BrowserContext[] = [];

beforeEach(() => {
  ownPhones = [];
});

afterEach(async () => {
  // One that went on running would talk to the next test's service.
  await Promise.all(ownPhones.map((phone) => phone.close()));
  expect({ errors: errors.splice(0), unknownCalls: await unknownCalls() }).toEqual({ errors: [], unknownCalls: [] });
});

/** Opens the app as on a new phone, with nothing stored. */
export async function openApp({ platform, width = 390, height = 844, prepare, ...context }: PhoneOptions = {}): Promise<Page> {
  browser ??= launchBrowser();
  const phone = await (await browser).newContext({
    viewport: { width, height },
    hasTouch: true,
    isMobile: true,
    locale: "es-ES",
    ...context,
  });
  ownPhones.push(phone);
  const page = await phone.newPage();
  page.on("pageerror", (error) => errors.push(error));
  for (const equip of forEveryPhone) await equip(page);
  await prepare?.(page);
  await page.goto((await address()) + (platform ? `?platform=${platform}` : ""));
  return page;
}

/** Sends the app to the background and ends it there, as a phone does, and starts it again: by then there is a network. */
export async function startAgain(page: Page): Promise<void> {
  await page.goto("about:blank");
  await page.context().setOffline(false);
  await page.goto(await address());
}

/** Goes on to the catalogue without an account. */
export async function openExplore(options?: PhoneOptions): Promise<Page> {
  const page = await openApp(options);
  await page.getByText("Continuar sin una cuenta").tap();
  await shown(page, "explore").locator('.fichas, button:has-text("Recargar")').first().waitFor();
  await atRest(page);
  return page;
}

export async function openSignedIn({ user, ...options }: PhoneOptions & { user?: string } = {}): Promise<Page> {
  const page = await openApp(options);
  await signIn(page, user);
  return page;
}

/** Signs in as one of the stand-in's users, whose password is their name. */
export async function signIn(page: Page, user = "demo"): Promise<void> {
  const login = page.locator(".mainPage .login");
  await login.getByLabel("Nombre de usuario").fill(user);
  await login.getByLabel("Contraseña").fill(user);
  await login.getByLabel("Contraseña").press("Enter");
  await shown(page, "home").or(shown(page, "onboarding")).waitFor();
}

/** A page, while it is the one on screen. */
export const shown = (page: Page, name: string): Locator => page.locator(`.mainPage.pageName--${name}`);

/** Whichever page is on screen. */
export const front = (page: Page): Locator => page.locator(".mainPage");
export const dialog = (page: Page): Locator => page.locator(".dialog:not(.hide)");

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

/** Keeps the calls of an endpoint on their way until the result is called, however long the test takes to get there. */
export async function holdBack(page: Page, endpoint: string): Promise<() => void> {
  const free = signal();
  await page.route(`**/api/json/*/${endpoint}/**`, async (route) => {
    await free.promise;
    await route.continue();
  });
  return free.resolve;
}

function signal() {
  let resolve!: () => void;
  const promise = new Promise<void>((done) => {
    resolve = done;
  });
  return { promise, resolve };
}

/** Lets the next call of an endpoint reach the service, and keeps its answer back until `letGo` is called. */
export async function holdAnswer(page: Page, endpoint: string) {
  const free = signal();
  const answered = signal();
  const address = `**/api/json/*/${endpoint}/**`;
  let isHolding = false;
  await page.route(address, async (route) => {
    if (isHolding) return route.fallback();
    isHolding = true;
    const response = await route.fetch();
    answered.resolve();
    await free.promise;
    await route.fulfill({ response }).catch(() => {});
  });
  return { answered: answered.promise, letGo: free.resolve };
}

/** The service answers what `provoke` asks of an endpoint by demanding a pause, which lasts until the result is called. */
export async function pauseAt(page: Page, endpoint: string, provoke: () => Promise<unknown>): Promise<() => Promise<void>> {
  await refuse(endpoint, 7, { times: 1, requests: { blockExpiresIn: 600 } });
  await provoke();
  await page.getByText("demasiadas solicitudes").waitFor();
  return async () => {
    await page.evaluate(() => {
      const { now } = Date;
      Date.now = () => now() + 700_000;
    });
    await run(page, "actions.closeSnackbar()");
    await page.locator(".snackbar").waitFor({ state: "detached" });
  };
}
