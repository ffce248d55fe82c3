/*
 * Draws small scenes as SVG markup, without the outermost element, for whoever sets up the canvas.
 * Each scene takes its measures from the canvas, its colours from the palette and its variety from
 * the canvas's random source, and paints from back to front by joining strings. The order of the
 * random calls is part of the result: a call added, dropped or moved changes what the same seed
 * draws.
 */
import type { Random } from "../catalogue/random.ts";
import { drawFace } from "./faces.ts";

/** Where a scene is drawn; everything above `top` stays quiet, for the name. */
export interface Canvas {
  width: number;
  height: number;
  top: number;
  random: Random;
  colors: Palette;
}

export interface Palette {
  ground: string;
  far: string;
  near: string;
  dark: string;
  accent: string;
  /** Letters on the ground. */
  ink: string;
}

const palette = (ground: string, far: string, near: string, dark: string, accent: string, ink: string): Palette => ({
  ground,
  far,
  near,
  dark,
  accent,
  ink,
});

export const palettes: Palette[] = [
  palette("#f4e3c8", "#e9a15b", "#c4513a", "#1d3a4a", "#fff7e6", "#1d3a4a"),
  palette("#12263a", "#1f5a6b", "#3fa7a0", "#0a1724", "#f6c667", "#f8efe0"),
  palette("#f7d6c4", "#e2725b", "#7a2e3a", "#2b1b2e", "#fff4e2", "#7a2e3a"),
  palette("#e7efe0", "#8fb996", "#3f7d58", "#163b30", "#f2c14e", "#163b30"),
  palette("#2a1b4a", "#6b3fa0", "#e0577a", "#170e2c", "#ffd166", "#fff1dd"),
  palette("#fbd86f", "#f39c3d", "#d1495b", "#30263a", "#fffaf0", "#30263a"),
  palette("#dfe9f3", "#7ba3cc", "#2f5d8c", "#14243a", "#e94f37", "#14243a"),
  palette("#1b1b1f", "#3a3a44", "#8c8577", "#0c0c0f", "#e94f37", "#f5efe6"),
  palette("#c8242c", "#8f1620", "#f4a261", "#1a1012", "#f8ead0", "#f8ead0"),
  palette("#0f5257", "#2a8c82", "#f2a65a", "#08292c", "#fff0d0", "#fff0d0"),
];

/**
 * Rounds to whole units, which keeps the markup short.
 */
const rect = (x: number, y: number, width: number, height: number, fill: string): string =>
  `<path fill="${fill}" d="M${Math.round(x)} ${Math.round(y)}h${Math.round(width)}v${Math.round(height)}h-${Math.round(width)}z"/>`;
const circle = (x: number, y: number, radius: number, fill: string): string =>
  `<circle cx="${Math.round(x)}" cy="${Math.round(y)}" r="${Math.round(radius)}" fill="${fill}"/>`;

/**
 * The origin is the ground between the feet, so y is where somebody stands. The head reaches 49
 * units above it, about 39 at a scale of 0.8.
 */
const person = (x: number, y: number, scale: number, fill: string): string =>
  `<g transform="translate(${Math.round(x)} ${Math.round(y)}) scale(${scale})" fill="${fill}"><circle cy="-44" r="5"/><path d="M-6-37Q0-40 6-37L8-14H5L7 0H2L0-12-3 0h-5l3-14h-3z"/></g>`;

/** Waves of land under a sun. */
function hills({ width, height, top, random, colors }: Canvas): string {
  const room = height - top;
  const layers = [colors.far, colors.near, colors.dark].map((fill, i) => {
    // The layers start at 38, 58 and 78 percent of the free height, the darkest in front: with a
    // top of 200 and a height of 600 that is 352, 432 and 512.
    const y = top + room * (0.38 + i * 0.2);
    // The sign decides whether a layer begins with a rise or a dip; the T in its path mirrors the
    // curve, so the other half does the opposite.
    const lift = room * 0.16 * (random.chance(0.5) ? 1 : -1);
    const middle = Math.round(width * (0.3 + random.next() * 0.4));
    return `<path fill="${fill}" d="M0 ${Math.round(y)}Q${Math.round(middle / 2)} ${Math.round(y - lift)} ${middle} ${Math.round(y)}T${width} ${Math.round(y - lift / 2)}V${height}H0z"/>`;
  });
  const sun = circle(width * (0.25 + random.next() * 0.5), top + room * 0.3, room * 0.16, colors.accent);
  const walker = person(width * (0.2 + random.next() * 0.6), height - room * 0.13, 0.8, colors.accent);
  // The sun comes first, so the hills can cover its lower edge. The walker's place is drawn even
  // if he is then left out.
  return sun + layers.join("") + (random.chance(0.5) ? walker : "");
}

