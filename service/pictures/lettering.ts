/*
 * Writes a name as SVG strokes that fill a box. `letter` tries the ways to spread the words over
 * up to four lines, has a `Line` built for each line of text, and keeps the split that scores best
 * for size and evenness. A `Line` works in its own units, with letters 100 high, and adds up path,
 * marks and width as it goes through the characters. `drawLine` then scales and moves it into the
 * box, while the group around all lines carries colour, stroke width and cap.
 */
import { type GridPoint, type LetterStyle, type LetterStyleName, letterOf, letterStyles, type PenStroke } from "./alphabet.ts";

/** Letters are drawn this high, in whole numbers, and scaled to their place. */
const HEIGHT = 100;
/**
 * A share of the letter height: two lines take up 2.3 heights, three take 3.6.
 */
const LINE_GAP = 0.3;
const MAX_LINES = 4;

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface Lettering {
  box: Box;
  style: LetterStyleName;
  color: string;
  align: "left" | "center";
  /** Tallest that a capital may get. */
  maxHeight: number;
}

interface Point {
  x: number;
  y: number;
}

const at = ({ x, y }: Point): string => `${Math.round(x)} ${Math.round(y)}`;

/** A point on the way from one to another, or beyond the first one for a negative distance. */
function toward(from: Point, to: Point, distance: number): Point {
  // Two equal points have no distance; dividing by 1 instead returns `from` rather than NaN.
  const length = Math.hypot(to.x - from.x, to.y - from.y) || 1;
  return { x: from.x + ((to.x - from.x) * distance) / length, y: from.y + ((to.y - from.y) * distance) / length };
}

/** One line of text as a path whose letters are `HEIGHT` high. */
class Line {
  /**
   * Counts unstretched units while letters are added; the constructor's last step turns it into
   * the stretched width that `letter` measures with.
   */
  width = 0;
  path = "";
  /** Stands above the line, so it is not cut off level with the letters. */
  accents = "";
  private readonly stroke: number;
  private lastCenter = 0;

  constructor(
    text: string,
    private readonly style: LetterStyle,
  ) {
    this.stroke = style.stroke * HEIGHT;
    // NFD splits "É" into "E" and its mark, so a mark comes right after the letter it belongs to.
    // `stroke` must be set by now, as `add` reads it.
    for (const character of text.toUpperCase().normalize("NFD")) this.add(character);
    // Takes off the gap that `add` left behind the last letter, so that centring isn't pulled to
    // the left.
    this.width = (this.width - style.gap * HEIGHT) * style.stretch;
  }

  private add(character: string): void {
    const { style, stroke } = this;
    if (character === " ") {
      this.width += (style.width * 0.6 + style.stroke) * HEIGHT;
      return;
    }
    const letter = letterOf(character);
    if (!letter) {
      // Whatever has no letter is tried as a mark over the last one; characters unknown to
      // `accent` too add neither ink nor width.
      this.accents += accent(character, this.lastCenter, stroke, style.stretch);
      return;
    }
    const width = letter.width * style.width * HEIGHT;
    // A path runs through the middle of its stroke, so it starts half a stroke in and the ink
    // begins at `width`.
    const left = this.width + stroke / 2;
    for (const pen of letter.strokes) this.path += this.draw(pen, left, width);
    this.lastCenter = left + width / 2;
    this.width += width + stroke + style.gap * HEIGHT;
  }

  private draw({ points, closed }: PenStroke, left: number, width: number): string {
    const { style, stroke } = this;
    const inner = HEIGHT - stroke;
    const place = ({ x, y }: GridPoint): Point => ({ x: left + x * width, y: stroke / 2 + y * inner });
    // Two such corners, half the inner height apart, take 2 / 4.2 = 0.48 of it together and so
    // don't run into each other.
    const radius = Math.min(style.radius * HEIGHT, width / 2, inner / 4.2);
    let path = "";
    let serifs = "";
    points.forEach((corner, i) => {
      const point = place(corner);
      // Index -1 is the last point, which joins a closed stroke at its start. Ends of open strokes
      // use just the neighbour within the stroke.
      const before = place(points.at(i - 1)!);
      const after = place(points[(i + 1) % points.length]!);
      const isEnd = !closed && (i === 0 || i === points.length - 1);
      const next = i ? before : after;
      const command = i ? "L" : "M";
      if (corner.round && !isEnd) {
        // The line stops a radius before the corner, and the curve bends towards the corner to end
        // a radius past it.
        path += `${command}${at(toward(point, before, radius))}Q${at(point)} ${at(toward(point, after, radius))}`;
        return;
      }
      path += command + at(isEnd ? toward(point, next, -this.overhang(corner, point, next)) : point);
      const isOnLine = corner.y === 0 || corner.y === 1;
      // An end that runs along the line gets no foot, since the foot would lie on the stroke
      // itself.
      if (style.serif && isOnLine && !(isEnd && next.y === point.y))
        serifs += this.serif(point, isEnd ? 0 : corner.x < 0.5 ? -1 : 1);
    });
    // Feet start with their own "M", so they must follow the "Z", or it would close the last foot
    // instead of the letter.
    return path + (closed ? "Z" : "") + serifs;
  }

