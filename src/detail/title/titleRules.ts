import type { Landmarks } from "../../shell/scrolling/headerPosition";
import type { TitleInfo, TitleSeason } from "./records";

/** Where the header changes as the page scrolls; the cover's height goes by the same sizes of window in the stylesheet. */
export function landmarksFor(width: number, height: number): Landmarks {
  const pinned = width >= 1300 && height >= 820 ? 477 : width >= 600 && height >= 460 ? 377 : 277;
  return { pinned, titled: pinned - 72, covered: pinned - 130 };
}

export const shortDuration = (text: string): string => text.replace(/minutos?/, "min").replace(/horas?/, "h");

/** Cinemas keep about half of what a film takes in. Without both figures nothing can be said. */
export function profitOf({ budget, revenue }: Pick<TitleInfo, "budget" | "revenue">) {
  if (budget <= 0 || revenue <= 0) return undefined;
  const benefit = Math.round(revenue / 2 - budget);
  return {
    revenueColor: budget > revenue ? "red" : "green",
    revenueDiff: Math.abs(benefit),
    revenueDiffColor: benefit > 0 ? "green" : "red",
  };
}

/** What a link names by its numbers. Season 0 is a season; of episodes that share their numbers, the last is meant. */
export function linkTarget(
  seasons: TitleSeason[],
  { season = false, episode = false }: { season?: number | false; episode?: number | false },
): { page: "season" | "episode"; id: number } | undefined {
  if (season === false) return undefined;
  const inSeason = (record: { season: number }) => record.season === Number(season);
  const found =
    episode === false
      ? seasons.find(inSeason)
      : seasons.flatMap(({ episodes }) => episodes).findLast((each) => inSeason(each) && each.episode === Number(episode));
  return found?.id ? { page: episode === false ? "season" : "episode", id: found.id } : undefined;
}
