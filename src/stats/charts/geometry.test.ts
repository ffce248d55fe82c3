/*
 * Checks the column, day and map layouts as plain numbers, without drawing anything. Boxes are
 * written as short texts, so that a failure shows size, place and radius at once. The expected
 * pixels depend on how the layout functions round, so a changed gap or radius there shows up here.
 */
import { describe, expect, test } from "vitest";
import { type ColumnOptions, layOutColumns, log, type Rectangle } from "./columnGeometry";
import { layOutDays } from "./dayGeometry";
import { mapPan, mapPinch, mapZoomIn, mapZoomOut, restingView } from "./mapGeometry";

/**
 * An undefined shape stays undefined, which lets the tests expect a missing cut.
 */
const box = (shape?: Rectangle) => shape && `${shape.width}×${shape.height} at ${shape.x},${shape.y} r${shape.rx}`;

describe("columns", () => {
  const layOut = (columns: number[][], options: Partial<ColumnOptions> = {}) =>
    layOutColumns(
      columns.map((bars) => ({ items: bars.map((percent) => ({ percent })) })),
      { width: 100, height: 200, ...options },
    );

  // In the first case a step of 25 less a gap of 5 leaves 20 px; the first column starts at 3 and
  // the last at 78. In the third, 0.32 gives only 64 px, but the cut starts 70 above the base, so
  // the bar is raised to 71.
  test.each<[string, number[][], Partial<ColumnOptions>, string[]]>([
    ["in whole pixels, on a base line", [[1], [1], [1], [1]], {}, ["20×250 at 78,0 r6", "18×50 at 79,199 r0"]],
    ["the shorter in front", [[0.3, 0.6]], {}, ["80×170 at 10,80 r24", "80×110 at 10,140 r24", "78×50 at 11,199 r0"]],
    ["raised above the gap", [[0.32, 0.3]], { allRound: true }, ["80×71 at 10,129 r24", "80×60 at 10,140 r24"]],
    ["a line for nothing", [[0, 0]], {}, ["80×50 at 10,199 r0"]],
    ["across, from the left", [[0.5]], { width: 200, height: 100, row: true, allRound: true }, ["100×80 at 0,10 r24"]],
    [
      "across, from the right",
      [[0.5]],
      { width: 200, height: 100, row: true, allRound: true, invert: true },
      ["100×80 at 100,10 r24"],
    ],
  ])("%s", (_, columns, options, last) => {
    expect(layOut(columns, options).at(-1)!.bars.map(box)).toEqual(last);
  });

  // The front bar is 60 long and the gap 10, so the cut starts at 200 - 60 - 10 = 130 and is 80 +
  // 10 wide.
  test("a bar keeps a gap around the one in front of it", () => {
    expect(layOut([[0.3, 0.6]])[0]!.bars.map(({ cut }) => box(cut))).toEqual(["90×110 at 5,130 r29", undefined, undefined]);
  });

  // With a gap of 1 px the cut would start at 139, so the bar behind runs from 80 to there: 59 px.
  test("a thin one ends at that gap, and needs no cut", () => {
    const [behind] = layOut([[0.3, 0.6]], { width: 6 })[0]!.bars;
    expect([box(behind), behind!.cut]).toEqual(["4×59 at 1,80 r1", undefined]);
  });

  test("very thin bars overlap, without outline or base line", () => {
    const { bars } = layOut(Array(500).fill([1]), { width: 600 })[1]!;
    expect(bars).toMatchObject([{ x: 1.2, width: 1.7, outline: undefined }]);
  });

  // For 10 this is log1p(1) / log1p(3), or ln 2 / ln 4, which is a half.
  test("the logarithmic scale lifts small values", () => {
    expect([0, 10, 30].map((value) => log(value, 30, 10))).toEqual([0, 0.5, 1]);
  });
});

// In the first case 53 weeks share 809 px, so a step is 15: 12 for the square and 3 for the gap.
// The last case starts in row 7 and needs a 54th week, which brings the step down to 14.
test.each([
  [365, 1, 816, "12×12 at 12,12 r4", 145, 130],
  [365, 1, 972, "14×14 at 11,11 r4", 163, 148],
  [364, 1, 816, "12×12 at 20,20 r4", 161, 142],
  [366, 7, 816, "11×11 at 32,116 r3", 178, 153],
])("%i days from row %i in %i px", (count, firstWeekDay, width, first, height, labelY) => {
  const days = Array.from({ length: count }, (_, i) => ({ month: i < 7 ? "Ene" : "Feb" }));
  const grid = layOutDays({ days, firstWeekDay }, width);
  expect([box(grid.cells[0]!.square), grid.height]).toEqual([first, height]);
  expect(grid.months).toEqual([0, 7].map((i) => ({ month: days[i]!.month, x: grid.cells[i]!.square.x, y: labelY })));
});

describe("the map", () => {
  const rest = restingView(1064, { width: 1000, height: 600 });
  const zoomed = mapZoomIn(rest, 32, 32, 2);

  // At scale 3 a height of 600 becomes 1800, so the view can move up by 1200 at most.
  test.each([
    ["zooms about a point", mapZoomIn(rest, 132, 82), [-10, -5, 1.1]],
    ["zooms out no further than the whole world", mapZoomOut(mapZoomIn(rest, 500, 300, 0.05), 0, 0), [0, 0, 1]],
    ["follows fingers that part", mapPinch(rest, 32, 32, 1.5), [0, 0, 1.5]],
    ["and fingers that close", mapPinch(zoomed, 32, 32, 0.5), [0, 0, 2]],
    ["but not two in one place", mapPinch(zoomed, 32, 32, Number.NaN), [0, 0, 3]],
    ["stays within its left and lower edges", mapPan(zoomed, 50, -5000), [0, -1200, 3]],
    ["stops zooming in", mapZoomIn({ ...rest, scale: 101 }, 32, 32), [0, 0, 101]],
  ])("%s", (_, { x, y, scale }, expected) => {
    expect([x, y, scale]).toEqual(expected.map((value) => expect.closeTo(value)));
  });
});
