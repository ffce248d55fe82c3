/*
 * Serves the reference lists behind the filters: sites, genres, countries, years and channels.
 * Sites and channels also carry the asking user's settings, with defaults when nobody is signed
 * in; the others are the same for everyone.
 */
import type { TvChannel, VodSite } from "../../src/filters/records.ts";
import { channels } from "../catalogue/channels.ts";
import { countries } from "../catalogue/countries.ts";
import { genres } from "../catalogue/genres.ts";
import { sites } from "../catalogue/sites.ts";
import { FIRST_YEAR } from "../catalogue/years.ts";
import { channelImage, flagImage, siteCover, siteImage } from "../pictures/images.ts";
import { get } from "../server/endpoint.ts";
import type { User } from "../users/users.ts";

/** The lists that the app keeps for a day and more, and that many screens choose from. */

get("vod_sites", "v1", ({ user }) => ({ result: sitesOf(user) }));

get("genres", "v1", () => ({ result: genres }));

get("countries", "v1.1", () => ({
  result: countries.map(({ id, name, iso }) => ({ id, name, flag: flagImage(iso) })),
}));

// The clock counts seconds and `Date` wants milliseconds. The range runs to the end of next year,
// leaving room for announced titles.
get("year_range", "v1", ({ state }) => ({
  result: { min: FIRST_YEAR, max: new Date(state.clock.now() * 1000).getFullYear() + 1 },
}));

get("channels", "v1", ({ user }) => ({ result: channelsOf(user) }));

function sitesOf(user?: User): VodSite[] {
  // Sites that the user has ordered come first, in that order; the rest follow as in the
  // catalogue. With ten sites and an order of [5], site 5 gets 0 and the catalogue's first site
  // gets 10.
  const place = ({ id }: { id: number }): number => {
    const own = user?.siteOrder.indexOf(id) ?? -1;
    return own < 0 ? sites.length + sites.findIndex((site) => site.id === id) : own;
  };
  // Copied because `sort` would otherwise reorder the shared catalogue list for everybody.
  return [...sites]
    .sort((one, other) => place(one) - place(other))
    .map(({ id, name, aboutToExpire }) => ({
      id,
      name,
      image: siteImage(id),
      cover: siteCover(id),
      aboutToExpire,
      user: { hide: user?.hiddenSites.has(id) ?? false, notifications: !user?.silentSites.has(id) },
    }));
}

/**
 * Without a user no channel is hidden, so each counts as the user's own.
 */
function channelsOf(user?: User): TvChannel[] {
  return channels.map(({ id, name }) => ({
    id,
    name,
    image: channelImage(id),
    userChannel: !user?.hiddenChannels.has(id),
  }));
}