/** A house front at night; somebody is still awake. */
function windows({ width, height, top, random, colors }: Canvas): string {
  // A pane of 22 and a gap of 12; the rows below are 44 apart, a pane of 30 and a gap of 14.
  const step = 34;
  const columns = Math.floor((width - 24) / step);
  const rows = Math.floor((height - top) / 44);
  // The last column has no gap after it, hence the 12. A width of 300 holds 8 columns that take up
  // 260, which leaves 20 on each side.
  const margin = (width - columns * step + 12) / 2;
  const panes = Array.from({ length: columns * rows }, (_, i) => {
    const x = margin + (i % columns) * step;
    const y = top + 18 + Math.floor(i / columns) * 44;
    return rect(x, y, 22, 30, random.chance(0.22) ? colors.accent : colors.dark);
  });
  // Chooses a pane of the grid, never in the first column, and paints a lit one with head and
  // shoulders over it. Needs at least two columns and one row.
  const x = margin + random.int(1, columns - 1) * step;
  const y = top + 18 + random.int(0, rows - 1) * 44;
  const awake = `${rect(x, y, 22, 30, colors.accent)}<path fill="${colors.near}" d="M${Math.round(x) + 5} ${Math.round(y) + 30}q0-13 6-13t6 13z"/>${circle(x + 11, y + 13, 4, colors.near)}`;
  return rect(0, top, width, height - top, colors.far) + panes.join("") + awake;
}

/** Steps that somebody climbs. */
function stairs({ width, height, top, random, colors }: Canvas): string {
  const count = 6;
  // Of the 70 units kept back, 24 lie under the lowest step and 46 between the highest and the
  // top.
  const rise = (height - top - 70) / count;
  const run = width / count;
  const steps = `h${Math.round(run)}v-${Math.round(rise)}`.repeat(count);
  // Neither the lowest step nor the highest. With a rise of 60 and a height of 600, somebody on
  // step 2 stands at 600 - 24 - 120 = 456, in the middle of the tread.
  const at = random.int(1, count - 2);
  const drawing = `<path fill="${colors.near}" d="M0 ${height - 24}${steps}V${height}H0z"/>${person((at + 0.5) * run, height - 24 - at * rise, 1, colors.dark)}`;
  return circle(width * 0.28, top + (height - top) * 0.32, 34, colors.accent) + drawing;
}

/** Rays from a point on the horizon. */
function rays({ width, height, top, random, colors }: Canvas): string {
  const x = Math.round(width * (0.3 + random.next() * 0.4));
  const y = Math.round(top + (height - top) * 0.7);
  // Longer than any line within the canvas, so the outer ends of the beams are never seen.
  const far = width + height;
  const beams = Array.from({ length: 9 }, (_, i) => {
    // Each beam is 10 degrees wide with a gap of 10 after it, from the left over the top to 170
    // degrees on the right.
    const [one, other] = [i * 20, i * 20 + 10].map((degrees) => {
      const angle = (degrees * Math.PI) / 180;
      return `${Math.round(x - Math.cos(angle) * far)} ${Math.round(y - Math.sin(angle) * far)}`;
    });
    return `M${x} ${y}L${one} ${other}z`;
  });
  // The inner svg cuts off the beams at the top, which would otherwise run through the space for
  // the name. Its viewBox starts at the same height, so the coordinates stay those of the canvas.
  const light = `<svg y="${top}" width="${width}" height="${height - top}" viewBox="0 ${top} ${width} ${height - top}"><path fill="${colors.far}" d="${beams.join("")}"/></svg>`;
  return (
    light + circle(x, y, 30, colors.accent) + rect(0, y, width, height - y, colors.dark) + person(x, y + 12, 1.1, colors.near)
  );
}

/** Quarter circles in a grid, one of them out of line. */
function tiles({ width, height, top, random, colors }: Canvas): string {
  // The paths below have 50 written into them and must change together with this.
  const size = 50;
  const shades = [colors.far, colors.near, colors.dark, colors.accent];
  const shapes: string[] = [];
  // Tiles in the last row and column run over the edge when the measures are no multiples of 50.
  for (let y = top; y < height; y += size) {
    for (let x = 0; x < width; x += size) {
      // One quarter disc for each corner of the tile that can be its centre.
      const corner = random.pick([
        `M${x} ${y}h50a50 50 0 0 1-50 50z`,
        `M${x + 50} ${y}v50a50 50 0 0 1-50-50z`,
        `M${x + 50} ${y + 50}h-50a50 50 0 0 1 50-50z`,
        `M${x} ${y + 50}v-50a50 50 0 0 1 50 50z`,
      ]);
      const [back, front] = random.some(shades, 2);
      shapes.push(`${rect(x, y, size, size, back!)}<path fill="${front}" d="${corner}"/>`);
    }
  }
  return shapes.join("");
}

