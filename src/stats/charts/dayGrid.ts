/*
 * Attaches a calendar of days to the shared graph object as SVG markup. layOutDays places the
 * squares and the month labels; the fills are drawn first and the outlines over them. Touch events
 * are bound separately, once the markup stands in the page.
 */
import { html, type Markup, raw } from "../../app/templates/markup";
import { graph } from "../graph";
import { bindTouchMenu } from "./chartTouchMenu";
import { outlineOf, type Rectangle } from "./columnGeometry";
import { type DayInput, layOutDays } from "./dayGeometry";
import { drawing, fill, rect } from "./svg";

const members = {
  /** The markup of a calendar of days. Whoever puts it into the page calls `dayEvents`. */
  day(input: DayInput, { width }: { width: number }): { svg: Markup } {
    const grid = layOutDays(input, width);
    const labels = grid.months.map(({ month, x, y }) => html`<text x="${x}" y="${y}">${month}</text>`);
    const squares = grid.cells.map(({ square, color, text = "", disabled }) =>
      rect(square, html`${raw(fill(color))} data-text="${text}" class="${disabled ? "disabled" : ""}"`),
    );
    // Two paths, since enabled and disabled days need different classes; a day without the flag
    // counts as enabled.
    const outlines = [false, true].map((areDisabled) => {
      const days = grid.cells.filter(({ disabled = false }) => disabled === areDisabled);
      const path = days.map(({ square }) => roundedPath(outlineOf(square))).join("");
      return html`<path class="_outline ${areDisabled ? "disabled" : ""}" d="${path}"/>`;
    });
    const style = `border-radius: ${grid.radius}px; --gap: ${grid.gap}px`;
    return { svg: drawing("graphDay", grid, [...labels, ...squares, ...outlines], style) };
  },

  dayEvents(inside: ParentNode = document): void {
    bindTouchMenu(inside.querySelectorAll(".graphDay"));
  },
};

export type DayGrid = typeof members;
Object.assign(graph, members);

/** As parts of one path, a year's outlines are two elements and not hundreds. */
function roundedPath({ x, y, width, rx }: Rectangle): string {
  // The height isn't read, as a day is square. A 12 px day at 12, 12 with radius 4 has an outline
  // 11 wide with radius 3.5, so a straight side is 4 and the path starts at 16, 12.5.
  const side = width - 2 * rx;
  const corner = (dx: number, dy: number) => `a${rx} ${rx} 0 0 1 ${dx * rx} ${dy * rx}`;
  return `M${x + rx} ${y}h${side}${corner(1, 1)}v${side}${corner(-1, 1)}h${-side}${corner(-1, -1)}v${-side}${corner(1, -1)}`;
}
