/** A floating tab as this device has it, ahead of the service. */
export interface Tab {
  /** Its group in the bubble. It is there before the service has given the tab an id, and is never used again. */
  readonly index: number;
  id?: number;
  owner: number;
  /** Who has added each title, by the title's id, in the bubble's order. */
  titles: Map<number, number>;
  /** Titles that were just added (true) or removed (false): answers that may not know of it yet don't count for them. */
  held: Map<number, boolean>;
  /** Removed titles that the service has not been told of. */
  removals: Set<number>;
  /** Titles whose adding has failed. Whoever adds one again tells the service again. */
  lost: Set<number>;
  /** The service has been asked to make it. If no answer comes, only its list of tabs tells whether it has. */
  making?: "asked" | "unknown";
  /** Answers that are on their way may not know of the tab yet. */
  isNew?: boolean;
  /** It has changed while its screen wasn't in front. */
  isChanged?: boolean;
}

/** The open tabs by their index, the oldest first. */
export const floatTabs = new Map<number, Tab>();

/** The store's name for the tabs that the service hadn't made when the user left the app. */
export const newTabsKey = "newFloatTabs";

export const screenKey = (index: number): string => `tabs_fichas--${index}`;
