import { marks } from "../../src/titles/marks/markKinds.ts";
import type { EpisodeData } from "../catalogue/seasons.ts";
import { kinds, type Title } from "../catalogue/title.ts";
import { pendingEpisode, type Viewer } from "../titles/fichas.ts";

/**
 * Whether a title is the viewer's own by these `typeMarked` codes; without codes every mark counts. The codes of episodes
 * narrow those of series, or stand for all marked series when they come alone.
 */
export function isTypeMarked(codes: string[], viewer: Viewer, title: Title, episode?: EpisodeData): boolean {
  const mark = viewer.user?.library.marks.get(title.id)?.mark;
  if (!mark || !codes.length) return Boolean(mark);
  const { code } = marks.find(({ kind }) => kind === mark)!;
  if (title.kind !== kinds.series) return codes.includes(`1-${code}`);
  const names = (group: number) => codes.some((each) => each.startsWith(`${group}-`));
  if (!episode || !names(2)) return codes.includes(`0-${code}`);
  return (!names(0) || codes.includes(`0-${code}`)) && statesOf(episode, title, viewer).some((state) => codes.includes(state));
}

function statesOf({ id }: EpisodeData, title: Title, viewer: Viewer): string[] {
  if (viewer.user?.library.viewedEpisodes.has(id)) return ["2-1"];
  return pendingEpisode(title, viewer)?.id === id ? ["2-2", "2-3"] : ["2-2"];
}
