/*
 * Derives a title's disc editions from the one offer that the disc shop has for it; without that
 * offer there are none. `editionsOf` makes a section per format, and `editionCount` flattens them
 * to count those that include a given season. Complete sets match any season, so a series in two
 * formats counts 4 editions for season 1 but 2 for season 2.
 */
import type { DvdEdition, DvdSection } from "../../../src/detail/dvd/records.ts";
import { discShop } from "../../catalogue/sites.ts";
import type { Title } from "../../catalogue/title.ts";
import { posterImage, siteImage } from "../../pictures/images.ts";
import { DAY } from "../../server/clock.ts";
import type { State } from "../../server/state.ts";
import { priceText } from "../../titles/fichas.ts";

const formats = [
  { format: "DVD", quality: "SD", extra: 0 },
  { format: "Blu-ray", quality: "Full HD 1080p", extra: 5 },
  { format: "Blu-ray 4K", quality: "Ultra HD 2160p", extra: 14 },
];

/** The discs of a title that the shop offers: in every format up to the offer's quality, the best one still to come. */
export function editionsOf(title: Title, { clock }: State): DvdSection[] {
  const offer = title.offers.find(({ site }) => site === discShop.id);
  if (!offer) return [];
  // A series comes as a complete set and as season 1 alone; a film has a single edition without
  // season numbers.
  const held: DvdEdition["seasons"][] = title.run ? [{ all: true }, { all: false, start: 1, end: 1 }] : [{ all: false }];
  // The position of the quality decides how many formats are taken: "hd" is at 1, so the first
  // two. The third, at `i` 2, is the steelbook that goes on sale 20 days from today. Format and
  // set both raise the price: from an offer of 10, the complete 4K set costs 10 + 14 + 20 = 44.
  return formats.slice(0, ["sd", "hd", "4k"].indexOf(offer.quality) + 1).map(({ format, quality, extra }, i) => ({
    section: i + 1,
    dvd: held.map((seasons, j) => ({
      link: `https://tienda.example/${title.id}/${i}${j}`,
      image: posterImage(title.id),
      title: title.name,
      subTitle: i === 2 || seasons.all ? "Edición para coleccionistas" : "Edición sencilla",
      format,
      seasons,
      steelbook: i === 2,
      quality,
      in3d: false,
      goesOnSale: clock.date(i === 2 ? clock.today + 20 * DAY : title.released),
      site: { name: "La Discoteca", image: siteImage(discShop.id) },
      price: priceText({ ...offer, price: offer.price + extra + (seasons.all ? 20 : 0) }),
    })),
  }));
}

/** How many editions there are of a title, or with one of its seasons. */
export const editionCount = (title: Title, state: State, season?: number): number =>
  editionsOf(title, state)
    .flatMap(({ dvd }) => dvd)
    .filter(({ seasons }) => season === undefined || seasons.all || seasons.start === season).length;
