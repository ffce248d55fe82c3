/*
 * Draws line charts from templates and shows a hint for the nearest point during a long touch.
 * generate stores its input under the page's index; pressed reads it back from there to compute
 * the points, so the drawing itself holds no values. graphEvents finds the charts by selector and
 * therefore has to run after the markup is in the page.
 */
import { mirvela } from "../../app/mirvela";
import { indexOrCurrent } from "../../app/pages/pageIndex";
import { html, type Markup, raw } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { OptionalIndex, PageIndex } from "../../app/types";
import { actions } from "../../ui/actions";
import type { Pointer } from "../../ui/touch/gesture";
import { graph } from "../graph";
import "./lineChart.css";
import { allPoints, type ChartPoint, type LineChartInput, nearestPoint, renderPath, scaleLabels } from "./lineGeometry";

export type { CurveVector, Dataset, LineChartInput, StraightVector } from "./lineGeometry";
/**
 * Passed on from here so that importing it also runs the assignment below, which adds these
 * methods.
 */
export { graph };

registerComponents(import.meta.glob(["./graph.hbs", "./graph_point.hbs"], { eager: true }));

const hintBox = { width: 94, height: 68 };

const members = {
  /** What each page drew last, for its long touch. */
  pageCurrentGraph: {} as Record<PageIndex, LineChartInput>,

  /** The markup of a line chart. Whoever puts it into the page calls `graphEvents`. */
  generate(input: LineChartInput, pageIndex: OptionalIndex = false): Markup {
    const index = indexOrCurrent(pageIndex);
    // Registered only while the page has no entry, so that drawing again doesn't add a second
    // clean-up.
    if (!graph.pageCurrentGraph[index]) mirvela.cleanUpWithPage(index, () => delete graph.pageCurrentGraph[index]);
    graph.pageCurrentGraph[index] = input;
    const { scale = {}, datasets = [], separators } = input;
    // A series yields several paths when gaps split it, and each path takes along the series'
    // colour.
    const paths = datasets.flatMap((dataset) => renderPath(scale, dataset).map((path) => ({ path, color: dataset.color })));
    const points = allPoints(input).filter(({ group }) => datasets[group]!.points);
    return mirvela.component("graph", { labels: scaleLabels(scale), separators, paths, points }, false);
  },

  graphEvents(pageIndex: OptionalIndex = false): void {
    mirvela.event(`${mirvela.pageSelect(indexOrCurrent(pageIndex))} .graph`, "touchstart mousedown", pressed, { passive: true });
  },
};

export type LineChart = typeof members;
Object.assign(graph, members);

/** While the finger is held, the point nearest to it is marked and shows its hint. */
function pressed(press: Pointer): void {
  const content = (press.currentTarget as Element).querySelector<HTMLElement>(".graphContent")!;
  let points: ChartPoint[] = [];
  let shown: ChartPoint | undefined;
  actions.longTouchStart(content, press, {
    delay: 500,
    start() {
      // Read once when the long touch starts, so it is what the page drew last. A page without an
      // entry gives no points, and move then does nothing.
      points = allPoints(graph.pageCurrentGraph[mirvela.currentPageData.index] ?? {});
    },
    move(event) {
      // Measured anew, since the phone may have been turned under the finger.
      const { left, top, width, height } = content.getBoundingClientRect();
      // Pointer and box both count from the window's corner. With the content at 20 and 400 wide,
      // a finger at 220 is at 50 percent.
      const point = nearestPoint(
        points,
        (100 * (mirvela.clientX(event) - left)) / width,
        (100 * (mirvela.clientY(event) - top)) / height,
      );
      // Comparing objects works because the list is built once for a touch; without this the hint
      // would be rebuilt on every move.
      if (!point || point === shown) return;
      // The hint is centred over the point and ends 20 px above it: a point at 50 percent of that
      // same content puts its left edge at 220 - 47 = 173.
      actions.floatingMenu(html`<div class="graphHint"><div>${raw(point.html)}</div></div>`, {
        ...hintBox,
        left: Math.round(left + (point.left * width) / 100 - hintBox.width / 2),
        top: Math.round(top + (point.top * height) / 100 - hintBox.height - 20),
        remplaceCurrent: Boolean(shown),
      });
      closestPoint(content, point);
      // The first hint comes without vibration, so shown may be set only after this.
      if (shown) mirvela.vibration("selection");
      shown = point;
    },
    end() {
      actions.hideFloatingMenu();
      // Without a point this only clears the marking.
      closestPoint(content);
    },
  });
}

/** Enlarges the point's marker. A series without markers is lent one for as long as its point is the nearest. */
function closestPoint(content: HTMLElement, point?: ChartPoint): void {
  const markers = content.querySelector(".graphPoints")!;
  markers.querySelector(".active")?.classList.remove("active");
  const lent = markers.querySelector(".show");
  if (lent) {
    // The class changes at once, so a call within the next 200 ms doesn't take the leaving marker
    // for the current one.
    lent.classList.replace("show", "hide");
    setTimeout(() => lent.remove(), 200);
  }
  if (!point) return;
  const own = markers.querySelector(`.graphPoint--${point.group}--${point.index}.shown`);
  if (own) own.classList.add("active");
  else markers.insertAdjacentHTML("beforeend", mirvela.component("graph_point", { ...point, isLent: true }, false));
}
