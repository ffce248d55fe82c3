import { episodeLabel } from "../marks/episodeRules";
import type { TitleListOptions, TitleRecord } from "./cardModel";

/** What stands before a title's name: the part of it that the list is about. */
export function titleLabels({ episodeComment, season, seasonRange, episode }: TitleRecord): string[] {
  if (episodeComment) return [episodeComment];
  const number = typeof season === "object" ? season.season : season;
  const labels = [
    number && `T${number}`,
    seasonRange && `T${seasonRange.start} - T${seasonRange.end}`,
    episode && episodeLabel(episode),
  ];
  return labels.filter((label) => typeof label === "string");
}

/** The line under a row's name; a comment of the title follows it. */
export function infoText({ type, year, episode, comment }: TitleRecord, options: TitleListOptions): string {
  const parts = options.showEpisodeName
    ? [episode?.name]
    : [options.showFichaType && type, !options.hideYear && year, options.showFichaTypeSecond && type];
  const text = parts.filter(Boolean).join(" · ");
  return text && comment ? `${text} · ` : text;
}
