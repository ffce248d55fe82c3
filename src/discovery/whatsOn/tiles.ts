import { mirvela } from "../../app/mirvela";
import "./tiles.css";

/** How many tiles that take about `base` pixels with their gap stand side by side. */
const tileColumns = (width: number, base: number, least: number): number => Math.max(least, Math.round((width - 16) / base));

/** Gives a grid of class `tiles` its columns, and keeps them fit for the window for as long as its page lives. */
export function fitTiles(grid: HTMLElement, base: number, least: number): void {
  const measure = () => {
    const { left, right } = mirvela.safeArea;
    grid.style.setProperty("--columns", String(tileColumns(innerWidth - left - right, base, least)));
  };
  measure();
  addEventListener("resize", measure);
  mirvela.cleanUpWithPage(Number(grid.closest<HTMLElement>(".page")?.dataset.pageIndex), () =>
    removeEventListener("resize", measure),
  );
}
