import { readFileSync } from "node:fs";

/** The symbol and the ground of each family of badges, in the order of their ids. */
export const badgeLooks = {
  films: ["movie", "#a84600"],
  episodes: ["bedtime", "#17324d"],
  ratings: ["star", "#8a6500"],
  comments: ["rate_review", "#5b3fa8"],
  lists: ["format_list_bulleted", "#0b63b0"],
  favourites: ["favorite", "#b3203a"],
  following: ["local_fire_department", "#2e7d5b"],
};

export type BadgeLook = keyof typeof badgeLooks;

/** The name is the family's id and the level, as in "3-0"; each level has a dot more. */
export function drawBadge(name: string): string | undefined {
  const [groupId = 0, level = 0] = name.split("-").map(Number);
  const [symbol, ground] = Object.values(badgeLooks)[groupId - 1] ?? [];
  if (!symbol || level > 4) return undefined;
  const drawing = readFileSync(`node_modules/@material-symbols/svg-600/rounded/${symbol}-fill.svg`, "utf8");
  const dots = Array.from(
    { length: level + 1 },
    (_, i) => `<circle cx="${48 + (i - level / 2) * 12}" cy="79" r="3.5" opacity=".8"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96" fill="#fff"><path fill="${ground}" d="M0 0h96v96H0z"/><g transform="translate(24 18)">${drawing}</g>${dots.join("")}</svg>`;
}
