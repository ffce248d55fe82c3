import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import type { PageIndex } from "../../app/types";
import type { SeriesEpisodes } from "./endpoints";

export const steps = { sites: 1, channels: 2, series: 3, seasons: 4 } as const;

export interface OnboardingPageData {
  /** The step that is shown. */
  tab: number;
  /** The first two steps have their tiles. */
  hasTiles: boolean;
  /** A change of step is under way. */
  going: boolean;
  /** The choices are being saved. */
  ending: boolean;
  /** The seasons of the selected series; absent until they have come for the selection as it is now. */
  episodes?: SeriesEpisodes[];
  searchFichas: number[];
  /** In the order of selection. */
  selectFichas: number[];
  /** The last season seen of each series. */
  selectSeasons: Record<number, number>;
}

export const freshData = (): OnboardingPageData => ({
  tab: steps.sites,
  hasTiles: false,
  going: false,
  ending: false,
  episodes: undefined,
  searchFichas: [],
  selectFichas: [],
  selectSeasons: {},
});

/** An onboarding page: its data, which its load has filled, and its parts, for as long as they are in the document. */
export interface Onboarding {
  index: PageIndex;
  data: OnboardingPageData;
  root: HTMLElement;
  part<Found extends HTMLElement>(selector: string): Found;
}

export function currentOnboarding(): Onboarding | undefined {
  const data = pageData("onboarding") as OnboardingPageData | undefined;
  const root = document.querySelector<HTMLElement>(".mainPage .onboarding");
  if (!data || !root) return undefined;
  return { index: mirvela.currentPageData.index, data, root, part: (selector) => root.querySelector(selector)! };
}

/** An operation of the onboarding's markup; a tap on a page that is sliding away does nothing. */
export const onPage =
  <Values extends unknown[]>(operation: (page: Onboarding, ...values: Values) => void) =>
  (...values: Values): void => {
    const page = currentOnboarding();
    if (page) operation(page, ...values);
  };
