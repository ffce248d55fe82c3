import type { AirDate, Link } from "../../../src/detail/info/records.ts";
import { countryWithId, SPAIN } from "../../catalogue/countries.ts";
import { linkImage } from "../../pictures/images.ts";
import { DAY } from "../../server/clock.ts";
import type { State } from "../../server/state.ts";

/** Where and when something came out: at home first, then every few weeks in one more country. */
export function airDatesOf(released: number, country: number, type: string, { clock }: State): AirDate[] {
  const countries = [...new Set([country, SPAIN, 5, 6])];
  return countries.flatMap((id, i) => {
    const { text, nowDiff = "" } = clock.date(released + i * 21 * DAY);
    const languages = id === SPAIN && i ? ["Castellano", "V.O.S."] : [i ? "Español" : "Original"];
    return languages.map((lang) => ({ country: countryWithId(id).name, lang, text, nowDiff, type }));
  });
}

/** The pages that other sites have at `path`. */
export const linksTo = (path: string, names: string[]): Link[] =>
  names.map((name) => ({ name, link: `https://${name.toLowerCase()}.example/${path}`, image: linkImage(name) }));
