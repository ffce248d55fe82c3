import type { Locator, Page, Route } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect } from "vitest";
import type { PageName } from "../../src/app/pages/screens.ts";
import { TODAY } from "../support/calendar.ts";
import { openExplore, openSignedIn, run } from "../support/phone.ts";
import { reset } from "../support/service.ts";
import { pageCalls } from "./pageCalls.ts";
import { installProbe } from "./probe.ts";

export const pageNames = Object.keys(pageCalls) as PageName[];
export const visitors = ["member", "guest"] as const;
export type Visitor = (typeof visitors)[number];

/** Longer than a page's slide and than the pause of a search field, in milliseconds. */
const MOMENT = 700;
/** Longer than a message stays. */
const LONG_WHILE = 12_000;
/** A server, a browser and a login, on a busy machine. */
const START_LIMIT = 180_000;

/** Takes one app from page to page. It moves the app's clock on instead of waiting for it. */
export class Walker {
  page!: Page;
  private stillPages = 0;

  constructor(readonly visitor: Visitor) {}

  get front(): Locator {
    return this.page.locator(".pages > .mainPage");
  }

  async start(): Promise<void> {
    const prepare = async (page: Page) => {
      await page.clock.install({ time: TODAY });
      await page.addInitScript(installProbe);
    };
    this.page = await (this.visitor === "member" ? openSignedIn : openExplore)({ width: 360, height: 740, prepare });
    this.page.setDefaultTimeout(20_000);
    await this.settle();
  }

  /** Opens a page that asks for nothing and never changes by itself. */
  async openStillPage(key: string): Promise<void> {
    await this.call(this.visitor === "member" ? "settings_ads" : "register", key);
  }

  /** Leaves nothing but a still page, and lets all run out that ends by itself. */
  async startOver(): Promise<void> {
    if (this.visitor === "guest" && !(await this.page.evaluate(isGuest))) {
      // The login has forgotten his choice.
      await run(this.page, "mirvela.continueWithoutAccount()");
      await this.settle();
    } else await this.leave();
    await this.settle(LONG_WHILE);
    if (await this.page.evaluate(() => document.querySelector(".pages > .mainPage[data-still]:only-child") !== null)) return;
    await this.openStillPage(`still${++this.stillPages}`);
    await run(this.page, "mirvela.cleanHistory()");
    await this.front.evaluate((element) => element.setAttribute("data-still", ""));
    await this.settle(LONG_WHILE);
  }

  /** Opens a page as far as it gets without the service. Answers false when the visitor is asked for an account instead. */
  async call(name: PageName, key = "visit"): Promise<boolean> {
    await run(this.page, `mirvela.loadPage("${name}", "${key}", ${JSON.stringify(pageCalls[name])})`);
    if (this.visitor === "guest" && (await this.page.locator(".dialog", { hasText: "Requiere una cuenta" }).count())) {
      await run(this.page, "actions.closeDialog()");
      await this.pause();
      return false;
    }
    await this.page.evaluate(scriptsArrived);
    return true;
  }

  async open(name: PageName): Promise<boolean> {
    const isOpen = await this.call(name);
    if (isOpen) await this.settle();
    return isOpen;
  }

  /** Opens a page and looks at it once it is filled, and then at each of its tabs that has content of its own. */
  async tour(name: PageName, look: () => Promise<void>): Promise<void> {
    if (!(await this.open(name))) return;
    const others = await this.page.evaluate(otherTabs, this.visitor);
    for (const tab of [undefined, ...others]) {
      if (tab) {
        await this.front.locator(`[role=tab][tab="${tab}"]`).first().dispatchEvent("click");
        await this.settle();
      }
      await this.expectContent();
      await look();
    }
  }

  /** Lets time pass until the app has all its scripts and answers, and asks for no more. */
  async settle(time = MOMENT): Promise<void> {
    for (let round = 0; round < 20; round++) {
      await this.page.evaluate(scriptsArrived);
      const before = await this.page.evaluate(answered);
      await this.page.clock.runFor(time);
      if (before === (await this.page.evaluate(() => window.probe.requests.started))) return;
    }
    throw new Error("The app never stops asking");
  }

