import type { CDPSession, Request } from "playwright-core";
import { beforeAll, describe, expect, test } from "vitest";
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
  const underWay = new Set<Request>();

  beforeAll(async () => {
    devtools = await walker.page.context().newCDPSession(walker.page);
    await devtools.send("Performance.enable");
    walker.page.on("request", (request) => underWay.add(request));
    walker.page.on("requestfinished", (request) => underWay.delete(request));
    walker.page.on("requestfailed", (request) => underWay.delete(request));
  });

  const running = () => walker.page.evaluate(() => [...window.probe.timers(), ...window.probe.observers()]);

  async function count(): Promise<Record<string, number>> {
    // A picture that is still coming keeps its whole page alive.
    await expect.poll(() => [...underWay].map((request) => request.url()), { timeout: 30_000 }).toEqual([]);
    // What one collection frees lets the next one free more.
    let counted = await collect();
    for (let last = ""; last !== JSON.stringify(counted); counted = await collect()) last = JSON.stringify(counted);
    return counted;
  }

  async function collect(): Promise<Record<string, number>> {
    await walker.page.evaluate(() => window.probe.nextFrame());
    await devtools.send("HeapProfiler.collectGarbage");
    const { metrics } = await devtools.send("Performance.getMetrics");
    const kept = metrics.filter(({ name }) => ["JSEventListeners", "Nodes"].includes(name));
    return Object.fromEntries(kept.map(({ name, value }) => [name, value]));
  }

  async function visit(name: PageName): Promise<boolean> {
    if (!(await walker.open(name))) return false;
    await walker.expectContent();
    await walker.startOver();
    return true;
  }

  test.for(pageNames)("%s gives back its listeners, elements, timers and observers", async (name) => {
    const runningBefore = await running();
    // The first visit brings the page's script, with its styles and the listeners that serve the whole app.
    if (!(await visit(name))) return;
    await walker.expectNone(async () => added(runningBefore, await running()));

    // The browser holds on to a few things of the page that it saw last; a leak grows with every visit.
    let grown: string[] = [];
    let before = await count();
    for (let visits = 0; visits < 3; visits++) {
      await visit(name);
      const after = await count();
      grown = Object.entries(after).flatMap(([kind, now]) => (now > before[kind]! ? `${now - before[kind]!} ${kind}` : []));
      if (!grown.length) break;
      before = after;
    }
    expect(grown).toEqual([]);
    expect(added(runningBefore, await running())).toEqual([]);
  });
});
