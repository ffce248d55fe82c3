/*
 * Puts a tab bar and its pages into a screen of the running app and swipes between them.
 * `openTabs` builds them, and `shown` reads the marked tab and the page standing at the left edge,
 * so a bar and pages that disagree are noticed. A swipe has to pass over the hidden tab, and one
 * that is refused or cancelled has to leave both as they were.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { drag } from "../support/finger.ts";
import { openExplore } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";

/**
 * The order matters: the hidden "vacía" lies between "dos" and "tres", so a flick onwards from
 * "dos" has to skip it.
 */
const names = ["uno", "dos", "vacía", "tres"];

/** Fills a screen with three tabs, the second one shown, and one that has nothing to show, as screens do it. */
async function openTabs(): Promise<Page> {
  const page = await openExplore();
  await page.evaluate((names) => {
    // A click on this element makes the app run the code in its `data-onclick`. It is used twice:
    // first to draw the bar, then, with the pages in place, to connect them.
    const run = document.body.appendChild(document.createElement("i"));
    const tabs = names.map((tab) => ({ tab, name: tab, active: tab === "dos", hidden: tab === "vacía" }));
    run.dataset.onclick = `mirvela.content("explore", mirvela.component("tab_bar", ${JSON.stringify({ tabs })}, false))`;
    run.click();
    const hidden = (name: string) => (name === "vacía" ? " hidden" : "");
    const pages = names.map(
      (name) => `<div class="tabItem tab--${name}"${hidden(name)}><div style="height: 600px">${name}</div></div>`,
    );
    const content = document.querySelector(".mainPage > .content")!;
    content.insertAdjacentHTML("afterbegin", '<div style="height: 56px"></div>');
    content.insertAdjacentHTML("beforeend", `<div class="tabContent"><div>${pages.join("")}</div></div>`);
    // Has to come after the pages are inserted, since it works on the tabs and pages that exist by
    // then.
    run.dataset.onclick = "actions.tabEvents();actions.tabPosition()";
    run.click();
  }, names);
  return page;
}

/** The tab that is marked, and the one that its pages show. */
async function shown(page: Page): Promise<string[]> {
  await atRest(page, { after: 600 });
  // Only a page at exactly x = 0 counts. One that stopped halfway gives an empty string and fails
  // the comparison.
  const inView = await page
    .locator(".tabItem:visible")
    .evaluateAll((all) => all.find((item) => item.getBoundingClientRect().x === 0)?.textContent);
  return [await page.locator("[tab].active").innerText(), inView ?? ""];
}

test("the tab pages follow the finger, and where it lets go decides", async () => {
  const page = await openTabs();
  // Half the width is 195 px: 160 px done slowly stays, 290 px leads on, while a flick needs only
  // 80 px.
  const cases = [
    { what: "a flick leads on", from: 250, to: 170, how: { steps: 3 }, tab: "tres" },
    { what: "a flick to the right leads back", from: 150, to: 230, how: { steps: 3 }, tab: "uno" },
    { what: "a slow drag short of half the width changes nothing", from: 300, to: 140, how: { steps: 80 }, tab: "dos" },
    { what: "a slow drag past half the width leads on", from: 340, to: 50, how: { steps: 120 }, tab: "tres" },
    { what: "a touch that the system takes away changes nothing", from: 340, to: 60, how: { cancelled: true }, tab: "dos" },
  ];
  for (const { what, from, to, how, tab } of cases) {
    // Brings every case back to the middle tab, so unlike a chain of swipes they don't depend on
    // each other.
    await page.locator("[tab=dos]").tap();
    await atRest(page, { after: 300 });
    await drag(page, [from, 400], [to, 400], how);
    await expect.poll(() => shown(page), { message: what }).toEqual([tab, tab]);
  }
  // The last case ended on "dos", so "tres" waits just right of the screen. It has to move in
  // while the finger is still down, not only after it lifts.
  const next = async () => (await page.locator(".tab--tres").boundingBox())!.x;
  await drag(page, [340, 400], [140, 400], { meanwhile: async () => expect(await next()).toBeLessThan(300) });
});

test("a swipe to a tab that asks for an account leaves the pages where they were", async () => {
  const page = await openTabs();
  // Marks the tab only after it has been set up, so the requirement has to be looked up at the
  // time of the swipe.
  await page.locator("[tab=tres]").evaluate((tab) => tab.setAttribute("data-requires-account", "1"));
  await drag(page, [250, 400], [170, 400], { steps: 3 });
  await page.getByRole("dialog").waitFor();
  expect(await shown(page)).toEqual(["dos", "dos"]);
});
