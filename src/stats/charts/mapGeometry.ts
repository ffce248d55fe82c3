/** Stays free around the world at rest. */
export const MARGIN = 32;

export interface MapView {
  /** How far the world is moved from its resting place, in px; never positive. */
  x: number;
  y: number;
  scale: number;
  /** At which the world fills the drawing's width. */
  baseScale: number;
  /** In its own units. */
  world: { width: number; height: number };
}

export const restingView = (width: number, world: MapView["world"]): MapView => {
  const baseScale = (width - 2 * MARGIN) / world.width;
  return { x: 0, y: 0, scale: baseScale, baseScale, world };
};

/** Two transforms for two elements: a move then shifts a finished picture, and only a zoom draws the countries again. */
export const transformsOf = ({ x, y, scale }: MapView) => ({
  move: `translate(${x + MARGIN}px, ${y + MARGIN}px)`,
  zoom: `scale(${scale})`,
});

/** No edge of the world comes further in than it is at rest. */
function keepInView(view: MapView): MapView {
  const keep = (offset: number, length: number) => Math.min(0, Math.max(offset, length * (view.baseScale - view.scale)));
  return { ...view, x: keep(view.x, view.world.width), y: keep(view.y, view.world.height) };
}

export const mapPan = (view: MapView, dx: number, dy: number): MapView => keepInView({ ...view, x: view.x + dx, y: view.y + dy });

/** What lies under that point of the drawing stays there. */
function zoomTo(view: MapView, scale: number, x: number, y: number): MapView {
  const follow = (offset: number, point: number) => point - MARGIN - ((point - MARGIN - offset) * scale) / view.scale;
  return keepInView({ ...view, scale, x: follow(view.x, x), y: follow(view.y, y) });
}

export const mapZoomIn = (view: MapView, x: number, y: number, step = 0.1): MapView =>
  view.scale > 100 ? view : zoomTo(view, view.scale * (1 + step), x, y);

export const mapZoomOut = (view: MapView, x: number, y: number, step = 0.1): MapView =>
  zoomTo(view, Math.max(view.scale / (1 + step), view.baseScale), x, y);

/** `ratio` is the distance of two fingers over what it was. */
export function mapPinch(view: MapView, x: number, y: number, ratio: number): MapView {
  if (!Number.isFinite(ratio)) return view;
  return ratio > 1 ? mapZoomIn(view, x, y, ratio - 1) : mapZoomOut(view, x, y, 1 - ratio);
}
