/*
 * Plays a finger on ranges, sortable rows and tiles, long touches and radio buttons, and fills a
 * group of controls from a record, checking what is shown and which handlers run. One page is
 * prepared once and shared; `show` replaces the contents of the page or its side panel with what a
 * test needs. Handlers leave traces that `noted` returns and clears, so a test calls it once to
 * drop older traces and again after the gesture.
 */
import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { action } from "../../src/app/actions/action.ts";
import { againstTheClock, drag } from "../support/finger.ts";
import { note, noted } from "../support/notes.ts";
import { openSignedIn, run, shown } from "../support/phone.ts";
import { atRest } from "../support/rest.ts";

/**
 * Shared by the tests, which therefore run in a page that earlier ones have changed. What a test
 * needs it has to put in with `show`.
 */
let page: Page;

beforeAll(async () => {
  page = await openSignedIn();
  // The filters, whose values a range shows here, come with the first page that has some.
  await run(page, action("mirvela.loadPage", "explore"));
  await shown(page, "explore").locator(".titleList").waitFor({ state: "attached" });
  // So do sortable rows and tiles.
  for (const [name, sortable] of [
    ["settings_home_order", ".listSortable"],
    ["settings_vod", ".sortableItems"],
  ] as const) {
    await run(page, action("mirvela.loadPage", name));
    await shown(page, name).locator(sortable).waitFor();
  }
  // A page that asks the service for nothing, and so leaves alone what is put into it.
  await run(page, action("mirvela.loadPage", "settings_night_mode_theme"));
  await page.locator(".mainPage .radio").first().waitFor();
  await atRest(page, { after: 600 });
});

/**
 * The name of an app component and the values it is drawn with. In `show` a plain string is
 * finished markup instead.
 */
type Control = [component: string, values: object];

/** Fills the page, or its side panel, with controls and other markup, clear of the edges that belong to side swipes. */
async function show(contents: (Control | string)[], host = ".mainPage > .content"): Promise<void> {
  // Writes the markup first, with an empty numbered place for each control, because the app can
  // draw a control only into an element that exists. For a range followed by a paragraph, the
  // range gets `place--0` and the paragraph is written directly.
  await page.locator(host).evaluate((element, contents) => {
    const places = contents.map((each, i) =>
      typeof each === "string" ? each : `<div class="place--${i}" style="height: 48px"></div>`,
    );
    // A scroll position left by an earlier test would shift the coordinates that the next one
    // measures.
    element.scrollTop = 0;
    element.innerHTML = `<div style="padding: 80px 40px 1200px">${places.join("")}</div>`;
  }, contents);
  // `flatMap` drops the strings but counts them in `i`, so the numbers match the places written
  // above. Filtering the list beforehand would shift them.
  const drawn = contents.flatMap((each, i) => {
    if (typeof each === "string") return [];
    const [component, values] = each;
    return `mirvela.addHtmlAnimation("${host} .place--${i}", mirvela.component("${component}", ${JSON.stringify(values)}, false))`;
  });
  await run(page, ...drawn);
}

/**
 * The values come from the filters that `beforeAll` loads with the explore page. The `.shown`
 * element starts empty, which lets a test see whether the range has written anything.
 */
const ratings = {
  kind: "double",
  name: "from",
  to: "to",
  values: "filters.fichaRatingValues",
  change: "mirvela.debug",
  shown: ".shown",
};

test("the points of a range follow the finger, cross each other, and stay on the track", async () => {
  await show([["range", ratings], '<p class="shown"></p>']);
  const track = (await page.locator(".mainPage .rangePosition > div").boundingBox())!;
  // Turns a percentage of the track into page coordinates. On a track that starts at 50 and is 200
  // wide, `at(20)` has x = 50 + 40 = 90. A negative `down` lies above the track.
  const at = (percent: number, down = 0): [number, number] => [track.x + (track.width * percent) / 100, track.y + 2 + down];
  const shown = () => page.locator(".shown").innerText();

  // The expected texts fit a scale from 1 to 10: 20 percent is 1 + 9 × 0.2 = 2.8.
  await drag(page, at(0), at(20));
  expect(await shown()).toBe("2.8+ ★ - 10+ ★");
  // The upper point passes the lower one, which stays at 20 percent. The text still puts the
  // smaller value first.
  await drag(page, at(100), at(10));
  expect(await shown()).toBe("1.9+ ★ - 2.8+ ★");
  // The finger ends beyond the track, but the point stops at 100 percent.
  await drag(page, at(20), at(120));
  expect(await shown()).toBe("1.9+ ★ - 10+ ★");

  // The points are at 10 and 100 percent, so a tap at 60 moves the upper one, which is 40 away
  // rather than 50.
  await page.touchscreen.tap(...at(60));
  expect(await shown()).toBe("1.9+ ★ - 6.4+ ★");
  // Mostly upwards, this movement belongs to the page: the values stay and the content scrolls.
  await drag(page, at(60), at(65, -60));
  expect(await shown()).toBe("1.9+ ★ - 6.4+ ★");
  await expect.poll(() => page.locator(".mainPage > .content").evaluate((content) => content.scrollTop)).toBeGreaterThan(30);
});

