/** The window as menus see it, in pixels. */
export interface MenuWindow {
  width: number;
  height: number;
  statusBar: number;
  bottomInset: number;
  /** Taken at the bottom by the keyboard, or by the banner and the system's bar. */
  reserve: number;
}

export interface Box {
  top: number;
  left: number;
  width: number;
  height: number;
}

export interface PlacedRow {
  separator?: boolean;
  active?: boolean;
}

/** Where a menu stands: distances from those edges of the window that it holds on to. */
export interface MenuPlace {
  upward: boolean;
  top?: number;
  bottom?: number;
  left?: number;
  right?: number;
  maxHeight: number;
  /** How far from its place each row starts to slide in. */
  startOffsets: number[];
}

const margin = 8;

export const rowsHeight = (rows: PlacedRow[]): number => rows.reduce((sum, row) => sum + (row.separator ? 17 : 48), 0);

/**
 * A dropdown menu lies over its anchor, or beside it with `outside`. It grows away from the nearer end of the usable height;
 * an anchor that was given as a bare place always has its menu below.
 */
export function placeDropdownMenu(
  window: MenuWindow,
  anchor: Box,
  rows: PlacedRow[],
  { outside = false, below = false } = {},
): MenuPlace {
  const usable = window.height - window.reserve;
  const upward = !below && opensUpward(usable, anchor);
  const room = window.height - anchor.top - anchor.height + margin;
  const lift = liftAbove(room, window);
  const skipped = outside ? anchor.height : 0;
  const maxHeight = upward
    ? anchor.top + anchor.height - skipped - 2 * margin - window.statusBar - lift
    : usable - (anchor.top + anchor.height - 4) - margin;
  return {
    upward,
    ...(upward ? { bottom: room + lift + skipped } : { top: anchor.top + anchor.height + (outside ? margin : -4) }),
    ...alignWith(anchor, window.width),
    maxHeight,
    startOffsets: startOffsets(rows, upward, maxHeight),
  };
}

/** The menu of a select box stands under or over its field, from the same left edge. */
export function placeSelectMenu(window: MenuWindow, field: Box, rows: PlacedRow[]): MenuPlace {
  const usable = window.height - window.reserve;
  const upward = opensUpward(usable, field);
  const room = window.height - field.top;
  const lift = liftAbove(room, window);
  const top = field.top + field.height + 2;
  const maxHeight = upward ? field.top - 2 * margin - window.statusBar - lift : usable - top - 2 * margin;
  return {
    upward,
    ...(upward ? { bottom: room + lift } : { top }),
    left: field.left,
    maxHeight,
    startOffsets: startOffsets(rows, upward, maxHeight),
  };
}

/** The style that brings back a menu which, aligned with its anchor, reaches over the other side of the window. */
export function backInWindow({ left, right }: MenuPlace, width: number, windowWidth: number): { left?: string; right?: string } {
  const spare = windowWidth - width;
  if ((right ?? left ?? 0) <= spare) return {};
  return { [right === undefined ? "left" : "right"]: `${Math.max(spare - margin, spare / 2)}px` };
}

const opensUpward = (usable: number, anchor: Box) => usable / 2 < anchor.top + anchor.height / 2;

/** What is missing to keep a menu that opens upward clear of the bottom inset. */
const liftAbove = (room: number, window: MenuWindow) => Math.max(margin - (room - window.bottomInset), 0);

function alignWith(anchor: Box, windowWidth: number): { left: number } | { right: number } {
  const atTheRight = anchor.width > 0 && windowWidth / 2 < anchor.left + anchor.width / 2;
  if (atTheRight) return { right: Math.max(windowWidth - anchor.left - anchor.width, margin) };
  return { left: Math.max(anchor.left, margin) };
}

/** Rows fan out from the anchor, or from the active row when there is one: those nearest to it move least. */
function startOffsets(rows: PlacedRow[], upward: boolean, maxHeight: number): number[] {
  let distance = 4;
  let active: number | undefined;
  const distances = rows.map((row, i) => {
    if (i === 0) return distance;
    if (row.active) active ??= distance;
    distance += row.separator ? 10 : 22;
    return row.separator ? distance + 6 : distance;
  });
  const height = rowsHeight(rows);
  const shown = height && (Math.min(maxHeight, height) * distance) / height;
  const shift = upward
    ? Math.min(active === undefined ? shown + 4 : active + shown / 2 + 16, distance + 4)
    : Math.max(active === undefined ? 0 : active - shown / 2 + 28, 0);
  return distances.map((own) => shift - own);
}
