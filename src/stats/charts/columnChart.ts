/*
 * Attaches column charts to the shared graph object as SVG markup. layOutColumns computes the
 * boxes, drawBar turns a bar into shapes, and one group per column carries the text that a long
 * touch shows. Touch events are bound separately, once the markup stands in the page.
 */
import { html, type Markup, raw } from "../../app/templates/markup";
import { graph } from "../graph";
import { bindTouchMenu } from "./chartTouchMenu";
import { type Column, type ColumnOptions, type DrawnBar, layOutColumns } from "./columnGeometry";
import { drawing, fill, rect } from "./svg";

/** Masks are found by their ids, in the whole document. */
let maskIndex = 0;

const members = {
  /** The markup of a column chart. Whoever puts it into the page calls `columnEvents`. */
  column(columns: Column[], options: ColumnOptions): { svg: Markup } {
    const groups = layOutColumns(columns, options).map(({ text = "", disabled, hitArea, bars }) => {
      // The hit area comes first and so lies behind the bars, while a touch beside them still
      // finds the group.
      const shapes = [rect(hitArea, html`class="transparent"`), ...bars.map((bar) => drawBar(bar, options))].join("") as Markup;
      return html`<g class="${disabled ? "disabled" : ""}" data-text="${text}">${raw(shapes)}</g>`;
    });
    return { svg: drawing(options.row ? "graphColumn graphColumn--row" : "graphColumn", options, groups) };
  },

  row(columns: Column[], options: ColumnOptions): { svg: Markup } {
    return graph.column(columns, { ...options, row: true });
  },

  columnEvents(inside: ParentNode = document): void {
    bindTouchMenu(inside.querySelectorAll(".graphColumn"));
  },
};

export type ColumnChart = typeof members;
Object.assign(graph, members);

function drawBar(bar: DrawnBar, { width, height }: ColumnOptions): Markup {
  const { cut, outline } = bar;
  const id = `mask--${maskIndex++}`;
  // White keeps and black removes: the whole drawing stays except the room around the bar in
  // front.
  const mask = cut
    ? html`<mask id="${id}"><rect width="${width}" height="${height}" fill="white"/>${raw(rect(cut, html`fill="black"`))}</mask>`
    : "";
  const masked = raw(cut ? html`mask="url(#${id})"` : html``);
  const shape = rect(bar, html`class="${bar.disabled ? "disabled" : "graphShape"}" ${raw(fill(bar.color))} ${masked}`);
  // The outline takes the same mask, or it would run on across the gap.
  return (mask + shape + (outline ? rect(outline, html`class="_outline" ${masked}`) : "")) as Markup;
}