test("a touch that the system takes away leaves a range as it was, and its screen learns that", async () => {
  await show([["range", ratings], '<p class="shown"></p>']);
  const track = (await page.locator(".mainPage .rangePosition > div").boundingBox())!;
  await noted(page);
  await drag(page, [track.x, track.y], [track.x + 100, track.y], { cancelled: true });
  expect(await page.locator(".shown").innerText()).toBe("");
  // The last thing `change` is told is `false` and not an object of values, so the screen can drop
  // what it showed during the drag.
  expect((await noted(page, /^(false|\[object Object\]):/gm)).at(-1)).toBe("false");
  expect(await page.getByRole("slider").first().getAttribute("position")).toBe("0");
});

test("what is held still for a moment gets the finger for itself", async () => {
  await show(['<div class="longTouch" data-long-touch-end="mirvela.debug" style="height: 100px"></div>']);
  const { x, y, width } = (await page.locator(".mainPage .longTouch").boundingBox())!;
  await noted(page);
  // The finger rests before crossing nearly the whole width, a movement that without the rest
  // could turn into a swipe between pages.
  await drag(page, [x + 5, y + 50], [x + width - 5, y + 50], { rest: 650 });
  expect(await noted(page, /^\[object (HTMLDivElement)\]:/gm)).toHaveLength(1);
  // A swipe would have taken the page aside, or left it by now.
  expect(await page.locator(".mainPage.pageName--settings_night_mode_theme:not(.swiped)").count()).toBe(1);
});

const order = (selector: string) => page.locator(`.mainPage ${selector}`).allInnerTexts();

test("a held row moves to another place; one that was only touched or dropped in place stays", againstTheClock, async () => {
  const row = (name: string) => `<div class="listSingleItem listSort" change='${note(`changed ${name}`)}'>${name}</div>`;
  await show([`<div class="listSortable" onsort='${note("sorted")}'>${["A", "B", "C", "D", "E"].map(row).join("")}</div>`]);
  // Setting up the events twice must not double the handlers, or "sorted" would appear twice
  // below.
  await run(page, action("actions.listEvents"), action("actions.listEvents"));
  const rows = () => order(".listSortable .listSort");
  const move = async (name: string, by: number, how: object) => {
    // Measured anew for each move, since an earlier one may have changed the row's place.
    const { x, y, height } = (await page.getByText(name, { exact: true }).boundingBox())!;
    await drag(page, [x + 100, y + height / 2], [x + 100, y + height / 2 + by], how);
    await atRest(page, { after: 400 });
  };
  await noted(page);

  await move("C", -70, { rest: 350 });
  expect(await rows()).toEqual(["A", "C", "B", "D", "E"]);
  expect(await noted(page)).toEqual(["sorted", "changed C"]);
  // Held but dropped in its own place, the row runs its `change`, while the list's `onsort` stays
  // silent.
  await move("D", 20, { rest: 350 });
  expect(await noted(page)).toEqual(["changed D"]);
  // A drag that is cancelled and one that starts without a rest change neither the order nor the
  // traces.
  await move("A", 200, { rest: 350, cancelled: true });
  await move("E", -60, { rest: 0 });
  expect(await rows()).toEqual(["A", "C", "B", "D", "E"]);
  expect(await noted(page)).toEqual([]);
  expect(await page.locator(".current, .listRemoveTransition, .listSortable [style*=transform]").count()).toBe(0);
});

