import type { Mark } from "../records";

/** The marks in the order in which they are offered; only series can be followed. */
export const marks: { kind: Mark; code: number; name: string; onlySeries?: boolean }[] = [
  { kind: "following", code: 1, name: "Siguiendo", onlySeries: true },
  { kind: "pending", code: 2, name: "Pendiente" },
  { kind: "favorite", code: 3, name: "Favorita" },
  { kind: "viewed", code: 4, name: "Vista" },
  { kind: "abandoned", code: 5, name: "Abandonada" },
];

/** Class suffixes and image names say "null" where there is no mark. */
export type MarkClass = Mark | "null";
export const markClasses: MarkClass[] = [...marks.map(({ kind }) => kind), "null"];

export const markName = (kind?: Mark | ""): string => marks.find((mark) => mark.kind === kind)?.name ?? "Sin marca";

/** The badge that a card shows for a mark. */
export const markImage = (kind?: Mark | ""): string => `./img/mark_${kind || "null"}_elevated.svg`;
