import type { ServerResponse } from "node:http";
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
