import type { OptionalIndex } from "../types";

/** Every page by its name. Each subsystem adds its own in its `pages.ts`. */
// biome-ignore lint/suspicious/noEmptyInterface: its owners extend it
export interface Screens {}

/**
 * What a page is opened with, and what it keeps while it is open. `false` stands for no parameters: a page that can do without
 * its own declares them as `{ … } | false`.
 */
export interface Screen<Parameters extends object | false = false, Data extends object = object> {
  parameters: Parameters;
  data: Data;
}

/** What mechanisms such as lists and filters keep in the data of any page. Each adds its own fields, all optional. */
// biome-ignore lint/suspicious/noEmptyInterface: its owners extend it
export interface SharedData {}

export type PageName = keyof Screens;
export type ParametersOf<Name extends PageName> = Screens[Name]["parameters"];
/** A page's data starts empty, and fills as its answers come. */
export type DataOf<Name extends PageName> = Partial<Screens[Name]["data"]> & SharedData;

/** The pages that their name alone opens. */
export type BarePage = { [Name in PageName]: false extends ParametersOf<Name> ? Name : never }[PageName];

/** `index` and `noHistory` refill a page that had been emptied. */
export type HowToOpen = [index?: OptionalIndex, noHistory?: boolean, options?: { upAnimation?: boolean; data?: SharedData }];

type CallWithParameters = {
  [Name in PageName]: [ParametersOf<Name>] extends [false]
    ? never
    : [page: Name, historyKey: string | false, parameters: ParametersOf<Name>, ...how: HowToOpen];
}[PageName];

/** The arguments of `loadPage`. They are a union and no generic, so that an action that names it is checked too. */
export type PageCall = [page: BarePage, historyKey?: string | false, parameters?: false, ...how: HowToOpen] | CallWithParameters;
