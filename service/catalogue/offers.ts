/*
 * Draws the offers for a title: chance decides which sites have it, and only then are kind,
 * quality, price and expiry drawn for those kept. All draws come from the caller's generator, so
 * their order decides the outcome.
 */
import { DAY } from "../server/clock.ts";
import type { Random } from "./random.ts";
import { discShop, type SiteEntry, sites } from "./sites.ts";
import type { Offer, Quality } from "./title.ts";

const prices: Record<string, number[]> = {
  rent: [0.99, 1.99, 2.99, 3.99, 4.99],
  buy: [4.99, 7.99, 9.99, 11.99, 13.99],
  phy_buy: [6.95, 9.95, 12.95, 17.95, 24.95],
};

const qualities: Quality[] = ["sd", "hd", "hd", "hd", "4k"];

/** Where a title can be seen; `reach` above 1 makes it easier to find than most. */
export function makeOffers(random: Random, released: number, today: number, reach = 1): Offer[] {
  const isOut = released < today;
  // Before release the probability is 0, which no draw can fall below, so the list comes out
  // empty.
  return [...sites, discShop]
    .filter((site) => random.chance(isOut ? site.reach * reach : 0))
    .map((site) => makeOffer(random, site, today));
}

export function makeOffer(random: Random, site: SiteEntry, today: number): Offer {
  // With two kinds the first wins in 0.7 + 0.3 / 2 = 85% of cases.
  const kind = random.chance(0.7) ? site.kinds[0]! : random.pick(site.kinds);
  const quality = random.pick(qualities);
  return {
    site: site.id,
    kind,
    quality,
    hdr: quality === "4k" && random.chance(0.6),
    price: prices[kind] ? random.pick(prices[kind]) : 0,
    expires: site.aboutToExpire && random.chance(0.12) ? today + random.int(2, 300) * DAY : 0,
  };
}
