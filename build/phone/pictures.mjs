import { readdirSync, writeFileSync } from "node:fs";
import { basename, join } from "node:path";
import sharp from "sharp";

export const orange = "#f77f00";

/**
 * The white logo in the middle of a picture; `share` is how much of the shorter side it takes.
 * @typedef {{ share: number, ground?: "square" | "round" }} Look
 * @param {number} width
 * @param {number} height
 * @param {Look} look
 */
export async function drawLogo(width, height, { share, ground }) {
  const side = Math.round(Math.min(width, height) * share);
  const logo = await sharp("www/img/logo_white.svg").resize(side, side).toBuffer();
  const shape = `<rect width="100%" height="100%" rx="${ground === "round" ? "50%" : 0}" fill="${ground ? orange : "none"}"/>`;
  const canvas = Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${shape}</svg>`);
  const picture = sharp(canvas).composite([{ input: logo }]);
  // The App Store refuses an icon that could be transparent.
  return (ground === "square" ? picture.removeAlpha() : picture).png().toBuffer();
}

/**
 * Puts the app's own pictures in the place of the template's, each in the size that it has there.
 * @param {string} folder
 * @param {Record<string, Look>} looks by the beginning of the file's name; the first that fits counts
 */
export async function redrawPictures(folder, looks) {
  for (const file of readdirSync(folder, { recursive: true, encoding: "utf8" })) {
    const look = Object.entries(looks).find(([name]) => basename(file).startsWith(name))?.[1];
    if (!look || !file.endsWith(".png")) continue;
    const path = join(folder, file);
    const { width, height } = await sharp(path).metadata();
    writeFileSync(path, await drawLogo(width, height, look));
  }
}
