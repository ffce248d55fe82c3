import { listOf, optional, recordOf, toFlag, toNumber, toText } from "../../app/api/door";
import type { AvailabilityGroup, AvailabilitySite, DateRecord, OfferPrice, OfferType } from "../../titles/records";
import { hexColor } from "../../ui/content/picture";

/** The shop for discs, whose offer leads to the screen's own tab of editions. */
export const DISC_SHOP = 145;

const date = optional(recordOf<DateRecord>({ unix: toNumber }));

export const rightOffers = listOf(
  recordOf<AvailabilityGroup>({
    id: toNumber,
    sites: listOf(
      recordOf<AvailabilitySite>({
        id: toNumber,
        url: toText,
        urlAndroid: toText,
        urlIos: toText,
        urls: listOf(recordOf({ url: toText, title: toText })),
        user: recordOf({ hide: toFlag }),
        presale: toFlag,
        notYetAvailable: toFlag,
        notYetAvailableDate: date,
        expirationDate: date,
        types: listOf(
          recordOf<OfferType>({
            episodes: toNumber,
            prices: listOf(recordOf<OfferPrice>({ episodes: toNumber, qualityColor: toText })),
          }),
        ),
      }),
    ),
  }),
);

export const allSites = (groups: AvailabilityGroup[]): AvailabilitySite[] => rightOffers(groups).flatMap(({ sites }) => sites);

/** The ids of the sites that the user doesn't want to see. */
export const hiddenSites = (groups: AvailabilityGroup[]): Set<number> =>
  new Set(allSites(groups).flatMap(({ id, user }) => (user.hide ? [id] : [])));

/** What a tap on a site's row does, besides being counted. `restricted`: this phone may not link to paid offers. */
export function rowKind(site: AvailabilitySite, groupId: number, restricted: boolean): "links" | "discs" | "restricted" | "link" {
  if (site.urls?.length) return "links";
  if (site.id === DISC_SHOP) return "discs";
  return restricted && groupId !== 1 && groupId !== 4 ? "restricted" : "link";
}

/** The one remark behind a site's name. */
export function noteOf({ name, presale, notYetAvailable, notYetAvailableDate, expirationDate }: AvailabilitySite): string {
  const from = notYetAvailableDate?.unix ? notYetAvailableDate.longText : "";
  if (presale) return from ? `En preventa. ${from}` : "En preventa";
  if (notYetAvailable) return from ? `Próximamente. ${from}` : `Todavia no disponible en ${name}`;
  return (expirationDate?.unix && expirationDate.longText) || "";
}

/**
 * One kind of offer as it is read. Its episodes are counted once, or before each price where the prices cover other numbers.
 * A total of 0 is not known.
 */
export function kindLine({ nameMin, episodes, prices }: OfferType, total: number) {
  const count = (some?: number) => (some ? `${some}${total ? ` / ${total}` : ""} cap` : "");
  const episodesEqual = prices.every((price) => price.episodes === episodes);
  return {
    label: prices.length || episodes ? `${nameMin}:` : nameMin,
    count: episodesEqual ? count(episodes) : "",
    prices: prices.map((price) => ({
      ...price,
      count: episodesEqual ? "" : count(price.episodes),
      qualityColor: hexColor(price.qualityColor),
    })),
  };
}
