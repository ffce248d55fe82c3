/** Answers in the place of the outside GIF service, with a few moving drawings. */
import type { IncomingMessage, ServerResponse } from "node:http";
import sharp from "sharp";
import { searchText } from "../../src/app/values/text.ts";
import type { GifAnswer } from "../../src/community/gifs/gifRules.ts";
import { toJson } from "../server/faults.ts";
import type { Service } from "../server/state.ts";

/**
 * Also the part that is cut off the path before it is split, so it needs its closing slash.
 */
export const GIF_SERVICE = "/gifs/";

/**
 * At 70 ms a frame, one round of the movement lasts 840 ms.
 */
const FRAMES = 12;

/** A drawing around the origin, 100 across, at a moment of its movement: `wave` swings from -1 to 1, `turn` runs from 0 to 1. */
type Draw = (wave: number, turn: number) => string;

/**
 * The mouth is drawn inside the dark group and takes its fill from there. The second argument is
 * the height of the eyes: 3 gives the narrowed eyes of laughter.
 */
const face = (mouth: string, eyes = 6) =>
  `<circle r="44" fill="#ffd54a"/><g fill="#2a1500"><ellipse cx="-15" cy="-10" rx="5" ry="${eyes}"/><ellipse cx="15" cy="-10" rx="5" ry="${eyes}"/>${mouth}</g>`;

/**
 * Each drawing has to end where it began for the loop to run smoothly. Those that use the wave do
 * so by themselves; the star turns by 72 degrees, a fifth of a circle, after which its five points
 * cover each other again. The position in this list decides ids, heights and colours.
 */
const motifs: [title: string, isEmoji: boolean, draw: Draw][] = [
  [
    "Palomitas",
    false,
    (wave) =>
      `${[-20, 0, 20].map((x, i) => `<circle cx="${x}" cy="${-22 - 12 * Math.abs(wave + i - 1)}" r="12" fill="#fff3c4"/>`).join("")}<path d="M-34-14h68L24 46h-48z" fill="#fff"/><path d="M-22-14h14l2 60h-10zM8-14h14l-6 60H6z" fill="#d7263d"/>`,
  ],
  [
    "Corazón",
    true,
    (wave) => `<path transform="scale(${1 + wave / 8})" d="M0 40C-60 0-36-54 0-20 36-54 60 0 0 40z" fill="#ff5d73"/>`,
  ],
  [
    "Risa",
    true,
    (wave) => `<g transform="rotate(${wave * 14})">${face(`<path d="M-24 8h48a24 ${22 + wave * 4} 0 0 1-48 0z"/>`, 3)}</g>`,
  ],
  [
    "Claqueta",
    false,
    (wave) =>
      `<g fill="#1b1b1f" stroke="#fff" stroke-width="3"><rect x="-42" y="-12" width="84" height="52" rx="5"/><g transform="rotate(${-14 - wave * 14} -42 -14)"><rect x="-42" y="-30" width="84" height="16" rx="3"/><path d="m-26-14 10-16M-2-14l10-16m14 16 10-16" stroke-width="7"/></g></g>`,
  ],
  [
    "Estrella",
    false,
    (_wave, turn) =>
      `<path transform="rotate(${turn * 72})" d="M0-46 12-16l32 2L19 6l8 31L0 20-27 37l8-31-25-20 32-2z" fill="#fbc02d"/>`,
  ],
  ["Sorpresa", true, (wave) => face(`<ellipse cy="19" rx="${9 + wave * 2}" ry="${11 + wave * 4}"/>`, 8 + wave * 2)],
  [
    "Velero",
    false,
    (wave) =>
      `<g transform="rotate(${wave * 10} 0 30)" fill="#fff"><path d="M3-44 36 18H3zM-5-22v40h-24z"/><path d="M-40 25h80Q30 44 0 44t-40-19z" fill="#f77f00"/></g>`,
  ],
];

const grounds = ["#33287a", "#0b63b0", "#177237", "#7a1f3d", "#17212b"];
const heights = [150, 200, 240, 170];

/**
 * Seven motifs and five grounds have no common factor, so the 35 steps meet each pairing exactly
 * once. Step 8, for instance, gives motif 1, ground 3 and height 150. With a number of grounds
 * that shares a factor with the motifs, pairs would repeat and others would be missing.
 */
