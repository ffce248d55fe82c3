/*
 * Checks menu geometry on plain numbers, without any page or real element. Boxes made by `at` go
 * into the placement functions together with a window of 400 by 800, and the resulting edges,
 * heights and row offsets are compared. The placement tables name just the fields that a case is
 * about, since `toMatchObject` ignores the others.
 */
import { describe, expect, test } from "vitest";
import { type Box, backInWindow, type MenuWindow, type PlacedRow, placeDropdownMenu, placeSelectMenu } from "./menuPlacement";

const phone: MenuWindow = { width: 400, height: 800, statusBar: 24, bottomInset: 0, reserve: 0 };
/**
 * The default box has its centre at 44, in the left half, so a menu holds on to its left edge
 * unless a case moves it.
 */
const at = (top: number, left = 20, width = 48, height = 48): Box => ({ top, left, width, height });
const items = (count: number): PlacedRow[] => Array.from({ length: count }, () => ({}));

describe("a dropdown menu", () => {
  // An anchor at 100 ends at 148, so its menu starts at 144 and has 800 - 144 - 8 = 648 left. At
  // 376 the anchor's centre is exactly 400, which still opens downward; at 377 it is 401 and the
  // menu turns upward.
  test.each([
    ["under an anchor in the upper half", phone, at(100), { top: 144, left: 20, maxHeight: 648 }],
    ["downward when the anchor is exactly in the middle", phone, at(376), { top: 420 }],
    ["upward just below the middle", phone, at(377), { bottom: 383, maxHeight: 385 }],
    ["upward when the keyboard moves the middle", { ...phone, reserve: 400 }, at(300), { bottom: 460 }],
    ["lifted off the bottom inset", { ...phone, bottomInset: 40 }, at(752), { bottom: 48, maxHeight: 720 }],
    ["aligned with the right edge of an anchor at the right", phone, at(100, 300), { right: 52 }],
    ["a margin away from either edge", phone, at(100, 352), { right: 8 }],
    ["a margin away from the left edge", phone, at(100, 0), { left: 8 }],
  ])("stands %s", (_case, window, anchor, place) => {
    expect(placeDropdownMenu(window, anchor, items(3))).toMatchObject(place);
  });

  test("stays on screen beside an anchor at the bottom", () => {
    const { bottom = 0, maxHeight } = placeDropdownMenu(phone, at(700), items(40), { outside: true });
    // The bottom distance is 60 + 48 = 108, which ends the menu 8 above the anchor's top at 700.
    expect(phone.height - bottom).toBe(692);
    expect(phone.height - bottom - maxHeight).toBeGreaterThanOrEqual(phone.statusBar);
  });

  test("stands below a bare place, wherever that is", () => {
    // A width of 0 keeps the left alignment, although 260 lies in the right half.
    expect(placeDropdownMenu(phone, at(500, 260, 0, 0), items(2), { below: true })).toMatchObject({ top: 496, left: 260 });
  });
});

describe("rows slide in", () => {
  const offsets = (top: number, rows: PlacedRow[]) => placeDropdownMenu(phone, at(top), rows).startOffsets.map(Math.round);

  // Three plain rows have distances 4, 26 and 48. With the fifth row active the shift is 70 - 46 +
  // 28 = 52, so the offsets run from 52 - 4 = 48 to 52 - 92 = -40.
  test.each([
    ["from above", 100, items(3), [-4, -26, -48]],
    ["with dividers", 100, [{}, { separator: true }, {}], [-4, -20, -36]],
    ["as if nothing were active when the first row is", 100, [{ active: true }, {}], [-4, -26]],
    ["from below when the menu opens upward", 700, items(3), [48, 26, 4]],
    ["around the active row", 100, [{}, {}, {}, {}, { active: true }], [48, 26, 4, -18, -40]],
    ["not at all without rows", 100, [], []],
  ])("%s", (_case, top, rows, expected) => {
    expect(offsets(top, rows)).toEqual(expected);
  });
});

test.each([
  ["under its field", phone, at(100, 16, 300, 56), { top: 158, left: 16, maxHeight: 626 }],
  ["over its field in the lower half", phone, at(600, 16, 300, 56), { bottom: 200, left: 16, maxHeight: 560 }],
])("a select menu stands %s", (_case, window, field, place) => {
  expect(placeSelectMenu(window, field, items(3))).toMatchObject(place);
});

// A width of 280 spares 120, less than the left of 180, so the menu moves to 120 - 8 = 112. A
// width of 392 spares 8, and half of that wins over 0.
test.each([
  ["stays where it fits", { right: 32 }, 320, {}],
  ["comes back from the left", { right: 100 }, 320, { right: "72px" }],
  ["comes back from the right", { left: 180 }, 280, { left: "112px" }],
  ["stands in the middle when it leaves no margins", { left: 180 }, 392, { left: "4px" }],
])("a wide menu %s", (_case, side, width, style) => {
  expect(backInWindow({ ...side, upward: false, maxHeight: 400, startOffsets: [] }, width, phone.width)).toEqual(style);
});
