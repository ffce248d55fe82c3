/*
 * Draws a title's poster and cover in the look that `lookOf` works out, so that both share a scene
 * and its colours. Scenes come in two kinds: finished drawings, loaded with `art` and recoloured
 * by turning, and drawn ones, made by a function from a palette and a `Random` seeded with the
 * title's id. Posters get the name from `letter` on top, and `picture` wraps the whole in the
 * asked width.
 */
import { Random } from "../catalogue/random.ts";
import type { Title } from "../catalogue/title.ts";
import { art } from "./art.ts";
import { turnColor, turnColors } from "./colors.ts";
import { type DrawnName, drawnScenes, palettes } from "./drawn.ts";
import { letter } from "./lettering.ts";
import { isDrawn, type Look, lookOf } from "./looks.ts";
import { type Scene, type SceneName, scenes } from "./scenes.ts";

/**
 * Drawing units, not pixels: the asked width changes the size of the svg but not the layout.
 */
const WIDTH = 200;
const HEIGHT = 300;
/** Height of the part that belongs to the name where the drawing itself leaves no room. */
const PANEL = 134;
/** Where the name stands on that part: below the year and the score, which even a small card lays over its upper corners. */
const PANEL_BOX = { x: 14, y: 78, width: WIDTH - 28, height: PANEL - 86 };
const COVER = { width: 420, height: 250 };

/** Colour that stands in for the poster until it is there, without "#". */
export function posterColor(title: Title): string {
  const { scene, turn, palette } = lookOf(title);
  const color = isDrawn(scene) ? palettes[palette]!.ground : turnColor(scenes[scene].ground, turn);
  return color.slice(1);
}

/** `turn` changes the colours of a whole poster, as the seasons of a series do. */
export function drawPoster(title: Title, width: number, turn = 0): string {
  const look = lookOf(title);
  const { scene } = look;
  const drawing = isDrawn(scene)
    ? drawnPoster(title, look, scene)
    : look.panel
      ? withPanel(title.name, look, scene)
      : withName(title.name, look, scene);
  // Drawn scenes have their colours from a palette, so just the season's turn applies to them. A
  // finished one adds both: 24 for season 2 and 30 of its own make 54. Panel and lettering turn
  // along.
  return picture(turnColors(drawing, turn + (isDrawn(scene) ? 0 : look.turn)), width, WIDTH, HEIGHT);
}

/** The wide picture behind a title's name; it carries no lettering. */
export function drawCover(title: Title, width: number): string {
  const { scene, turn, mirrored, palette } = lookOf(title);
  const { width: fullWidth, height } = COVER;
  if (!isDrawn(scene)) {
    return picture(turnColors(place(art(`covers/${scene}`), fullWidth, mirrored, 0), turn), width, fullWidth, height);
  }
  const colors = palettes[palette]!;
  const ground = `<path fill="${colors.ground}" d="M0 0h${fullWidth}v${height}H0z"/>`;
  // With no name to leave room for, the scene may start at the top; on a poster it gets `PANEL`
  // instead.
  const drawing = drawnScenes[scene]({ width: fullWidth, height, top: 0, random: new Random(title.id), colors });
  return picture(ground + drawing, width, fullWidth, height);
}

const picture = (drawing: string, width: number, fullWidth: number, fullHeight: number): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${Math.round((width * fullHeight) / fullWidth)}" viewBox="0 0 ${fullWidth} ${fullHeight}">${drawing}</svg>`;

function drawnPoster({ id, name }: Title, { letters, palette }: Look, scene: DrawnName): string {
  const colors = palettes[palette]!;
  // Ids divisible by 3 stand to the left: 9 does, 10 is centred.
  const align = id % 3 ? "center" : "left";
  const lettering = letter(name, { box: PANEL_BOX, style: letters, color: colors.ink, align, maxHeight: 34 });
  const drawing = drawnScenes[scene]({ width: WIDTH, height: HEIGHT, top: PANEL, random: new Random(id), colors });
  return `<path fill="${colors.ground}" d="M0 0h${WIDTH}v${HEIGHT}H0z"/>${drawing}${lettering}`;
}

function withName(name: string, { letters, mirrored }: Look, file: SceneName): string {
  const { box, align, ink, field, shift = 0, ground }: Scene = scenes[file];
  // The name's place moves to the other side with the drawing, but its letters aren't mirrored: x
  // 20 and width 100 become x 80.
  const x = mirrored ? WIDTH - box.x - box.width : box.x;
  // Fills the strip left free by moving the drawing down, one unit more than needed so that no
  // seam shows.
  const above = shift ? `<path fill="${ground}" d="M0 0h${WIDTH}v${shift + 1}H0z"/>` : "";
  const behind = field ? `<path fill="${field.color}" d="M0 ${field.y}h${WIDTH}v${field.height}H0z"/>` : "";
  const lettering = letter(name, { box: { ...box, x }, style: letters, color: ink, align, maxHeight: 40 });
  return above + place(art(`posters/${file}`), WIDTH, mirrored, shift) + behind + lettering;
}

function withPanel(name: string, { letters, mirrored }: Look, file: SceneName): string {
  const { panel, shift = 0 }: Scene = scenes[file];
  const [ground, ink] = panel;
  const lettering = letter(name, { box: PANEL_BOX, style: letters, color: ink, align: "left", maxHeight: 34 });
  // The drawing moves down by at least 76, and the panel, painted after it, hides its top 134 - 76
  // = 58 units.
  return `${place(art(`posters/${file}`), WIDTH, mirrored, Math.max(shift, 76))}<path fill="${ground}" d="M0 0h${WIDTH}v${PANEL}H0z"/>${lettering}`;
}

function place(drawing: string, width: number, mirrored: boolean, shift: number): string {
  if (!mirrored && !shift) return drawing;
  // The flip is applied first and sends the drawing to negative x; moving it by the width brings
  // it back, so x 30 of 200 lands on 170.
  return `<g transform="translate(${mirrored ? width : 0} ${shift})${mirrored ? " scale(-1 1)" : ""}">${drawing}</g>`;
}
