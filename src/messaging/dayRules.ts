export const DAY = 24 * 60 * 60;

/** The user's time of day, as the service would write it. */
export const clockTime = (unix: number, dateOffset: number): string =>
  new Date((unix + dateOffset) * 1000).toISOString().slice(11, 16);

/** The user's day, counted from the epoch. */
export const dayOf = (unix: number, dateOffset: number): number => Math.floor((unix + dateOffset) / DAY);

const dates = new Intl.DateTimeFormat("es-ES", { dateStyle: "long", timeZone: "UTC" });

export const dayText = (day: number, today: number): string => (day < today ? dates.format(day * DAY * 1000) : "Hoy");
