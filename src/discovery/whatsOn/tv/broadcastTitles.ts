import { fichasJs } from "../../../titles/fichasJs";
import type { TvBroadcast } from "./records";

/** Puts the titles and episodes of broadcasts into the caches, where their mark buttons look for them. */
export function keepBroadcastTitles(broadcasts: TvBroadcast[]): void {
  const titles = broadcasts.flatMap(({ ficha }) => ficha ?? []);
  fichasJs.setFichasData(titles);
  fichasJs.setEpisodesData(titles.flatMap(({ episode }) => episode ?? []));
}
