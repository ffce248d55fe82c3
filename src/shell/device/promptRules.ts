const DAY = 86400;

/** What the store remembers of the rating prompt, all whole numbers. */
export interface RatingMemory {
  installationDate: number;
  openTimes: number;
  ratingAppShownDate: number;
  /** The number of starts at which the user wanted to be reminded later; 0 for never again. */
  ratingAppShownRememberLater: number;
  ratingAppShownRememberLaterTimes: number;
  ratingAppShownVersion: number;
}

/** Asks after two weeks and eight starts; after "later" up to three times more, each a month and some starts on. */
export function isRatingDue(memory: RatingMemory, now: number): boolean {
  const { installationDate, openTimes, ratingAppShownDate, ratingAppShownRememberLaterTimes } = memory;
  // Answers of an earlier version of the prompt count as "later".
  const remindAt = memory.ratingAppShownVersion === 2 ? memory.ratingAppShownRememberLater : 1;
  const isUsed = installationDate > 0 && now - installationDate > 14 * DAY && openTimes > 7;
  if (!isUsed || !ratingAppShownDate) return isUsed;
  return remindAt > 0 && now - ratingAppShownDate > 27 * DAY && openTimes - remindAt > 2 && ratingAppShownRememberLaterTimes < 4;
}

/** The year's summary is offered in the first two weeks of the next one. */
export function summarySeason(today: Date): { year: number } | false {
  return today.getMonth() === 0 && today.getDate() <= 14 && { year: today.getFullYear() };
}

/** Whether a user has been there long enough for a summary. */
export const hasHistory = (registered: number, now: number): boolean => now - registered > 90 * DAY;

/**
 * Whether links to paid films stay closed: once the service has said so, for two weeks, unless it asks to decide again.
 */
export function isRestricted(
  confirmed: number,
  now: number,
  { active, forceDisableLocal }: { active: boolean; forceDisableLocal: boolean },
  isDebugger: boolean,
): { restricted: boolean; decidedNow: boolean } {
  const decidedNow = !confirmed || confirmed + 14 * DAY < now || forceDisableLocal;
  return { restricted: !decidedNow || !active || isDebugger, decidedNow };
}
