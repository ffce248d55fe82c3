/** Tabs that the service hasn't made yet outlive the app in the store. */
import { mirvela } from "../../app/mirvela";
import { platform } from "../../platform";
import { fichasJs } from "../fichasJs";
import type { AddedFicha } from "../records";
import { askForTabs, openTab } from "./tabModel";
import { localTitles } from "./tabSharing";
import { floatTabs, newTabsKey } from "./tabState";

/** It is there only while the user is away, since the app may end then. */
interface NewTabs {
  userId: number;
  tabs: { titles: AddedFicha[]; held: [titleId: number, isAdded: boolean][] }[];
}

function takeStoredTabs(): NewTabs | null {
  const stored = mirvela.getData(newTabsKey);
  if (stored) mirvela.setData(newTabsKey, null);
  return stored;
}

function restoreNewTabs(): void {
  const { userId = 0, tabs = [] } = takeStoredTabs() ?? {};
  for (const { titles, held } of userId === mirvela.user?.id ? tabs : []) {
    fichasJs.setFichasData(titles.filter(({ id }) => !fichasJs.fichasData[id]));
    const tab = openTab({ owner: userId, titles: new Map(titles.map(({ id, by }) => [id, by])) });
    Object.assign(tab, { held: new Map(held), making: "unknown" });
    askForTabs();
  }
}
restoreNewTabs();

platform.app.onPause(() => {
  const tabs = [...floatTabs.values()].filter(({ making }) => making);
  const kept = tabs.map((tab) => ({ titles: localTitles(tab), held: [...tab.held] }));
  if (kept.length) mirvela.setData(newTabsKey, { userId: mirvela.user!.id, tabs: kept });
});
platform.app.onResume(takeStoredTabs);
