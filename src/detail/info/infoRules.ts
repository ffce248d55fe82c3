import type { PublicChatSummary } from "../../messaging/records";
import type { AirDate } from "./records";

export const messagesText = ({ messagesLastWeek, totalMessages }: PublicChatSummary): string => {
  const count = messagesLastWeek || totalMessages;
  return `${count} ${count === 1 ? "mensaje" : "mensajes"} ${messagesLastWeek ? "en la última semana" : "en total"}`;
};

/** The countries in the order in which they first appear, each with its dates. */
export function fichaAirDatesPrepare(dates: AirDate[]): { country: string; langs: AirDate[] }[] {
  const countries = [...new Set(dates.map(({ country }) => country))];
  return countries.map((country) => ({ country, langs: dates.filter((date) => date.country === country) }));
}

/** All that a link tells of its site, for those who can't see the logo. */
export const siteName = (link: string): string => /^\w+:\/\/(?:www\.)?([^/?#]+)/.exec(link)?.[1] ?? "Enlace";

/** As many columns as come closest to that width each. */
export const columnsFor = (room: number, width: number): number => Math.max(1, Math.round(room / width));
