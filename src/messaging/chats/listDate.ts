import type { DateRecord } from "../../titles/records";

const DAY = 24 * 60 * 60;

/** The date of a chat's last message in its row; nothing while it has none. */
export function listDate(date: Partial<DateRecord>, now: number): string | undefined {
  if (!date.unix) return undefined;
  const age = now - date.unix;
  if (age > 2 * DAY) return date.text;
  return age > DAY ? date.nowDiff : date.hour;
}
