/*
 * Builds the public profile of a member and the badge overview of the account itself. The profile
 * first settles how the visitor stands to the member, because a refusal for privacy carries that
 * too, and then gathers viewing totals, badges, friends, favourite persons and ratings from the
 * member's library and the shared state. The totals are computed anew on each request.
 */
import { titleOfEpisode } from "../catalogue/seasons.ts";
import { commentStats } from "../community/comments.ts";
import { favoritePersons } from "../discovery/favoritePersons.ts";
import { codes, found, get, refuse } from "../server/endpoint.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";
import { badgesOf, earned, seenFilms } from "./badges.ts";

/**
 * Must run from the largest unit to the smallest, as timeText() takes each one out of what the
 * larger ones left.
 */
const units: [minutes: number, one: string, many: string][] = [
  [525_600, "año", "años"],
  [43_200, "mes", "meses"],
  [1440, "día", "días"],
  [60, "hora", "horas"],
  [1, "minuto", "minutos"],
];

/** In its two largest units: "2 meses, 11 días". */
function timeText(minutes: number): string {
  let left = minutes;
  // Units with a count of zero drop out before the first two are taken, so the two shown need not
  // be neighbours: 43,260 minutes give "1 mes, 1 hora". Anything smaller is cut off, not rounded.
  const parts = units.flatMap(([unit, one, many]) => {
    const count = Math.floor(left / unit);
    left %= unit;
    return count ? `${count} ${count === 1 ? one : many}` : [];
  });
  return parts.slice(0, 2).join(", ") || "0 minutos";
}

function seenBy(member: User, state: State) {
  const { catalogue } = state;
  const films = seenFilms(member, state).map(({ title }) => title);
  // A title appears once for every episode seen of it, so its duration is added that many times.
  const series = [...member.library.viewedEpisodes.keys()].map((id) => catalogue.title(titleOfEpisode(id))!);
  const length = (titles: { duration: number }[]) => timeText(titles.reduce((sum, { duration }) => sum + duration, 0));
  return {
    moviesSeen: films.length,
    moviesSeenTimeText: length(films),
    episodesSeen: series.length,
    episodesSeenTimeText: length(series),
  };
}

function ratingsOf({ library }: User) {
  // Half points count towards the whole score below: 7.5 goes into the row for 7.
  const scores = [...library.titleScores.values()].map(Math.floor);
  return Array.from({ length: 10 }, (_, i) => {
    const count = scores.filter((score) => score === i + 1).length;
    // Without scores, count is 0 and stops the expression there, which avoids dividing 0 by 0.
    return { rating: i + 1, count, percent: count && (100 * count) / scores.length };
  });
}

get("user_profile", "v1", (call) => {
  const { state, user: visitor } = call;
  const { relations, clock } = state;
  const member = found(state.users.withId(call.number("userId")));
  const user = {
    friend: Boolean(visitor && relations.areFriends(visitor, member)),
    blocked: Boolean(visitor && relations.blocks.has(visitor, member)),
  };
  // The visitor may have no session, in which case both flags in user are false.
  if (!relations.maySee(visitor, member)) throw refuse(codes.private, { ...member.ref, user });
  // The last visit is derived from the id, not recorded. For id 14 the remainder is 5, so 125 *
  // 600 + 900 = 75,900 is taken from the current time; visitors looking at themselves get the
  // present. The result is kept from falling before the registration.
  const away = member === visitor ? 0 : (member.id % 9) ** 3 * 600 + 900;
  return {
    result: {
      ...member.ref,
      user,
      stats: { ...commentStats(state, member), ...seenBy(member, state) },
      registrationDate: clock.date(member.registered),
      lastVisit: clock.date(Math.max(member.registered, clock.now() - away)),
      badges: earned(badgesOf(member, state)),
      friends: relations.friendsOf(member).map(({ ref }) => ref),
      favoritePersons: favoritePersons(state, member),
      ratings: ratingsOf(member),
    },
  };
});

get("badges", "v1", ({ account, state }) => {
  const badges = badgesOf(account, state);
  return { result: { badges, userBadges: earned(badges) } };
});
