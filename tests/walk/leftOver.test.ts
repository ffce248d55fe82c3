import type { CDPSession } from "playwright-core";
import { beforeAll, describe, test } from "vitest";
import type { PageName } from "../../src/app/pages/screens.ts";
import { pageNames, visitors, walkAs } from "./walker.ts";

/** What `now` has more of than `before`. */
function added(before: string[], now: string[]): string[] {
  const rest = [...before];
  return now.filter((item) => !rest.includes(item) || !rest.splice(rest.indexOf(item), 1));
}

describe.for(visitors)("left by a %s,", (visitor) => {
  const walker = walkAs(visitor);
  let devtools: CDPSession;

  beforeAll(async () => {
    devtools = await walker.page.context().newCDPSession(walker.page);
    await devtools.send("Performance.enable");
  });

  const running = () => walker.page.evaluate(() => [...window.probe.timers(), ...window.probe.observers()]);

  async function count(): Promise<Record<string, number>> {
    await devtools.send("HeapProfiler.collectGarbage");
    const { metrics } = await devtools.send("Performance.getMetrics");
    const kept = metrics.filter(({ name }) => ["JSEventListeners", "Nodes"].includes(name));
    return Object.fromEntries(kept.map(({ name, value }) => [name, value]));
  }

  async function visit(name: PageName): Promise<boolean> {
    if (!(await walker.open(name))) return false;
    await walker.expectContent();
    await walker.leave();
    await walker.settle(20_000);
    await walker.startOver();
    return true;
  }

  test.for(pageNames)("%s gives back its listeners, elements, timers and observers", async (name) => {
    const runningBefore = await running();
    // The first visit brings the page's script, with its styles and the listeners that serve the whole app.
    if (!(await visit(name))) return;
    const before = await count();
    await visit(name);
    await walker.expectNone(async () => {
      const grown = Object.entries(await count()).filter(([kind, now]) => now > before[kind]!);
      return [...grown.map(([kind, now]) => `${now - before[kind]!} ${kind}`), ...added(runningBefore, await running())];
    });
  });
});
