import type { DateRecord } from "../../titles/records";
import { clockTime, DAY } from "../dayRules";
import type { SaidMessage } from "../records";

const shortDate = new Intl.DateTimeFormat("es-ES", { day: "numeric", month: "short", year: "numeric" });

/** So far the device's clock may be wrong, too. */
const JUST_NOW = 5 * 60;

/** The date of a chat's last message in its row; nothing while it has none. */
export function listDate(date: Partial<DateRecord>, now: number): string | undefined {
  if (!date.unix) return undefined;
  const age = now - date.unix;
  if (age > 2 * DAY) return date.text;
  return age > DAY ? date.nowDiff : date.hour;
}

/** The same for a message that has come by itself, perhaps hours late: of its date it tells the hour and no words. */
export function arrivalDate({ unix, hour }: SaidMessage["date"], now: number, dateOffset: number): string {
  if (now - unix < JUST_NOW) return "Ahora";
  const day = shortDate.format(unix * 1000);
  return listDate({ unix, hour: hour || clockTime(unix, dateOffset), nowDiff: day, text: day }, now)!;
}