/** One face, larger than life, before a disc. */
function portrait({ width, height, top, random, colors }: Canvas): string {
  // Faces are placed as a field 100 wide whose height 150 falls on the lower edge; dividing by 130
  // puts its height 20 at the top of the scene.
  const scale = (height - top) / 130;
  const x = width / 2 - 50 * scale;
  const face = drawFace(random, random.chance(0.5));
  const disc = circle(width / 2, height - 62 * scale, 56 * scale, colors.far);
  return `${disc}<g transform="translate(${x.toFixed(1)} ${(height - 150 * scale).toFixed(1)}) scale(${scale.toFixed(2)})">${face}</g>`;
}

/** Two faces side by side, each on its own colour. */
function couple({ width, height, top, random, colors }: Canvas): string {
  // The tighter of the two measures wins, so a narrow canvas gets smaller faces instead of ones
  // that crowd each other.
  const scale = Math.min((height - top) / 128, width / 165);
  const half = (isWoman: boolean, left: number, fill: string): string =>
    `${rect(left, top, width / 2, height - top, fill)}<g transform="translate(${(left + width / 4 - 50 * scale).toFixed(1)} ${(height - 150 * scale).toFixed(1)}) scale(${scale.toFixed(2)})">${drawFace(random, isWoman)}</g>`;
  const isWoman = random.chance(0.5);
  // The right half is painted second and covers what reaches over from the left one. One face is
  // always drawn as a woman and the other not.
  return half(isWoman, 0, colors.far) + half(!isWoman, width / 2, colors.accent);
}

/** Things that stories are about, on a field of 100 x 100. */
const things: Record<string, string> = {
  key: '<path fill-rule="evenodd" d="M50 6a20 20 0 0 1 7 39v33h14v10H57v8H43V45A20 20 0 0 1 50 6zm0 11a9 9 0 1 0 0 18 9 9 0 0 0 0-18z"/>',
  case: '<path fill-rule="evenodd" d="M36 26v-6q0-8 8-8h12q8 0 8 8v6h18q8 0 8 8v46q0 8-8 8H18q-8 0-8-8V34q0-8 8-8zm8 0h12v-6H44z"/>',
  clock: '<path fill-rule="evenodd" d="M50 8a42 42 0 1 1 0 84 42 42 0 0 1 0-84zm-4 16v30l22 13 4-7-18-11V24z"/>',
  letter: '<path d="M8 24h84L50 56zM8 32l42 32 42-32v46H8z"/>',
  lamp: '<path d="M34 10h32l18 44H16zM46 58h8v24h16v8H30v-8h16z"/>',
  cup: '<path fill-rule="evenodd" d="M14 34h58v8h6a14 14 0 0 1 0 28h-8q-4 14-16 16H32q-18-2-18-24zm58 16v12h6a6 6 0 0 0 0-12zM30 10q8 8 0 16h-6q8-8 0-16zm20 0q8 8 0 16h-6q8-8 0-16z"/>',
  ladder: '<path d="M26 4h8v14h32V4h8v92h-8V82H34v14h-8zm8 22v12h32V26zm0 20v12h32V46zm0 20v8h32v-8z" fill-rule="evenodd"/>',
  balloon: '<path d="M50 4q30 0 30 30 0 22-24 34H44Q20 56 20 34 20 4 50 4zM42 74h16v16H42z"/>',
};

/** A single thing in the light. */
function thing({ width, height, top, random, colors }: Canvas): string {
  // The disc behind has a radius of 0.76 of this, about 0.47 of the shorter side, so it stays
  // inside: 300 by 400 gives a size of 186 and a radius of 141.
  const size = Math.min(width, height - top) * 0.62;
  const x = width / 2 - size / 2;
  const y = top + (height - top - size) / 2;
  const shape = random.pick(Object.values(things));
  const place = (dx: number, dy: number, fill: string): string =>
    `<g fill="${fill}" transform="translate(${Math.round(x + dx)} ${Math.round(y + dy)}) scale(${(size / 100).toFixed(2)})">${shape}</g>`;
  const disc = circle(width / 2, top + (height - top) / 2, size * 0.76, colors.far);
  // The same shape twice, first dark and 6 units to the right and down, as its shadow.
  return disc + place(6, 6, colors.dark) + place(0, 0, colors.accent);
}

/**
 * The keys are also the names that DrawnName allows, so a scene added here extends the type by
 * itself.
 */
export const drawnScenes = { hills, windows, stairs, rays, tiles, portrait, couple, thing };

export type DrawnName = keyof typeof drawnScenes;
