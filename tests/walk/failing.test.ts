/*
 * Makes service calls fail with a status 500, then with a lost connection, and checks each time
 * that the page stops waiting. Each `divert` ends with its steps, so the last `askAgain` reaches
 * the service and must fill the page.
 */
import type { Route } from "playwright-core";
import { describe, expect, test } from "vitest";
import type { PageName } from "../../src/app/pages/screens.ts";
import { pageNames, visitors, walkAs } from "./walker.ts";

const status500 = (route: Route) => route.fulfill({ status: 500, body: "Failed on purpose" });
const noNetwork = (route: Route) => route.abort("internetdisconnected");

describe.for(visitors)("for a %s,", (visitor) => {
  const walker = walkAs(visitor);

  // A reload button may stay after a failure; a bar, spinner or blank page may not.
  const expectNoWaiting = () => walker.expectNone(async () => (await walker.signs()).filter((sign) => sign !== "offer"));

  /** By the page's own offer where it makes one, otherwise by opening it anew. */
  async function askAgain(name: PageName): Promise<void> {
    const offers = walker.front.getByRole("button", { name: "Recargar" });
    if (await offers.count()) {
      await offers.evaluateAll((buttons) => buttons.map((button) => (button as HTMLElement).click()));
      await walker.settle();
    } else {
      await walker.leave();
      await walker.open(name);
    }
  }

  test.for(pageNames)("%s survives a status 500, then a lost network, and is filled when both are over", async (name) => {
    const calls = await walker.divert(status500, () => walker.open(name));
    // Zero calls means nothing could fail, as when a guest is asked for an account.
    if (!calls) return;
    await expectNoWaiting();
    const wasOffered = (await walker.signs()).includes("offer");

    const callsAgain = await walker.divert(noNetwork, () => askAgain(name));
    // Proves that the offered button really sends requests.
    if (wasOffered) expect(callsAgain).toBeGreaterThan(0);
    await expectNoWaiting();

    await askAgain(name);
    await walker.expectContent();
  });
});