test("a held tile takes the place of the one it is dropped on, and the page scrolls under it at its edge", async () => {
  // Two tiles fill a row of 100 pixels, so even numbers stand on the left and odd ones on the
  // right.
  const tile = (i: number) => `<div class="sortableItem sortableItemTouch" style="width: 50%; height: 100px">${i}</div>`;
  const tiles = Array.from({ length: 20 }, (_, i) => tile(i)).join("");
  await show([`<div class="sortableItems" onsort='${note("sorted")}' style="display: flex; flex-wrap: wrap">${tiles}</div>`]);
  await run(page, action("actions.sortItemsEvents"));
  await noted(page);
  const left = 100;
  const right = 270;
  // Tile 1 goes two rows down and to the left, onto tile 4. It takes index 4, and 2, 3 and 4 move
  // up by one.
  await drag(page, [right, 130], [left, 350], { rest: 350, steps: 20 });
  await expect.poll(() => order(".sortableItem").then((all) => all.slice(0, 6))).toEqual(["0", "2", "3", "4", "1", "5"]);
  expect(await noted(page)).toEqual(["sorted"]);

  // 700 pixels are seven rows, which would be index 14 on the left. An index above 15 is reached
  // only because the page scrolls under the finger.
  await drag(page, [left, 130], [left, 830], { rest: 350, steps: 20 });
  await expect.poll(() => order(".sortableItem").then((all) => all.indexOf("0"))).toBeGreaterThan(15);
  expect(await noted(page)).toEqual(["sorted"]);
});

test("choosing a radio button clears its group, in the page and in its side panel", async () => {
  const radio = (value: number, active = false): Control => ["radio", { name: "kind", value, label: `kind ${value}`, active }];
  await show([radio(1, true), radio(2)]);
  await show([radio(3), ["radio", { name: "other", value: 1, active: true }]], ".rightMenu > .scrollY");
  await run(page, action("actions.radioEvents"));
  const chosen = () =>
    page.locator(".radio.active input").evaluateAll((all) => all.map((input) => (input as HTMLInputElement).value));

  await run(page, action("mirvela.rightMenu", true));
  await page.getByLabel("kind 3").tap();
  expect(await chosen()).toEqual(["3", "1"]);
  await run(page, action("mirvela.rightMenu", false));
  await page.getByLabel("kind 2").tap();
  // The "1" is the radio button named `other`, which belongs to no `kind` and stays chosen. It
  // comes first because the panel stands before the page in the document.
  expect(await chosen()).toEqual(["1", "2"]);
  await page.getByLabel("kind 2").press("ArrowUp");
  expect(await page.getByLabel("kind 1").getAttribute("aria-checked")).toBe("true");
});

test("a record of values is shown by the controls of the page and its side panel, and runs none of their actions", async () => {
  const genresBox = '<div class="select multiple" name="genres" without="withoutGenres"><div><p class="text">?</p></div></div>';
  const hide: Control = [
    "switch",
    { name: "hide", label: "Ocultar", on: note("on"), off: note("off"), offDisableKey: "depends" },
  ];
  await show([["range", ratings], '<p class="shown"></p><p class="depends disable">Depende</p>']);
  await show([hide, genresBox], ".rightMenu > .scrollY");
  const options = {
    genres: [
      { value: "Todos", empty: true },
      { key: [1], value: "Terror <3" },
      { key: [2], value: "Drama" },
    ],
    from: [
      { key: 0, value: "0" },
      { key: 5, value: "5" },
      { key: 10, value: "10" },
    ],
  };
  const fill = (values: Record<string, unknown>) => run(page, action("actions.defaultValues", values, options));
  const genres = page.locator(".rightMenu .text");
  const isOn = () => page.locator(".rightMenu .switch").getAttribute("aria-checked");
  await noted(page);

  // Keys are found whatever their type: "1" matches `[1]` and "5" matches 5. Excluded genres
  // follow after a bar, struck through, and the `<` of a name is escaped.
  await fill({ hide: 1, genres: ["1"], withoutGenres: [2], from: "5", to: 10 });
  expect(await genres.innerHTML()).toBe("Terror &lt;3 | <s>Drama</s>");
  expect(await isOn()).toBe("true");
  expect(await page.locator(".shown").innerText()).toBe("5 - 10");
  expect(await page.locator(".depends.disable").count()).toBe(0);

  // An empty list brings back the option marked `empty`. The range isn't in this record and keeps
  // its values.
  await fill({ hide: 0, genres: [] });
  expect([await genres.textContent(), await isOn()]).toEqual(["Todos", "false"]);
  expect(await page.locator(".shown").innerText()).toBe("5 - 10");
  expect(await page.locator(".rightMenu .select input").count()).toBe(0);
  expect(await noted(page)).toEqual([]);
});
