import axe from "axe-core";
import { beforeAll, describe, expect, test } from "vitest";
import { pageNames, visitors, walkAs } from "./walker.ts";

/** The colours that are given for single words in the light theme, too pale as they are. */
const givenColours = ["#f77f00", "#127cbf", "#009700"];

/** In the page: the serious and critical findings on the whole screen. */
async function barriers(givenColours: string[]): Promise<string[]> {
  const inPage = (window as unknown as { axe: typeof axe }).axe;
  const { violations } = await inPage.run({ resultTypes: ["violations"], preload: false, elementRef: true, selectors: false });
  // Broadcasts that are over are dimmed to 30 % on purpose.
  const isMeantPale = ({ any, element }: axe.NodeResult) =>
    givenColours.includes(any[0]?.data.fgColor) ||
    element!.closest(":is(.tvFichas, .tvBroadcastsItem, .tvBroadcastsSeparator).finalized");
  return violations.flatMap(({ id, nodes }) =>
    nodes
      .filter((node) => ["serious", "critical"].includes(node.impact!) && !(id === "color-contrast" && isMeantPale(node)))
      .map(({ html, any }) => `${id}: ${html.slice(0, 160)} ${any[0]?.message ?? ""}`),
  );
}

/** In the page: what reaches over a side of the window, unless a box inside the page scrolls or cuts it there on purpose. */
function tooWide(): string[] {
  const overflowing = (parent: Element): Element[] =>
    [...parent.children].flatMap((element) => {
      const { left, right, width } = element.getBoundingClientRect();
      if (width && element.checkVisibility({ visibilityProperty: true }) && (left < -1 || right > 361)) return [element];
      const isFrame = element.matches(".mainPage > *, .header, .scrollY");
      return isFrame || getComputedStyle(element).overflowX === "visible" ? overflowing(element) : [];
    });
  const page = document.querySelector(".mainPage")!;
  const sideways = [document.documentElement, ...page.querySelectorAll(":scope > .content")].filter(
    (box) => box.scrollWidth > 360,
  );
  return [...sideways, ...overflowing(page)].map((element) => `${element.localName}.${element.className}`);
}

describe.for(visitors)("a %s", (visitor) => {
  const walker = walkAs(visitor);
  const missing: string[] = [];

  beforeAll(async () => {
    await walker.page.evaluate(axe.source);
    walker.page.on("response", (response) => response.status() >= 400 && missing.push(response.url()));
  });

  test.for(pageNames)("finds %s filled, as narrow as his phone and without barriers", (name) =>
    walker.tour(name, async () => {
      await walker.page.evaluate(() => window.probe.nextFrame());
      expect.soft(await walker.page.evaluate(tooWide)).toEqual([]);
      expect.soft(await walker.page.evaluate(barriers, givenColours)).toEqual([]);
      expect.soft(missing.splice(0)).toEqual([]);
    }),
  );
});
