import { describe, expect, test } from "vitest";
import { run } from "../support/phone.ts";
import { pageNames, visitors, walkAs } from "./walker.ts";

/** In the page: all that a late answer could change of the still pages, and in front of them. */
function surroundings(): string[] {
  const parts = document.querySelectorAll(":is([data-still], .mainPage) > :is(.headerOverflow, .content), .dialogs");
  const bars = document.querySelectorAll(":is([data-still], .mainPage) > .linearLoading.active");
  return [location.href, `${bars.length} bars`, ...[...parts].map((part) => part.innerHTML)];
}

describe.for(visitors)("left by a %s before its answers have come,", (visitor) => {
  const walker = walkAs(visitor);

  test.for(pageNames)("%s changes no other page, and is filled when he returns", async (name) => {
    let before: string[] | undefined;
    // Both ways of leaving under one hold: after its first answer a page may ask no more.
    await walker.unanswered(async () => {
      if (!(await walker.call(name))) return;
      await walker.pause();
      await walker.leave();
      await walker.pause();
      await walker.call(name);
      await walker.pause();
      await walker.openStillPage("cover");
      await walker.pause();
      before = await walker.page.evaluate(surroundings);
    });
    if (!before) return;
    expect(await walker.page.evaluate(surroundings)).toEqual(before);

    await run(walker.page, "mirvela.goBack()");
    await walker.settle();
    await walker.expectContent();
  });
});
