import type { Box } from "./lettering.ts";

/** Where a drawing of `art/posters` leaves room for a name, and the colours that go with it. */
export interface Scene {
  box: Box;
  align: "left" | "center";
  ink: string;
  /** Colour seen before the picture is there. */
  ground: string;
  /** A plain field behind the name, for drawings without a quiet place. */
  field?: { y: number; height: number; color: string };
  /** Moves the drawing down to make room above it. */
  shift?: number;
  /** Colours of a name panel above the drawing. */
  panel: [ground: string, ink: string];
  /** By how many degrees its colours may be turned without looking odd. */
  turn?: number;
}

type Place = [x: number, y: number, width: number, height: number];

const scene = (
  [x, y, width, height]: Place,
  align: Scene["align"],
  ink: string,
  ground: string,
  panel: Scene["panel"],
  more: Pick<Scene, "field" | "shift" | "turn"> = {},
): Scene => ({ box: { x, y, width, height }, align, ink, ground, panel, ...more });

export const scenes = {
  almagre: scene([20, 76, 160, 48], "center", "#4a120c", "#f6c667", ["#f6c667", "#7a1f14"], { turn: 30 }),
  amapola: scene([76, 78, 112, 38], "center", "#7a1f2b", "#f2b5a0", ["#7a1f2b", "#fff0dc"], { shift: 34 }),
  berta: scene([16, 78, 168, 34], "center", "#ffe3c2", "#153b34", ["#153b34", "#ffe3c2"], { shift: 34, turn: 60 }),
  cero: scene([30, 76, 140, 44], "center", "#22323c", "#e4ebf1", ["#d8213b", "#ffffff"]),
  cinta: scene([18, 222, 164, 42], "center", "#ffd166", "#0d4f6c", ["#0d4f6c", "#ffd166"]),
  colmenas: scene([14, 190, 172, 32], "center", "#ffc83d", "#f39c12", ["#241505", "#ffc83d"], {
    field: { y: 184, height: 44, color: "#241505" },
  }),
  cordillera: scene([16, 74, 120, 38], "left", "#4a2545", "#f9c79b", ["#4a2545", "#f9c79b"]),
  eco: scene([24, 76, 152, 44], "center", "#12352d", "#dfe2b8", ["#12352d", "#e9e7c3"]),
  enero: scene([58, 76, 84, 34], "center", "#c8242c", "#c8242c", ["#1a1012", "#f8ead0"]),
  faro: scene([14, 196, 104, 56], "left", "#fff3d6", "#0d2c3c", ["#0d2c3c", "#f2d98f"], { turn: 45 }),
  fondo: scene([16, 214, 168, 44], "center", "#fff4e2", "#e63946", ["#1d3557", "#f1e7d2"]),
  gatos: scene([20, 206, 160, 48], "center", "#ffe9b0", "#22365a", ["#22365a", "#ffe9a8"], { turn: 60 }),
  hielo: scene([16, 218, 168, 38], "center", "#d8f1fa", "#0d3b66", ["#dff0f5", "#0d3b66"], { turn: 45 }),
  insomnio: scene([20, 146, 160, 54], "center", "#ffeedd", "#3a1a66", ["#2a1558", "#39c5d8"], { turn: 45 }),
  lince: scene([18, 212, 164, 34], "center", "#3a2412", "#d6a05a", ["#6b7a3a", "#fff2d8"], { turn: 25 }),
  linea9: scene([40, 208, 120, 62], "center", "#fff4d0", "#1b242b", ["#e2b04a", "#14191d"]),
  marea: scene([16, 74, 112, 34], "left", "#124559", "#f4e3c8", ["#124559", "#f4e3c8"], { turn: 40 }),
  noche: scene([14, 196, 100, 58], "left", "#f6ead0", "#12404f", ["#0a2533", "#f2c14e"], { turn: 45 }),
  olmo: scene([16, 78, 168, 36], "center", "#3b2a20", "#e8efe0", ["#3b2a20", "#d9e5b5"], { shift: 84, turn: 50 }),
  orbita: scene([18, 212, 164, 46], "center", "#fff0d0", "#0b1026", ["#0b1026", "#f2a65a"]),
  proyector: scene([10, 124, 96, 60], "left", "#2b1524", "#1a1220", ["#f6d58a", "#2b1524"]),
  tormentas: scene([16, 222, 168, 38], "center", "#ffe27a", "#1f2f3d", ["#ffd23f", "#1f2f3d"], { turn: 50 }),
  tren: scene([16, 78, 168, 48], "center", "#1d2a33", "#e7e2dc", ["#1d2a33", "#f2705c"], { shift: 78 }),
} satisfies Record<string, Scene>;

export type SceneName = keyof typeof scenes;
