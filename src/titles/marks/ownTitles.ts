import type { PageIndex } from "../../app/types";
import type { Ficha, Folder } from "../records";

/**
 * What each page with the user's own titles shows: by section (`episode`, `movie` ...) and group (`pending` ...), false where
 * nothing has been loaded. The screens fill it and draw from it.
 */
export const myFichasCurrent: Record<PageIndex, Record<string, Record<string, (Ficha | Folder)[] | false>>> = {};

/** Changes a title wherever it stands with its next episode to see. */
export function changePendingTitle(titleId: number, change: (title: Ficha) => void): void {
  for (const sections of Object.values(myFichasCurrent)) {
    for (const entry of sections.episode?.pending || []) if (!entry.isFolder && entry.id === titleId) change(entry);
  }
}