const drawings = Array.from({ length: motifs.length * grounds.length }, (_, i) => {
  const [title, isEmoji, draw] = motifs[i % motifs.length]!;
  return {
    title,
    isEmoji,
    draw,
    username: i % 3 ? "dibujos" : "",
    height: heights[i % heights.length]!,
    ground: grounds[i % grounds.length]!,
  };
});

/**
 * The first seven drawings hold each motif once and serve again as stickers. Their ground and
 * height come after the spread so that they replace those of the drawing; a fill of none leaves
 * the background transparent.
 */
const all = [
  ...drawings.map((drawing, i) => ({ ...drawing, id: `gif${i}`, kind: "gifs" })),
  ...drawings
    .slice(0, motifs.length)
    .map((drawing, i) => ({ ...drawing, id: `sticker${i}`, kind: "stickers", ground: "none", height: 200 })),
];

type Gif = (typeof all)[number];

/**
 * Holds promises, not finished pictures, so requests that arrive while a picture is being drawn
 * wait for the same work.
 */
const made = new Map<Gif, Promise<Buffer>>();

async function animate({ draw, height, ground }: Gif): Promise<Buffer> {
  const frames = Array.from({ length: FRAMES }, (_, i) => {
    // The wave is 0 in frame 0, 1 in frame 3 and -1 in frame 9. The turn stops at 11/12, because a
    // frame at 1 would repeat frame 0 and make the movement halt.
    const picture = draw(Math.sin((2 * Math.PI * i) / FRAMES), i / FRAMES);
    // Drawings are centred on the origin, so they are moved to the middle of the picture; the
    // scale makes their 100 units 120 pixels of the 200.
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="${height}"><rect width="200" height="${height}" fill="${ground}"/><g transform="translate(100 ${height / 2}) scale(1.2)">${picture}</g></svg>`;
    return sharp(Buffer.from(svg)).png().toBuffer();
  });
  // Promise.all keeps the frames in their order, whichever is finished first.
  return sharp(await Promise.all(frames), { join: { animated: true } })
    .gif({ delay: Array(FRAMES).fill(70), effort: 1 })
    .toBuffer();
}

export async function answerGifs(message: IncomingMessage, response: ServerResponse, url: URL, service: Service): Promise<void> {
  // After the prefix, media/gif3/200w.gif gives the area media and the name gif3; the file name is
  // ignored. In v1/stickers the name is the kind to list.
  const [area, name] = url.pathname.slice(GIF_SERVICE.length).split("/");
  const gif = area === "media" && all.find(({ id }) => id === name);
  if (gif) {
    if (!made.has(gif)) made.set(gif, animate(gif));
    const body = await made.get(gif);
    response.writeHead(200, { "content-type": "image/gif", "cache-control": "public, max-age=86400" }).end(body);
  } else if (area === "v1") {
    const answer = list(name, url.searchParams, `http://${message.headers.host}${GIF_SERVICE}`, service);
    response.writeHead(200, { "content-type": "application/json" }).end(toJson(answer));
  } else response.writeHead(404).end();
}

/** Any of them goes with the name of a title. */
function list(kind: string | undefined, query: URLSearchParams, site: string, { state }: Service): GifAnswer {
  const words = query.get("q") ?? "";
  // The exact name of a title lets everything of the kind through; other words must match the
  // drawing's own title, to which emoji is added for those that are one.
  const isTitle = state.catalogue.titles.some(({ name }) => name === words);
  const found = all.filter(
    (gif) => gif.kind === kind && (isTitle || searchText(words, gif.title + (gif.isEmoji ? " emoji" : ""))),
  );
  // A missing offset becomes 0, but a missing limit does too and gives an empty page. Of 35
  // results, offset 30 and limit 10 return 5: count is then 5 and total_count 35.
  const offset = Number(query.get("offset"));
  const data = found.slice(offset, offset + Number(query.get("limit"))).map(({ id, title, username, height }) => {
    const rendition = { url: `${site}media/${id}/200w.gif?cid=0`, width: "200", height: String(height) };
    return { id, title, username, images: { fixed_width: rendition, original: rendition } };
  });
  return { meta: { status: 200 }, pagination: { count: data.length, offset, total_count: found.length }, data };
}
