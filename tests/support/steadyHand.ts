import type { Locator, Page, Touchscreen } from "playwright-core";

/**
 * Makes the tests' taps those of a person, on a machine of any speed. Playwright's own differ in three ways:
 *
 * - They come in the frame of their scroll, before whatever answers a scroll has moved their target.
 * - They may follow each other so fast that the app takes the second for a slip. `tapTwice` is for that.
 * - They end with the touch, although the browser makes the click of it a moment later.
 */
interface Hand {
  /** Ends when the element is in sight and at rest, and a tap on it would stand for itself. */
  aim(element: Element, position?: Point): Promise<void>;
  aimAt(point: Point): Promise<void>;
  /** Ends when the tap that was aimed last has become a click, or has been kept from that. */
  landed(): Promise<void>;
}

type Point = { x: number; y: number };

declare global {
  interface Window {
    hand: Hand;
  }
  interface Element {
    scrollIntoViewIfNeeded(): void;
  }
}

/** Runs in the page before the app does, and before a test's clock takes the timers over. */
function installHand(): void {
  const { setTimeout, requestAnimationFrame } = window;
  const time = performance.now.bind(performance);
  const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
  let last = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
  let land = () => {};
  let landing = Promise.resolve();

  function noteClick({ isTrusted, detail, clientX: x, clientY: y }: MouseEvent): void {
    if (!isTrusted || !detail) return;
    last = { at: time(), x, y };
    land();
  }
  addEventListener("click", noteClick, true);
  for (const type of ["touchstart", "touchend"]) {
    const noteRefusal = (touch: Event, end = land) => setTimeout(() => touch.defaultPrevented && end());
    addEventListener(type, noteRefusal, { capture: true, passive: true });
  }

  /**
   * It is being brought in, or something is fading over it. Playwright would try again and scroll it elsewhere each time,
   * which hides the header.
   */
  function isInTransition(element: Element): boolean {
    const { x, y, width, height } = element.getBoundingClientRect();
    const topmost = document.elementFromPoint(x + width / 2, y + height / 2);
    return document.getAnimations().some(({ playState, effect, timeline }) => {
      if (playState !== "running" || timeline !== document.timeline || !(effect instanceof KeyframeEffect)) return false;
      const concerns = effect.target?.contains(element) || effect.target?.contains(topmost);
      return concerns && Number(effect.getComputedTiming().endTime) <= 1000;
    });
  }

  async function atRest(element: Element): Promise<DOMRect> {
    const place = () => JSON.stringify(element.getBoundingClientRect());
    for (let still = 0, before = place(); still < 2; before = place()) {
      await new Promise(requestAnimationFrame);
      still = place() === before && !isInTransition(element) ? still + 1 : 0;
    }
    return element.getBoundingClientRect();
  }

  window.hand = {
    async aim(element, position) {
      let box = await atRest(element);
      element.scrollIntoViewIfNeeded();
      const { x, y } = element.getBoundingClientRect();
      if (x !== box.x || y !== box.y) box = await atRest(element);
      await this.aimAt({ x: box.x + (position?.x ?? box.width / 2), y: box.y + (position?.y ?? box.height / 2) });
    },
    async aimAt({ x, y }) {
      // Somewhat more than the app takes for one place and one moment.
      if (Math.hypot(x - last.x, y - last.y) < 60) await wait(last.at + 420 - time());
      landing = new Promise((resolve) => {
        land = resolve;
      });
    },
    // A disabled control gets no click at all.
    landed: () => Promise.race([landing, wait(2000)]),
  };
}

const landed = (page: Page) => page.evaluate(() => window.hand.landed());

/** All locators share their methods, so these are wrapped once. */
let areLocatorsSteady = false;

function steadyLocators(methods: Locator): void {
  for (const name of ["tap", "click"] as const) {
    const act = methods[name];
    methods[name] = async function (this: Locator, options?: Parameters<Locator["tap"]>[0]) {
      await this.waitFor();
      await this.evaluate((element, position) => window.hand.aim(element, position), options?.position);
      await act.call(this, options);
      if (name === "tap" && !options?.trial) await landed(this.page());
    };
  }
  areLocatorsSteady = true;
}

export async function steadyHand(page: Page): Promise<void> {
  await page.context().addInitScript(installHand);
  if (!areLocatorsSteady) steadyLocators(Object.getPrototypeOf(page.locator("html")));
  const tap: Touchscreen["tap"] = page.touchscreen.tap.bind(page.touchscreen);
  page.touchscreen.tap = async (x, y) => {
    await page.evaluate((point) => window.hand.aimAt(point), { x, y });
    await tap(x, y);
    await landed(page);
  };
}
