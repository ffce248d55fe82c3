import { html, type Markup } from "../../app/templates/markup";
import { graph } from "../graph";
import { bindTouchMenu } from "./chartTouchMenu";
import { outlineOf } from "./columnGeometry";
import { type DayInput, layOutDays } from "./dayGeometry";
import { drawing, pickable, rect } from "./svg";

const members = {
  /** The markup of a calendar of days. Whoever puts it into the page calls `dayEvents`. */
  day(input: DayInput, { width }: { width: number }): { svg: Markup } {
    const grid = layOutDays(input, width);
    const labels = grid.months.map(({ month, x, y }) => html`<text x="${x}" y="${y}">${month}</text>`);
    const days = grid.cells.map((day) =>
      pickable(day, [
        rect(day.hitArea, html`class="transparent"`),
        rect(day.square, day.color ? html`class="graphShape" style="fill: ${day.color}"` : html`class="graphShape"`),
        rect(outlineOf(day.square), html`class="_outline"`),
      ]),
    );
    return { svg: drawing("graphDay", grid, [...labels, ...days], `border-radius: ${grid.radius}px`) };
  },

  dayEvents(inside: ParentNode = document): void {
    bindTouchMenu(inside.querySelectorAll(".graphDay"));
  },
};

export type DayGrid = typeof members;
Object.assign(graph, members);
