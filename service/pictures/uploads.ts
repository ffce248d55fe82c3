import type { ServerResponse } from "node:http";
import sharp from "sharp";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import { IMAGE_HOST } from "./images.ts";

/** The pictures that members have sent, by the paths of their addresses. */
export const uploadsOf = part(() => new Map<string, File>());

/** Answers the address under which the picture is served from now on. */
export function keepUpload(state: State, picture: File): string {
  const path = `upload/${crypto.randomUUID()}`;
  uploadsOf(state).set(`/${path}`, picture);
  return IMAGE_HOST + path;
}

export async function sendUpload(response: ServerResponse, picture: File): Promise<void> {
  response.writeHead(200, { "content-type": picture.type }).end(Buffer.from(await picture.arrayBuffer()));
}

/** What the files of a request really are; those that are no picture are missing. */
export const measured = new WeakMap<File, { format: string; pixels: number }>();

/** Reading takes time, and endpoints answer at once: so it is done before them. */
export async function measureUploads(files: Record<string, File>): Promise<void> {
  for (const file of Object.values(files)) {
    try {
      const { format, width, height } = await sharp(await file.arrayBuffer()).metadata();
      measured.set(file, { format, pixels: width * height });
    } catch {}
  }
}