  /** Slanted strokes run on past the line, which cuts them off level. */
  private overhang({ y }: GridPoint, end: Point, next: Point): number {
    const touchesLine = y === 0 || y === 1;
    if (!touchesLine || this.style.cap === "round" || end.y === next.y) return 0;
    if (end.x !== next.x) return this.stroke;
    // An upright end lies half a stroke inside the line. A butt cap stops there and needs the
    // other half; a square cap covers it by itself.
    return this.style.cap === "butt" ? this.stroke / 2 : 0;
  }

  /** A foot to both sides, or only to the left (-1) or right (1). */
  private serif({ x, y }: Point, side: number): string {
    const length = this.style.serif * HEIGHT;
    return `M${at({ x: side === 1 ? x : x - length, y })}h${Math.round(side ? length : 2 * length)}`;
  }
}

/** The mark above or below a letter whose middle is at `x`. */
function accent(character: string, x: number, stroke: number, stretch: number): string {
  // `drawLine` stretches marks along with the letters; dividing here keeps them equally wide in
  // every style.
  const half = 11 / stretch;
  const y = -10 - stroke * 0.2;
  if (character === "\u0301") return `M${at({ x: x - half / 3, y })}L${at({ x: x + half, y: y - 12 })}`;
  if (character === "\u0303")
    return `M${at({ x: x - 1.5 * half, y })}q${at({ x: 0.8 * half, y: -12 })} ${at({ x: 1.5 * half, y: -5 })}t${at({ x: 1.5 * half, y: -5 })}`;
  if (character === "\u0308") return `M${at({ x: x - half, y: y - 4 })}h1M${at({ x: x + half, y: y - 4 })}h1`;
  return "";
}

/** All ways to break a name into lines. */
function breaks(words: string[], lines: number): string[][] {
  // A, B, C on two lines gives "A / B C" and "A B / C". When words run out early a split has fewer
  // lines than asked for, so the same split can turn up twice.
  if (lines === 1 || words.length === 1) return [[words.join(" ")]];
  return words.slice(0, -1).flatMap((_, i) => {
    const first = words.slice(0, i + 1).join(" ");
    return breaks(words.slice(i + 1), lines - 1).map((rest) => [first, ...rest]);
  });
}

/** Writes a name as large as its place allows, on lines that are about equally long. */
export function letter(text: string, { box, style, color, align, maxHeight }: Lettering): string {
  const look = letterStyles[style];
  const words = text.split(" ");
  const lineCounts = Array.from({ length: Math.min(MAX_LINES, words.length) }, (_, i) => i + 1);
  const choices = lineCounts
    .flatMap((count) => breaks(words, count))
    .map((texts) => {
      const lines = texts.map((text) => new Line(text, look));
      const widths = lines.map(({ width }) => width / HEIGHT);
      const widest = Math.max(...widths);
      const rows = lines.length + (lines.length - 1) * LINE_GAP;
      const size = Math.min(maxHeight, box.width / widest, box.height / rows);
      // Unevenness costs up to 15%: a shortest line half as wide as the widest gives 0.925 of the
      // size.
      return { lines, rows, size, quality: size * (0.85 + (0.15 * Math.min(...widths)) / widest) };
    });
  // On a tie the earlier choice stays, which is the one tried for fewer lines.
  const { lines, rows, size } = choices.reduce((best, choice) => (choice.quality > best.quality ? choice : best));

  const scale = size / HEIGHT;
  const top = box.y + (box.height - rows * size) / 2;
  const drawn = lines.map((line, i) => {
    const x = box.x + (align === "center" ? (box.width - line.width * scale) / 2 : 0);
    return drawLine(line, x, top + i * size * (1 + LINE_GAP), scale, look);
  });
  const stroke = Math.round(look.stroke * HEIGHT);
  const join = look.cap === "round" ? "round" : "miter";
  return `<g fill="none" stroke="${color}" stroke-width="${stroke}" stroke-linecap="${look.cap}" stroke-linejoin="${join}" stroke-miterlimit="9">${drawn.join("")}</g>`;
}

function drawLine(line: Line, x: number, y: number, scale: number, { stretch, cap }: LetterStyle): string {
  const fixed = (value: number): string => value.toFixed(2);
  const transform = `translate(${fixed(x)} ${fixed(y)}) scale(${(scale * stretch).toFixed(4)} ${scale.toFixed(4)})`;
  const accents = line.accents && `<path d="${line.accents}"/>`;
  const letters = `<path d="${line.path}"/>`;
  if (cap === "round") return `<g transform="${transform}">${letters}${accents}</g>`;
  const width = Math.ceil(line.width / stretch) + 1;
  // The inner svg cuts off what slanted strokes run beyond 0 and 100. Marks stay outside it, as
  // they stand above 0 and would vanish.
  return `<g transform="${transform}"><svg width="${width}" height="${HEIGHT}">${letters}</svg>${accents}</g>`;
}