  /** Something else becomes of every call of a service while the steps run. Answers how many calls there were. */
  async divert(treat: (route: Route) => unknown, steps: () => Promise<unknown>): Promise<number> {
    let calls = 0;
    const routing = await this.page.route(/\/(api\/json|gifs\/v1)\//, (route) => {
      calls++;
      return treat(route);
    });
    await steps().finally(() => routing.dispose());
    return calls;
  }

  /** No call is answered before the steps have run; all are afterwards. */
  async unanswered(steps: () => Promise<unknown>): Promise<void> {
    let letGo!: () => void;
    const free = new Promise<void>((resolve) => {
      letGo = resolve;
    });
    const hold = (route: Route) => free.then(() => route.continue());
    await this.divert(hold, async () => {
      await steps().finally(letGo);
      await this.settle();
    });
  }

  /** Lets a moment pass, whatever is still on its way. */
  async pause(): Promise<void> {
    await this.page.clock.runFor(MOMENT);
  }

  /** Goes back to the still page, where there is a way. */
  async leave(): Promise<void> {
    const isAway = () => document.querySelector(".pages > [data-still]:not(.mainPage)") !== null;
    for (let steps = 0; steps < 4 && (await this.page.evaluate(isAway)); steps++) await run(this.page, "mirvela.goBack()");
  }

  /** What the page in front shows of waiting or of a failure. */
  signs(): Promise<string[]> {
    return this.page.evaluate(() => {
      const isShown = (selector: string) => [...document.querySelectorAll(selector)].filter(isOnScreen);
      const isOnScreen = (element: Element) => {
        const { top, left, right } = element.getBoundingClientRect();
        return (
          element.checkVisibility({ visibilityProperty: true, opacityProperty: true }) &&
          top < innerHeight &&
          right > 0 &&
          left < innerWidth
        );
      };
      const content = document.querySelector<HTMLElement>(".mainPage > .content")!;
      const signs = {
        bar: document.querySelector(".linearLoading.active"),
        spinner: isShown(".mainPage .loadingContent .loader").length,
        offer: isShown(".mainPage button").some((button) => button.textContent?.trim() === "Recargar"),
        // A search with nothing typed has its field to show.
        blank:
          !content.textContent.trim() &&
          !content.querySelector("img, svg") &&
          !content.parentElement!.matches(".pageName--onboarding_search"),
      };
      return Object.entries(signs).flatMap(([sign, isThere]) => (isThere ? [sign] : []));
    });
  }

  async expectContent(): Promise<void> {
    await this.expectNone(() => this.signs());
  }

  /** Gives the app more time for as long as something is found. */
  async expectNone(find: () => Promise<string[]>): Promise<void> {
    let found = await find();
    for (let tries = 0; found.length && tries < 10; tries++) {
      await this.settle();
      found = await find();
    }
    expect(found).toEqual([]);
  }
}

/** In the page: ends once the scripts and styles that it has asked for are at work. A text, or `import` would be Vitest's. */
const scriptsArrived = `(async () => {
  const links = (kind) => [...document.querySelectorAll("link[rel=" + kind + "]")];
  while (links("stylesheet").some((link) => !link.sheet)) await probe.nextFrame();
  for (const link of links("modulepreload")) await import(link.href);
})()`;

function otherTabs(visitor: Visitor): string[] {
  const tabs = [...document.querySelectorAll<HTMLElement>(".mainPage [role=tab]:not(.active, [data-is-a-button])")];
  const allowed = tabs.filter((tab) => tab.checkVisibility() && !(visitor === "guest" && tab.dataset.requiresAccount));
  return allowed
    .map((tab) => tab.getAttribute("tab")!)
    .filter((name) => document.querySelector(`.mainPage .tabItem.tab--${name}`));
}

const isGuest = (): boolean =>
  Object.entries(localStorage).some(([key, value]) => /withoutAccount$/.test(key) && /true/.test(value));

/** In the page: ends once nothing is on its way, with the number of requests so far. */
async function answered(): Promise<number> {
  const { requests } = window.probe;
  do await window.probe.nextFrame();
  while (requests.open);
  return requests.started;
}

/** One app for all cases of a file or a group: a start for each would take longer than the case itself. */
export function walkAs(visitor: Visitor, prepareService?: () => Promise<void>): Walker {
  const walker = new Walker(visitor);
  beforeAll(async () => {
    await reset();
    await prepareService?.();
    await walker.start();
  }, START_LIMIT);
  beforeEach(() => walker.startOver());
  afterAll(() => walker.page?.context().close());
  return walker;
}
