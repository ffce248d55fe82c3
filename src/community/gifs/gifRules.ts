import { toList, toNumber, toText } from "../../app/api/door";
import { characters2 } from "../../app/values/text";

export type GifTab = "related" | "trending" | "sticker" | "emoji";

interface Rendition {
  url?: string;
  width?: string;
  height?: string;
}

/** What is read of the GIF service's answers. */
export interface GifAnswer {
  meta?: { status: number };
  pagination?: { count: number; offset: number; total_count: number };
  data?: { id: string; title?: string; username?: string; images?: { fixed_width?: Rendition; original?: Rendition } }[];
}

export interface GifRecord {
  id: string;
  /** The small rendition, and its height for a width of 1. */
  img: string;
  ratio: number;
  title: string;
  username: string;
  /** Of the full-size rendition. */
  width: number;
  height: number;
}

export interface GifPicker {
  type: GifTab;
  /** What the tab "Relacionados" searches. */
  text: string;
  /** Short texts ask for nothing while it holds. */
  default: boolean;
  columns: number;
  gifs: GifRecord[];
  /** Where the next page begins. */
  next: number;
  request?: AbortController;
}

export function readGifs({ data }: GifAnswer): GifRecord[] {
  return toList(data).map(({ id, title, username, images }) => ({
    id: toText(id),
    img: toText(images?.fixed_width?.url).split("?")[0]!,
    ratio: toNumber(toNumber(images?.fixed_width?.height) / toNumber(images?.fixed_width?.width)) || 1,
    title: toText(title).trim(),
    username: toText(username),
    width: toNumber(images?.original?.width),
    height: toNumber(images?.original?.height),
  }));
}

export function columnCount(windowWidth: number): number {
  const fitting = Math.round(windowWidth / 200);
  return [1, 2, 3, 4, 6].find((count) => count >= fitting) ?? 8;
}

export const deal = <Tile>(tiles: Tile[], columns: number): Tile[][] =>
  Array.from({ length: columns }, (_, column) => tiles.filter((_tile, i) => i % columns === column));

/** A title without the year or the remark in brackets after it. */
export const cleanDefaultText = (text: string): string => text.split("(")[0]!.replace(/\s+/g, " ").trim();

/** What a tab asks for: a search for the typed text if that has a word, else the tab's own feed. */
export function gifQuery({ type, text }: Pick<GifPicker, "type" | "text">, typed: string, offset: number, key: string): string {
  const wanted = characters2(typed) ? typed : type === "related" ? text : "";
  const q = type === "emoji" ? `emoji ${wanted}` : wanted;
  const path = `/v1/${type === "sticker" || type === "emoji" ? "stickers" : "gifs"}/${q ? "search" : "trending"}`;
  return `${path}?api_key=${key}${q && `&q=${encodeURIComponent(q)}`}&limit=12&offset=${offset}&rating=G&lang=es`;
}

/** Brackets would end the image's text, and an at sign would mention a member. */
const references: Record<string, string> = { "[": "&lsqb;", "]": "&rsqb;", "@": "&commat;" };

export function gifMarkdown({ id, title, username, width, height }: GifRecord, mediaAddress: string): string {
  const credit = [title, username && `Por @${username}`, "Ver en GIPHY"].filter(Boolean).join(" | ");
  const alt = credit.replace(/[[\]@]/g, (sign) => references[sign]!);
  return `![${alt}](${mediaAddress}/media/${encodeURIComponent(id)}/giphy.gif?w=${width}&h=${height}) `;
}
