/*
 * Checks the chart rules on plain numbers, without drawing: scales, the widths and trends of
 * seasons, vote bars and the score under a finger.
 */
import { expect, test } from "vitest";
import type { TitleSeason } from "../title/records";
import { popularityChart, scoreUnder, seriesChart, voteBars } from "./chartRules";

// With a best place of 3 the bottom is at least 3 + 5 = 8, while 40 is already beyond 10 + 5. A
// place of 0, or no places, gives an empty scale.
test.each([
  [[3, 4, 5], { top: 3, bottom: 8 }],
  [[40, 10], { top: 10, bottom: 40 }],
  [[0, 7], { top: null, bottom: null }],
  [[], { top: null, bottom: null }],
])("the places %j are drawn on the scale %j", (positions, scale) => {
  expect(popularityChart(positions.map((position) => ({ position, date: { text: "" } }))).scale).toEqual(scale);
});

const season = (season: number, rating: number, scores: number[]) =>
  ({ season, rating, episodes: scores.map((rating, i) => ({ season, episodeText: `0${i + 1}`, rating })) }) as TitleSeason;
/**
 * Season 0 and the empty season 4 are left out, so 4 + 3 + 1 = 8 episodes share the width and the
 * seasons end at 50, 87.5 and 100.
 */
const series = [season(0, 9, [9]), season(1, 8, [6, 0, 7, 9]), season(2, 7, [0, 0, 0]), season(3, 0, [5]), season(4, 6, [])];

// Season 1 has the rated scores 6, 7 and 9. The first half takes the odd one, so the trend runs
// from 6.5 to 9, and the mean of all three is 7.3.
test("each season takes the width of its episodes; those without a score leave gaps and count in no mean", () => {
  const { datasets, separators } = seriesChart(series, "seasons");
  expect(separators).toEqual([{ percent: 50 }, { percent: 87.5 }]);
  expect(datasets).toMatchObject([
    { vectors: [{ start: 0, end: 50, startValue: 8, endValue: 8 }] },
    {
      vectors: [
        { start: 0, end: 50, startValue: 6.5, endValue: 9, html: "<b>Prom</b> T1<br><b>Val:</b> 7.3" },
        { start: 87.5, end: 100, startValue: 5, endValue: 5 },
      ],
    },
    { points: false, vectors: [6, null, 7, 9, null, null, null, 5].map((value) => ({ value })) },
  ]);
});

test("one season fills the chart, with a dot on each episode", () => {
  const { datasets = [], separators } = seriesChart(series, "seasons", 1);
  expect(separators).toEqual([]);
  expect(datasets.map(({ points, vectors }) => [points, vectors.length])).toEqual([
    [false, 1],
    [false, 1],
    [true, 4],
  ]);
});

// Eight votes are the most, so two votes give 100 * 2 / 8 = 25. With no votes the divisor is 1,
// which gives 0 instead of NaN.
test.each([
  [{ 10: 2, 8: 8 }, [25, 0, 100]],
  [{}, [0, 0, 0]],
])("the votes %j give the top bars %j", (votes, widths) => {
  expect(
    voteBars(votes)
      .slice(0, 3)
      .map(({ percentWidth }) => percentWidth),
  ).toEqual(widths);
});

// Halfway down, 9 * 0.5 = 4.5 rounds to 5, and adding 1 gives 6.
test("a finger reads 10 at the top, 1 at the bottom, and no other beyond them", () => {
  expect([-50, 0, 91, 182, 300].map((y) => scoreUnder(y, 182))).toEqual([10, 10, 6, 1, 1]);
});
