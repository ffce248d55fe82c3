import { beforeAll, describe, expect, test } from "vitest";
import { run, signIn } from "../support/phone.ts";
import { addToTexts } from "../support/service.ts";
import { pageNames, visitors, type Walker, walkAs } from "./walker.ts";

/** Each would close an attribute and open an element. A name is never markup; a text may be, but then it is cleaned. */
const inNames = `'"><img src=name onerror=alert(1)>`;
const inTexts = `'"><img src=text onerror=alert(1)>`;
const endings = {
  "(name|title|label)$": inNames,
  "(text|description|sinopsis|message|character|note|comment|nameMin|country|placeOfBirth|price|contentRating)$": inTexts,
};

/** In the page: where an ending has become an element, or was escaped once too often. */
function misread(): string[] {
  const place = (element: Element) => `${element.closest("[class]")?.className}: ${element.outerHTML.slice(0, 200)}`;
  // The service writes the titles of notifications, and of their settings, as markup.
  const elements = document.querySelectorAll('[onerror], img[src="name"]:not(.notificationTop *, .fichaNotsCards h3 *)');
  const twice = [...document.body.querySelectorAll("*")].filter((element) => {
    const texts = [...element.childNodes].filter((node) => node instanceof Text).map((node) => node.data);
    const labels = ["aria-label", "alt", "title", "placeholder", "value"].map((name) => element.getAttribute(name));
    return [...texts, ...labels].some((text) => text?.includes("&lt;img src"));
  });
  return [...new Set([...elements, ...twice].map(place))];
}

function scrollToEnd(): void {
  for (const box of document.querySelectorAll(".mainPage .scrollY")) box.scrollTop = box.scrollHeight;
}

/** Where the document holds an ending, seen or not. */
const traces = (walker: Walker): Promise<string[]> =>
  walker.page.evaluate(() => [...new Set(document.body.innerHTML.match(/.{0,160}img src=.?(name|text)/g))].slice(0, 3));

describe.for(visitors)("where every name holds markup, a %s", (visitor) => {
  const walker = walkAs(visitor, () => addToTexts(endings));

  test("sees it as it stands", async () => {
    await walker.open("ficha");
    expect(await walker.front.innerText()).toContain(inNames);
  });

  test.for(pageNames)("reads it as text on %s", (name) =>
    walker.tour(name, async () => {
      expect(await walker.page.evaluate(misread)).toEqual([]);
      // Some things are drawn only when they come near.
      await walker.page.evaluate(scrollToEnd);
      await walker.settle();
      expect(await walker.page.evaluate(misread)).toEqual([]);
    }),
  );

  if (visitor === "guest") return;
  // The endings now tell all that the first member was sent from what the second one gets.
  describe("logs out, and the next one", () => {
    beforeAll(async () => {
      await run(walker.page, "mirvela.logout()");
      await walker.settle();
      await addToTexts({});
      await signIn(walker.page, "teo");
      await walker.settle();
    });

    test.for(pageNames)("finds nothing of his on %s, neither before its answers nor after", async (name) => {
      await walker.unanswered(async () => {
        await walker.call(name);
        await walker.pause();
        expect(await traces(walker)).toEqual([]);
      });
      expect(await traces(walker)).toEqual([]);
    });
  });
});
