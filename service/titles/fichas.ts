/*
 * Turns catalogue titles, episodes and offers into the records that the app receives, adding the
 * current averages and what the viewing user has marked, rated and seen. The clock in the state
 * decides what is out: releasedEpisodes filters by it, and both toFicha and pendingEpisode build
 * on that list. Offers go through toAvailability, which puts them in the user's order of sites
 * first. Without a user the personal fields fall back to empty values, and no episode is pending.
 */
import type { Availability, Episode, Ficha, NotReleased, SiteAddresses } from "../../src/titles/records.ts";
import type { EpisodeData } from "../catalogue/seasons.ts";
import { episodeText } from "../catalogue/seasons.ts";
import { siteWithId } from "../catalogue/sites.ts";
import { kinds, type Offer, type Title } from "../catalogue/title.ts";
import { coverImage, posterImage, siteImage } from "../pictures/images.ts";
import { posterColor } from "../pictures/posters.ts";
import type { State } from "../server/state.ts";
import { webPage } from "../server/webSite.ts";
import type { User } from "../users/users.ts";

/** The catalogue's titles as the records that the app knows, with what one user thinks of them. */
export interface Viewer {
  state: State;
  user?: User;
}

export const kindNames = { [kinds.series]: "Serie", [kinds.film]: "Película", [kinds.documentary]: "Documental" };

export const pageOf = ({ id, name }: Title): string => webPage(name, `f${id}`);

/** A title as lists carry it. */
export function toFicha(title: Title, viewer: Viewer): Ficha {
  const { state, user } = viewer;
  const { id, kind, name, year } = title;
  // Three fields share this list, so they agree with each other: with five episodes of which four
  // are out and three of those seen, the counts are 4 and 3. An id of 0 means that nothing is out
  // yet.
  const released = releasedEpisodes(title, state);
  return {
    id,
    title: name,
    originalTitle: name,
    poster: posterImage(id),
    cover: coverImage(id),
    posterColor: posterColor(title),
    ...state.scores.of("title", title),
    isSerie: kind === kinds.series,
    type: kindNames[kind],
    year,
    url: pageOf(title),
    lastAvailableEpisode: released.at(-1)?.id ?? 0,
    availableEpisodes: released.length,
    availableIn: toAvailability(title.offers, user),
    user: {
      marked: user?.library.marks.get(id)?.mark ?? "",
      rating: user?.library.titleScores.get(id) ?? 0,
      viewedAvailableEpisodes: user ? released.filter((episode) => user.library.viewedEpisodes.has(episode.id)).length : 0,
    },
  };
}

export function releasedEpisodes(title: Title, { catalogue, clock }: State): EpisodeData[] {
  const now = clock.now();
  // An episode dated exactly now is already out. The filter keeps the catalogue's order, on which
  // the last available and the first pending episode depend.
  return catalogue.episodesOf(title).filter((episode) => episode.date <= now);
}

/** The first released episode that the user has not seen. */
export const pendingEpisode = (title: Title, { state, user }: Viewer): EpisodeData | undefined =>
  user && releasedEpisodes(title, state).find((episode) => !user.library.viewedEpisodes.has(episode.id));

/**
 * Episodes have no offers of their own: one that is out takes those of its title, a later one gets
 * an empty list.
 */
export function toEpisode(data: EpisodeData, title: Title, { state, user }: Viewer): Episode {
  const { id, season, number, name, date } = data;
  return {
    id,
    fichaId: title.id,
    season,
    episode: number,
    episodeText: episodeText(data),
    name,
    date: state.clock.date(date, true),
    ...state.scores.of("episode", data),
    availableIn: date <= state.clock.now() ? toAvailability(title.offers, user) : [],
    user: { viewed: user?.library.viewedEpisodes.has(id) ?? false, rating: user?.library.episodeScores.get(id) ?? 0 },
  };
}

const euros = new Intl.NumberFormat("es-ES", { style: "currency", currency: "EUR" });

/**
 * Prices are in euros, not cents; a price of 0 gives an empty text, just like a missing one.
 */
export const priceText = ({ price }: Offer): string => (price ? euros.format(price) : "");

/** Offers in the user's own order of sites. */
export function toAvailability(offers: Offer[], user?: User): Availability[] {
  return inOrderOf(user, offers).map((offer) => ({
    id: offer.site,
    name: siteWithId(offer.site)?.name ?? "",
    price: priceText(offer),
    image: siteImage(offer.site),
    user: { hide: user?.hiddenSites.has(offer.site) ?? false },
  }));
}

export function inOrderOf(user: User | undefined, offers: Offer[]): Offer[] {
  // This hands back the caller's own array, so the result must not be changed in place.
  if (!user?.siteOrder.length) return offers;
  // A listed site ranks by its position and any other from 1000 on, with the id as a fraction to
  // break ties. With the order [8, 3], site 8 gets 1.008, site 3 gets 2.003 and site 5 gets
  // 1000.005. Ids must stay below 1000, or the fraction would reach into the next place.
  const place = ({ site }: Offer): number => (user.siteOrder.indexOf(site) + 1 || 1000) + site / 1000;
  return [...offers].sort((one, other) => place(one) - place(other));
}

/** Where a site shows a title or one of its episodes. */
export function siteAddresses(siteId: number, titleId: number, episodeId: number): SiteAddresses {
  // Episode 0 stands for the title itself: site 3 and title 12 give "3/12", and with episode 40
  // "3/12/40".
  const path = `${siteId}/${titleId}${episodeId ? `/${episodeId}` : ""}`;
  return { url: `https://sitios.example/${path}`, urlAndroid: "", urlIos: "" };
}

/** Why a title can't be rated yet; nothing once it is out. */
export function notReleased(title: Title, { state }: Viewer): NotReleased | undefined {
  if (title.released <= state.clock.now()) return undefined;
  // For a title without episodes, first is undefined and so is the episode in the answer.
  const [first] = state.catalogue.episodesOf(title);
  return {
    date: state.clock.date(title.released),
    year: title.year,
    episode: first && { id: first.id, season: first.season, episodeText: episodeText(first) },
  };
}
