import type { SourceName } from "../../../app/api/sources";
import { mirvela } from "../../../app/mirvela";
import { offerReload } from "../../../app/pages/offerReload";
import { pageContent } from "../../../app/pages/onPage";
import { actions } from "../../../ui/actions";
import { settingsChannelsShow, settingsVodShow } from "./choices";
import { freshCatalogues } from "./freshCatalogues";

/** An older catalogue would save older choices over newer ones: the tiles wait for a fresh one. */
function openChoice(catalogue: SourceName, show: (place: Element) => void): void {
  const { index } = mirvela.currentPageData;
  const draw = () => {
    const content = pageContent(index);
    // "Recargar" must not undo what isn't saved yet.
    if (content && !content.querySelector(".tiles")) show(content);
  };
  // An answer may be older than a save under way, which returns into the catalogue right after it.
  const drawNext = () => queueMicrotask(draw);
  if (freshCatalogues.loadSettingsComponents && mirvela.getSource(catalogue)) draw();
  else mirvela.getApiSources([catalogue], drawNext, true, () => offerReload(index), true);
}

export const sitesPage = {
  load: (): void => openChoice("vod_sites", settingsVodShow),
  goBack: (): void => actions.sortItemsEvents(),
};
export const channelsPage = { load: (): void => openChoice("channels", settingsChannelsShow) };
