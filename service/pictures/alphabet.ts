/**
 * Capitals as pen strokes, so that a name looks the same on every machine, whatever fonts it has. A letter stands on a grid of
 * 8 x 8: two digits are a point, "~" after it rounds the corner, "z" closes the stroke, a blank begins the next one.
 */
const shapes: Record<string, string> = {
  A: "084088 2666",
  B: "040070~74~04 040888~84~04",
  C: "8280~00~08~88~86",
  D: "0080~88~08z",
  E: "80000888 0474",
  F: "800008 0474",
  G: "8280~00~08~88~8454",
  H: "0008 8088 0484",
  I: "0008",
  J: "8088~08~06",
  K: "0008 800588",
  L: "000888",
  M: "0800468088",
  N: "08008880",
  O: "00~80~88~08~z",
  P: "080080~84~04",
  Q: "00~80~88~08~z 5588",
  R: "080080~84~04 4488",
  S: "8280~00~04~84~88~08~06",
  T: "0080 4048",
  U: "0008~88~80",
  V: "004880",
  W: "0028416880",
  X: "0088 8008",
  Y: "004580 4548",
  Z: "00800888",
  "0": "00~80~88~08~z",
  "1": "018088",
  "2": "0200~80~830888",
  "3": "0200~80~84~34 3484~88~08~06",
  "4": "600686 6368",
  "5": "80000383~88~08~06",
  "6": "8280~00~08~88~84~04",
  "7": "008038",
  "8": "00~80~88~08~z 0484",
  "9": "8404~00~80~88~08~06",
  "?": "0200~80~84~4445 4748",
  "¿": "4041 434404~08~88~86",
  "!": "0005 0708",
  "¡": "0001 0308",
  ".": "0708",
  ",": "0708",
  ":": "0203 0607",
  "-": "1474",
  "+": "0484 4147",
  "/": "8008",
};

/** Widths that differ from the usual 1. */
const widths: Record<string, number> = {
  I: 0,
  M: 1.35,
  W: 1.5,
  E: 0.85,
  F: 0.82,
  L: 0.8,
  J: 0.8,
  T: 0.95,
  "1": 0.4,
  ".": 0,
  ",": 0,
  ":": 0,
  "!": 0,
  "¡": 0,
  "-": 0.6,
  "/": 0.5,
};

/** How letters are drawn; lengths are shares of a capital's height. */
export interface LetterStyle {
  width: number;
  stroke: number;
  /** Of the round corners. */
  radius: number;
  /** Between letters. */
  gap: number;
  cap: "square" | "round" | "butt";
  /** Stretches letters sideways, which makes upright strokes thicker than the others. */
  stretch: number;
  serif: number;
}

export const letterStyles = {
  condensed: { width: 0.26, stroke: 0.17, radius: 0.14, gap: 0.075, cap: "square", stretch: 1, serif: 0 },
  plain: { width: 0.42, stroke: 0.155, radius: 0.2, gap: 0.1, cap: "square", stretch: 1, serif: 0 },
  wide: { width: 0.9, stroke: 0.22, radius: 0.3, gap: 0.1, cap: "square", stretch: 1, serif: 0 },
  round: { width: 0.5, stroke: 0.16, radius: 0.25, gap: 0.12, cap: "round", stretch: 1, serif: 0 },
  light: { width: 0.5, stroke: 0.075, radius: 0.25, gap: 0.2, cap: "square", stretch: 1, serif: 0 },
  serif: { width: 0.2, stroke: 0.085, radius: 0.2, gap: 0.1, cap: "butt", stretch: 2.2, serif: 0.055 },
} satisfies Record<string, LetterStyle>;

export type LetterStyleName = keyof typeof letterStyles;

export interface GridPoint {
  /** From 0 to 1, left to right and top to bottom. */
  x: number;
  y: number;
  round: boolean;
}

export interface PenStroke {
  points: GridPoint[];
  closed: boolean;
}

export interface Letter {
  width: number;
  strokes: PenStroke[];
}

const readStroke = (text: string): PenStroke => ({
  points: [...text.matchAll(/(\d)(\d)(~?)/g)].map(([, x, y, round]) => ({ x: Number(x) / 8, y: Number(y) / 8, round: !!round })),
  closed: text.endsWith("z"),
});

const letters = new Map(
  Object.entries(shapes).map(([character, shape]): [string, Letter] => [
    character,
    { width: widths[character] ?? 1, strokes: shape.split(" ").map(readStroke) },
  ]),
);

export const letterOf = (character: string): Letter | undefined => letters.get(character);
