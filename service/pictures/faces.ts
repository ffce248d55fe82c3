/*
 * Builds people as SVG text from fixed parts and the choices of a `Random` that the caller passes
 * in. `drawPortrait` picks the ground and then calls `drawFace`, which goes on with the same
 * `Random` for skin, hair, cut, clothes and glasses. The order of these picks is part of the
 * result: one more pick, or one in another place, gives the same seed another face.
 */
import type { Random } from "../catalogue/random.ts";

/**
 * One tone stands twice, so it holds two of the seven places to pick from.
 */
const skins = ["#f6d8bd", "#f1c9a5", "#f1c9a5", "#d99a6c", "#b97850", "#8d5a3b", "#5f3b29"];
const hairs = ["#1a1a22", "#2b1b14", "#6b3e22", "#a5402d", "#c98a3d", "#8a8d93"];
const clothes = ["#a63d40", "#c06c2b", "#244b5a", "#3d5a3a", "#4b3b6b", "#2d2f38", "#b0893a", "#7a2e52"];
const grounds = ["#ffcf99", "#a9d3c8", "#e7bfd0", "#c6b7e2", "#9fc2a0", "#b5cbe6", "#d7d08f", "#f3b0a6"];

/** Hair behind the head and over the forehead, in the hair's colour. */
interface Cut {
  behind: string;
  front: string;
}

const longHair = '<path d="M23,96Q14,28 50,29Q86,28 77,96Z"/>';
const knot = '<circle cx="50" cy="31" r="10"/>';
/**
 * Each x takes its y by index, mirrored about x = 50, so another x needs its y too.
 */
const curls = [28, 36, 50, 64, 72].map((x, i) => `<circle cx="${x}" cy="${[56, 42, 36, 42, 56][i]}" r="11"/>`).join("");
const path = (d: string): string => `<path d="${d}"/>`;
const cropped = path("M28,56Q30,33 50,34Q70,33 72,56Q66,44 50,44Q34,44 28,56Z");
/**
 * `drawFace` also looks for this very text in the front hair, to give the mouth a lighter colour
 * on a beard.
 */
const beard = path("M30,65Q31,89 50,89Q69,89 70,65Q62,75 50,73Q38,75 30,65Z");

const cuts: Record<"woman" | "man", Cut[]> = {
  woman: [
    { behind: longHair, front: path("M27,66Q26,31 54,32Q76,34 73,66Q72,48 60,43Q44,54 30,53Z") },
    { behind: longHair, front: path("M28,68Q24,30 50,31Q76,30 72,68Q70,50 50,45Q34,48 28,68Z") },
    { behind: knot, front: path("M28,59Q28,32 50,32Q72,32 72,59Q66,45 50,45Q34,45 28,59Z") },
    { behind: curls, front: path("M29,56Q32,38 50,40Q68,38 71,56Q62,47 50,47Q38,47 29,56Z") },
  ],
  man: [
    { behind: "", front: path("M28,60Q26,30 52,32Q76,34 72,60Q70,47 58,45Q40,50 33,48Q30,54 28,60Z") },
    { behind: "", front: cropped },
    { behind: "", front: cropped + beard },
    { behind: "", front: beard },
  ],
};

const glasses =
  '<g fill="none" stroke="#20150f" stroke-width="1.6"><circle cx="42" cy="61" r="6.5"/><circle cx="58" cy="61" r="6.5"/><path d="M48.5,61h3"/></g>';

/** Head and shoulders on a field of 100 x 150, without a ground. */
export function drawFace(random: Random, isWoman: boolean): string {
  const skin = random.pick(skins);
  const hair = random.pick(hairs);
  const { behind, front } = random.pick(cuts[isWoman ? "woman" : "man"]);
  // Later parts cover earlier ones: hair behind lies over the clothes but under neck and head, and
  // glasses come last, over the eyes.
  return [
    `<path d="M12,150Q14,95 50,92Q86,95 88,150Z" fill="${random.pick(clothes)}"/>`,
    `<g fill="${hair}">${behind}</g>`,
    `<rect x="41" y="74" width="18" height="24" rx="9" fill="${skin}"/><path d="M41,84q9,7 18,0v5q-9,6 -18,0Z" opacity=".13"/>`,
    `<ellipse cx="50" cy="62" rx="20.5" ry="24" fill="${skin}"/><g fill="${hair}">${front}</g>`,
    '<g fill="#20150f"><circle cx="42.5" cy="61" r="2.1"/><circle cx="57.5" cy="61" r="2.1"/></g>',
    `<path d="M44,73q6,4.5 12,0" stroke="${front.includes(beard) ? "#f3d9c6" : "#5a2a20"}" stroke-width="2" fill="none" stroke-linecap="round"/>`,
    random.chance(0.2) ? glasses : "",
  ].join("");
}

/** An upright photo of 2 to 3, or a square one. */
export function drawPortrait(random: Random, isWoman: boolean, size: number, isSquare = false): string {
  // A square one shows the heights 18 to 118 of the same drawing, which cuts off the chest and
  // some empty ground above.
  const height = isSquare ? 100 : 150;
  const ground = random.pick(grounds);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${(size * height) / 100}" viewBox="0 ${isSquare ? 18 : 0} 100 ${height}"><rect width="100" height="150" fill="${ground}"/>${drawFace(random, isWoman)}</svg>`;
}
