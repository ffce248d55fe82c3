import type { OfferFilter } from "../../../src/filters/records.ts";
import type { AvailabilityGroup, AvailabilitySite, OfferKind, OfferType } from "../../../src/titles/records.ts";
import { siteWithId } from "../../catalogue/sites.ts";
import type { Offer, Title } from "../../catalogue/title.ts";
import { siteCover } from "../../pictures/images.ts";
import { distance } from "../../server/clock.ts";
import { inOrderOf, priceText, siteAddresses, type Viewer } from "../../titles/fichas.ts";

const groups: { id: number; name: string; kinds: OfferFilter[] }[] = [
  { id: 1, name: "Suscripción", kinds: ["sub"] },
  { id: 4, name: "Gratis", kinds: ["free", "ads", "reg"] },
  { id: 2, name: "Alquiler y compra", kinds: ["rent", "buy"] },
  { id: 3, name: "Formato físico", kinds: ["phy_buy"] },
];

const shortNames: Record<OfferKind, string> = {
  empty: "n/a",
  sub: "Sus",
  free: "Gra",
  rent: "Alq",
  buy: "Com",
  phy_buy: "Fís",
  reg: "Reg",
};

/** The site that has a page for each version of a title. */
const CINECLUB = 10;

/** What is on offer: so many `episodes` of a series or a season, or the one with `episodeId`. */
interface Part {
  episodes?: number;
  episodeId?: number;
}

/** The `availableIn` of the detail screens. */
export function offerGroups(title: Title, viewer: Viewer, part: Part = {}): AvailabilityGroup[] {
  const offers = inOrderOf(viewer.user, title.offers);
  return groups
    .map(({ id, name, kinds }) => ({
      id,
      name,
      sites: offers.filter(({ kind }) => kinds.includes(kind)).map((offer) => toSite(offer, title, viewer, part)),
    }))
    .filter(({ sites }) => sites.length);
}

function toSite(offer: Offer, title: Title, { state, user }: Viewer, { episodes, episodeId = 0 }: Part): AvailabilitySite {
  const { site, expires } = offer;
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
    expirationDate: left > 0 ? { ...state.clock.date(expires), longText: `Expira ${distance(left)}` } : { unix: 0, text: "" },
    types: [toType(offer, episodes)],
  };
}

function toType(offer: Offer, episodes?: number): OfferType {
  const id = offer.kind === "ads" ? "free" : offer.kind;
  const quality = offer.quality.toUpperCase() + (offer.hdr ? " HDR" : "");
  return { id, nameMin: shortNames[id], episodes, prices: [{ episodes, quality, price: priceText(offer) }] };
}
