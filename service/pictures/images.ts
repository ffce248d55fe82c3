/*
 * Gives out the addresses of pictures and draws the picture when such an address is asked for. The
 * small address functions put a folder and an id behind `IMAGE_HOST`; `findImage` matches the path
 * against `pictures` and calls the drawing function found there, which returns SVG text or
 * undefined. `sendImage` then answers with that text, turned into a JPEG if the path ends in
 * ".jpg". Nothing is stored: a picture is drawn anew from the catalogue, the users and seeds taken
 * from ids.
 */
import type { ServerResponse } from "node:http";
import { gzipSync } from "node:zlib";
import sharp from "sharp";
import { Random } from "../catalogue/random.ts";
import { isWoman } from "../catalogue/words.ts";
import type { State } from "../server/state.ts";
import { drawBadge } from "./badges.ts";
import { drawPortrait } from "./faces.ts";
import { drawChannelLogo, drawFlag, drawLinkLogo, drawSiteCover, drawSiteLogo } from "./logos.ts";
import { drawCover, drawPoster } from "./posters.ts";

/** Stands for the host in the records; an answer gets the one under which the app reached the service. */
export const IMAGE_HOST = "service://";

/** Pictures of people and films come as photographs do; logos and flags stay drawings. */
const photo = (path: string, id: number): string => `${IMAGE_HOST}${path}/${id}.jpg`;
const drawing = (path: string, id: number | string): string => `${IMAGE_HOST}${path}/${id}.svg`;

/**
 * The folder here and in the functions below must fit a pattern in `pictures`, or `findImage`
 * returns undefined for the address.
 */
export const posterImage = (titleId: number): string => photo("c/200", titleId);
export const coverImage = (titleId: number): string => photo("cv/full", titleId);
export const seasonImage = (seasonId: number): string => photo("season/200", seasonId);
export const personImage = (personId: number): string => photo("p/200", personId);
export const avatarImage = (userId: number): string => photo("avatar", userId);
export const defaultAvatar = drawing("avatar", "default");
export const siteImage = (siteId: number): string => drawing("site", siteId);
export const siteCover = (siteId: number): string => drawing("site/cover", siteId);
export const channelImage = (channelId: number): string => drawing("channel", channelId);
export const linkImage = (name: string): string => drawing("link", name);
export const badgeImage = (groupId: number, level: number): string => drawing("badge", `${groupId}-${level}`);
export const flagImage = (iso: string): string => drawing("flag", iso);

/**
 * `id` is the text between the beginning and the file ending; `size` is 0 where the beginning
 * holds no number.
 */
type Draw = (id: string, size: number, state: State) => string | undefined;

const poster: Draw = (id, size, { catalogue }) => {
  const title = catalogue.title(Number(id));
  return title && drawPoster(title, size);
};

const nobody = `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 100 100" fill="#f3f5f7"><path fill="#a9b4bf" d="M0 0h100v100H0z"/><circle cx="50" cy="40" r="18"/><circle cx="50" cy="100" r="36"/></svg>`;

const avatar: Draw = (id, _size, { users }) => {
  // Comes before the lookup because "default" is no number and would turn into NaN.
  if (id === "default") return nobody;
  const user = users.withId(Number(id));
  // The seed depends on the id alone, so a user keeps the same picks; the name decides between the
  // two sets of hair.
  return user && drawPortrait(new Random(user.id * 3), isWoman(user.name), 200, true);
};

/** What is drawn for each beginning of an address. */
const pictures: [beginning: RegExp, draw: Draw][] = [
  [/^\/cc?\/(100|200|400)\//, poster],
  [
    /^\/cv\/(full|700)\//,
    (id, size, { catalogue }) => {
      // "full" is no number and arrives as size 0, which becomes 1400 below; "700" stays 700.
      const title = catalogue.title(Number(id));
      return title && drawCover(title, size || 1400);
    },
  ],
  [
    /^\/season\/(100|200)\//,
    (id, size, { catalogue }) => {
      const season = catalogue.season(Number(id));
      // Each season turns the colours by 24 degrees more: none for season 1, 48 for season 3.
      return season && drawPoster(catalogue.title(season.titleId)!, size, (season.number - 1) * 24);
    },
  ],
  [
    /^\/p\/(100|200|400)\//,
    (id, size, { catalogue }) => {
      const person = catalogue.people.person(Number(id));
      return person && drawPortrait(new Random(person.id), isWoman(person.name), size);
    },
  ],
  [/^\/avatar\//, avatar],
  [/^\/site\/cover\//, (id) => drawSiteCover(Number(id))],
  [/^\/site\//, (id) => drawSiteLogo(Number(id))],
  [/^\/channel\//, (id) => drawChannelLogo(Number(id))],
  [/^\/link\//, drawLinkLogo],
  [/^\/badge\//, drawBadge],
  [/^\/flag\//, drawFlag],
];

/** The drawing that an address names, or nothing when it isn't one of the service's pictures. */
export function findImage(path: string, state: State): string | undefined {
  // The first match wins, so "/site/cover/" has to stand before "/site/", which would otherwise
  // take "cover/3" for an id.
  for (const [beginning, draw] of pictures) {
    const match = beginning.exec(path);
    // "/c/200/15.jpg" gives id "15" and size 200.
    if (match) return draw(path.slice(match[0].length).replace(/\.\w+$/, ""), Number(match[1]) || 0, state);
  }
}

export async function sendImage(response: ServerResponse, path: string, picture: string): Promise<void> {
  const headers = { "cache-control": "public, max-age=86400" };
  if (path.endsWith(".jpg")) {
    // Converted before the head is written, so a failure rejects the promise while no part of the
    // answer has been sent.
    const body = await sharp(Buffer.from(picture)).jpeg({ quality: 85 }).toBuffer();
    response.writeHead(200, { ...headers, "content-type": "image/jpeg" }).end(body);
  } else {
    response.writeHead(200, { ...headers, "content-type": "image/svg+xml", "content-encoding": "gzip" }).end(gzipSync(picture));
  }
}
