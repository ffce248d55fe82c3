import type { DateRecord } from "../../src/titles/records.ts";

const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** The service's time, which tests may set. */
export class Clock {
  /** Seconds that the service is ahead of the machine. */
  private ahead: number;
  /** First second of the day around which broadcasts, new episodes and releases lie. */
  readonly today: number;

  constructor(time: number) {
    this.ahead = time - Date.now() / 1000;
    this.today = startOfDay(time);
  }

  now(): number {
    return Math.round(Date.now() / 1000 + this.ahead);
  }

  advance(seconds: number): void {
    this.ahead += seconds;
  }

  date(unix: number, withHour = false): DateRecord {
    const now = this.now();
    return {
      unix,
      text: shortDate.format(unix * 1000).replaceAll(" de ", " "),
      longText: longDate.format(unix * 1000),
      hour: withHour ? hourText(unix) : "",
      nowDiff: distance(unix - now),
      reached: unix <= now,
    };
  }
}

const shortDate = new Intl.DateTimeFormat("es-ES", { day: "numeric", month: "short", year: "numeric" });
const longDate = new Intl.DateTimeFormat("es-ES", { day: "numeric", month: "long", year: "numeric" });
const hours = new Intl.DateTimeFormat("es-ES", { hour: "2-digit", minute: "2-digit" });

export const hourText = (unix: number): string => hours.format(unix * 1000);

export function startOfDay(unix: number): number {
  const day = new Date(unix * 1000);
  return day.setHours(0, 0, 0, 0) / 1000;
}

const steps: [seconds: number, one: string, many: string][] = [
  [365 * DAY, "año", "años"],
  [30 * DAY, "mes", "meses"],
  [DAY, "día", "días"],
  [HOUR, "hora", "horas"],
  [MINUTE, "minuto", "minutos"],
  [1, "segundo", "segundos"],
];

/** A distance in time in its largest unit: "en 3 días", "Hace 12 minutos". */
export function distance(seconds: number): string {
  const length = Math.max(1, Math.abs(seconds));
  const [unit, one, many] = steps.find(([unit]) => length >= unit)!;
  const count = Math.floor(length / unit);
  return `${seconds > 0 ? "en" : "Hace"} ${count} ${count === 1 ? one : many}`;
}
