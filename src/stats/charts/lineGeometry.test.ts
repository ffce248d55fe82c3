/*
 * Checks the line chart's labels, paths, points and nearest-point search on small series with a
 * scale from 10 down to 0. Path heights differ from point heights, since a path keeps 5 free at
 * the top and bottom: the value 3 lies at 70 as a point, but at 5 + 0.9 × 70 = 68 in a path.
 */
import { expect, test } from "vitest";
import { html } from "../../app/templates/markup";
import { allPoints, type Dataset, nearestPoint, renderPath, renderPoints, scaleLabels } from "./lineGeometry";

const ratings = { top: 10, bottom: 0 };
const curve = (...values: (number | null)[]): Dataset => ({
  color: "#f77f00",
  vectors: values.map((value) => ({ value, html: html`` })),
});
const segment: Dataset = {
  type: "straight",
  color: "#ffd80a",
  vectors: [{ start: 20, end: 60, startValue: 7, endValue: 9, html: html`` }],
};

// From 1 to 9 a line adds 1.6, so 2.6 and 4.2 read as 3 and 4.
test.each([
  [{}, "5 4 3 2 1 0"],
  [ratings, "10 8 6 4 2 0"],
  [{ top: 1, bottom: 9 }, "1 3 4 6 7 9"],
  [{ top: null, bottom: null }, "??? ??? ??? ??? ??? ???"],
])("the scale %j reads %s", (scale, labels) => {
  expect(scaleLabels(scale).join(" ")).toBe(labels);
});

test.each<[string, Dataset, string[], string[]]>([
  ["a gap", curve(3, null, 5, 6), ["M0 68L16.667 68", "M66.667 50C83.333 50 83.333 41 100 41"], ["0 70", "67 50", "100 40"]],
  ["a lone last value", curve(null, null, 8), ["M75 23L125 23"], ["100 20"]],
  ["one value", curve(8), ["M0 23L100 23"], ["50 20"]],
  ["nothing", curve(null), [], []],
  ["a segment", segment, ["M20 32L60 14"], ["40 20"]],
])("paths and points of %s", (_, dataset, paths, points) => {
  expect(renderPath(ratings, dataset)).toEqual(paths);
  expect(renderPoints(ratings, dataset).map(({ left, top }) => `${Math.round(left)} ${top}`)).toEqual(points);
});

// Both series have points at 0, 50 and 100 across and differ only in the last, at 20 and 90 down.
// So 45, 100 goes to the middle pair although 90 is nearer down.
test.each([
  ["across counts before down", 45, 100, [1, 1]],
  ["then the nearer down", 100, 10, [0, 2]],
  ["the later of two in one place", 50, 50, [1, 1]],
  ["but the earlier on the top line", 0, 0, [0, 0]],
])("the nearest point: %s", (_, left, top, [group, index]) => {
  const points = allPoints({ scale: ratings, datasets: [curve(10, 5, 8), curve(10, 5, 1)] });
  expect(nearestPoint(points, left, top)).toMatchObject({ group, index });
});
