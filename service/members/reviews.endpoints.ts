/*
 * Lists the latest reviews of titles and episodes, newest first, filtered by switches that are
 * remembered per user. settingsOf() decides which switches apply, isWanted() tests each stored
 * comment against them, and the page that results goes out with the settings used, so that the app
 * can show them. The wish to see friends alone is not part of the settings: it is read from each
 * request and never saved.
 */
import type { ReviewFilters } from "../../src/community/members/endpoints.ts";
import { toCommentWithSubject } from "../community/commentRecords.ts";
import { commentSections, commentsOf, type StoredComment, scoreOf } from "../community/comments.ts";
import { isTypeMarked } from "../discovery/typeMarked.ts";
import { type CallOf, get } from "../server/endpoint.ts";
import { part } from "../server/part.ts";
import type { User } from "../users/users.ts";

type ReviewsCall = CallOf<"latest_reviews">;
type Settings = Required<Omit<ReviewFilters, "onlyFriends">>;

/**
 * Shared by everyone without saved settings, so it must not be changed in place.
 */
const usual: Settings = { onlyFeatured: 1, includeEpisodes: 0, onlyMine: 0, fichaType: [1, 2, 3], typeMarked: [] };
const savedOf = part(() => new Map<User, Settings>());

/** A request without switches goes by the user's saved settings; any other replaces them. */
function settingsOf(call: ReviewsCall): Settings {
  const { state, user } = call;
  // The presence of onlyFeatured stands for all the switches: if it is missing, the others in the
  // request are ignored.
  if (!call.has("onlyFeatured")) return (user && savedOf(state).get(user)) ?? usual;
  const settings = {
    onlyFeatured: call.number("onlyFeatured"),
    includeEpisodes: call.number("includeEpisodes"),
    onlyMine: call.number("onlyMine"),
    fichaType: call.numbers("fichaType").filter(Boolean),
    typeMarked: call.list("typeMarked"),
  };
  // Visitors without a session get their switches applied, but nothing is kept for them.
  if (user) savedOf(state).set(user, settings);
  return settings;
}

function isWanted(review: StoredComment, settings: Settings, call: ReviewsCall): boolean {
  const { state, user } = call;
  const { section, pageId, by } = review;
  const episode = section === commentSections.episode && settings.includeEpisodes ? state.catalogue.episode(pageId) : undefined;
  // An episode review is judged by the title it belongs to. With episodes switched off, or in any
  // other section, the lookup uses id 0 and relies on finding no title, which drops the review
  // below.
  const title = state.catalogue.title(section === commentSections.title ? pageId : (episode?.titleId ?? 0));
  if (!title || review.parent || review.hidden || review.deleted || (user && state.relations.blocks.has(user, by))) return false;
  // Each switch that is off lets everything through, and an empty fichaType admits every kind. A
  // featured review is one whose score is at least 5.
  return (
    (!settings.onlyFeatured || scoreOf(review) >= 5) &&
    (!settings.fichaType.length || settings.fichaType.includes(title.kind)) &&
    (!settings.onlyMine || isTypeMarked(settings.typeMarked, call, title, episode)) &&
    (!call.flag("onlyFriends") || state.relations.areFriends(call.account, by))
  );
}

get("latest_reviews", "v1", (call) => {
  const userSettings = settingsOf(call);
  const reviews = commentsOf(call.state).all.filter((review) => isWanted(review, userSettings, call));
  // The filter has made a new array, so sorting here leaves the stored comments in their order.
  const { items, pagination } = call.page(reviews.sort((one, other) => other.time - one.time));
  return { result: { reviews: items.map((review) => toCommentWithSubject(review, call)), userSettings }, pagination };
});
