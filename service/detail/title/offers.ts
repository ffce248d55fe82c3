import type { OfferFilter } from "../../../src/filters/records.ts";
import type { AvailabilityGroup, AvailabilitySite, OfferType } from "../../../src/titles/records.ts";
import { offerShortNames } from "../../../src/titles/sheet/offerKinds.ts";
import { siteWithId } from "../../catalogue/sites.ts";
import type { Offer, Title } from "../../catalogue/title.ts";
import { siteCover } from "../../pictures/images.ts";
import { DAY, distance } from "../../server/clock.ts";
import { inOrderOf, priceText, siteAddresses, type Viewer } from "../../titles/fichas.ts";

const groups: { id: number; name: string; kinds: OfferFilter[] }[] = [
  { id: 1, name: "Suscripción", kinds: ["sub"] },
  { id: 4, name: "Gratis", kinds: ["free", "ads", "reg"] },
  { id: 2, name: "Alquiler y compra", kinds: ["rent", "buy"] },
  { id: 3, name: "Formato físico", kinds: ["phy_buy"] },
];

/** The site that has a page for each version of a title. */
const CINECLUB = 10;

const noDate = { unix: 0, text: "" };

/** What is on offer: so many `episodes` of a series or a season, or the one with `episodeId`. */
interface Part {
  episodes?: number;
  episodeId?: number;
}

/** The `availableIn` of the detail screens. */
export function offerGroups(title: Title, viewer: Viewer, part: Part = {}): AvailabilityGroup[] {
  const offers = inOrderOf(viewer.user, [...title.offers, ...announcedOffers(title, viewer)]);
  return groups
    .map(({ id, name, kinds }) => ({
      id,
      name,
      sites: offers.filter(({ kind }) => kinds.includes(kind)).map((offer) => toSite(offer, title, viewer, part)),
    }))
    .filter(({ sites }) => sites.length);
}

/** An offer that lists don't carry yet; `from` is 0 while the site names no date. */
type Announced = Offer & { from?: number };

/** What sites promise of a title that comes out within three months, or that is still in cinemas. */
function announcedOffers({ offers, released, inCinemas, run }: Title, { state }: Viewer): Announced[] {
  const untilOut = released - state.clock.now();
  if (!inCinemas && (untilOut <= 0 || untilOut > 90 * DAY)) return [];
  const from = run ? released : released + 100 * DAY;
  const usual = { quality: "hd", hdr: false, price: 0, expires: 0 } as const;
  const announced: Announced[] = [
    { ...usual, site: 1, kind: "sub", from },
    { ...usual, site: 5, kind: "sub", from: 0 },
    { ...usual, site: 3, kind: "buy", price: 13.99, from },
  ];
  return announced.filter(({ site }) => !offers.some((offer) => offer.site === site));
}

function toSite(offer: Announced, title: Title, { state, user }: Viewer, { episodes, episodeId = 0 }: Part): AvailabilitySite {
  const { site, kind, expires, from } = offer;
  const addresses = siteAddresses(site, title.id, episodeId);
  const versions = site === CINECLUB ? ["Doblada", "Versión original"] : [];
  const left = expires - state.clock.now();
  return {
    id: site,
    name: siteWithId(site)?.name ?? "",
    cover: siteCover(site),
    ...addresses,
    urls: versions.map((name, i) => ({ title: name, url: `${addresses.url}?v=${i}` })),
    user: { hide: user?.hiddenSites.has(site) ?? false },
    version: (title.id + site) % 7 === 3 ? "V.O.S." : "",
    presale: from !== undefined && kind === "buy",
    notYetAvailable: from !== undefined,
    notYetAvailableDate: from ? state.clock.date(from) : noDate,
    expirationDate: left > 0 ? { ...state.clock.date(expires), longText: `Expira ${distance(left)}` } : noDate,
    types: [offer, ...alsoForSale(offer)].map((each) => toType(each, episodes)),
  };
}

/** A shop that rents a title sells it too. */
const alsoForSale = (offer: Offer): Offer[] =>
  offer.kind === "rent" && siteWithId(offer.site)?.kinds.includes("buy")
    ? [{ ...offer, kind: "buy", price: offer.price + 7 }]
    : [];

function toType(offer: Offer, episodes?: number): OfferType {
  const id = offer.kind === "ads" ? "free" : offer.kind;
  const quality = offer.quality.toUpperCase() + (offer.hdr ? " HDR" : "");
  return { id, nameMin: offerShortNames[id], episodes, prices: [{ episodes, quality, price: priceText(offer) }] };
}
