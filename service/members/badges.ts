/*
 * Works out how far a member has come towards each badge, from what the library, comments and
 * lists already hold; no progress is stored here. Each family turns the member into a list of
 * timed deeds, and badgesOf() sorts these by time and measures them against the family's values,
 * one badge per value. earned() then keeps the badges that are reached and strips the member's
 * side from them. seenFilms() is shared with the profile, so both count films alike.
 */
import type { Badge, OwnBadge } from "../../src/community/members/records.ts";
import { kinds } from "../catalogue/title.ts";
import { listsOf } from "../collections/lists.ts";
import { commentsBy } from "../community/comments.ts";
import { type BadgeLook, badgeLooks } from "../pictures/badges.ts";
import { badgeImage } from "../pictures/images.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";

/** One of the things that count towards a badge. */
interface Deed {
  time: number;
  /**
   * Filled by the comments and lists families, so that a badge can point to the comment or list
   * that earned it.
   */
  data?: OwnBadge["user"]["data"];
}

interface Family {
  /**
   * Must be a key of badgeLooks, since its position there gives the badge's groupId.
   */
  look: BadgeLook;
  name: string;
  /** The counts that earn its badges. */
  values: number[];
  /**
   * Any order will do, but the array must be a fresh one, because badgesOf() sorts it in place.
   */
  deeds(user: User, state: State): Deed[];
}

/** The films and documentaries that a member has seen. */
export const seenFilms = ({ library }: User, { catalogue }: State) =>
  [...library.marks]
    .map(([id, { mark, time }]) => ({ title: catalogue.title(id)!, mark, time }))
    .filter(({ title, mark }) => title.kind !== kinds.series && (mark === "viewed" || mark === "favorite"));

const marked = (user: User, wanted: string): Deed[] => [...user.library.marks.values()].filter(({ mark }) => mark === wanted);

const families: Family[] = [
  { look: "films", name: "Butaca fija", values: [1, 10, 50, 250, 1000], deeds: seenFilms },
  {
    look: "episodes",
    name: "Uno más y lo dejo",
    values: [10, 100, 500, 2500, 10_000],
    deeds: ({ library }) => [...library.viewedEpisodes.values()].map((time) => ({ time })),
  },
  {
    look: "ratings",
    name: "Jurado popular",
    values: [1, 25, 100, 500],
    // A score is dated by the mark on the same title, or by the member's registration if the title
    // has no mark.
    deeds: ({ library, registered }) =>
      [...library.titleScores.keys()].map((id) => library.marks.get(id) ?? { time: registered }),
  },
  {
    look: "comments",
    name: "Pluma afilada",
    values: [1, 10, 50, 200],
    deeds: (user, state) => commentsBy(state, user).map(({ id, time }) => ({ time, data: { comment: { id } } })),
  },
  {
    look: "lists",
    name: "Todo en orden",
    values: [1, 5, 20],
    deeds: (user, state) =>
      [...listsOf(state).values()].flatMap(({ id, owner, created }) =>
        owner === user ? { time: created, data: { list: { id } } } : [],
      ),
  },
  { look: "favourites", name: "Flechazo", values: [1, 10, 50], deeds: (user) => marked(user, "favorite") },
  { look: "following", name: "Al día", values: [3, 15, 50], deeds: (user) => marked(user, "following") },
];

const MEMBERS = 48_000;
const levels = ["I", "II", "III", "IV", "V"];

/** Every badge with a member's side of it. */
export function badgesOf(user: User, state: State): OwnBadge[] {
  return families.flatMap(({ look, name, values, deeds }) => {
    const done = deeds(user, state).sort((one, other) => one.time - other.time);
    const groupId = Object.keys(badgeLooks).indexOf(look) + 1;
    return values.map((value, level) => {
      // The number of holders is a formula, not a count, and falls faster with each level. Group 1
      // at level 0 gives 48,000 / 1.4 = 34,286 users, about 71 percent; level 1 divides that by 2
      // to the power 1.2, which leaves 14,924.
      const users = Math.round(MEMBERS / (1.1 + groupId * 0.3) / 2 ** (level * (level / 2 + 0.7)));
      // The deed that reached the value, whose time and data become the badge's. With 12 films,
      // value 10 takes the tenth, done[9]; value 50 finds undefined, so have is false, toComplete
      // is 12 and the percentage 24.
      const earning = done[value - 1];
      const toComplete = Math.min(done.length, value);
      return {
        ...{
          groupId,
          value,
          name: `${name} ${levels[level]}`,
          image: badgeImage(groupId, level),
          users,
          percent: (100 * users) / MEMBERS,
        },
        user: {
          have: Boolean(earning),
          date: earning && state.clock.date(earning.time),
          data: earning?.data,
          toComplete,
          toCompletePercent: Math.floor((100 * toComplete) / value),
        },
      };
    });
  });
}

/** The latest first. */
export const earned = (badges: OwnBadge[]): Badge[] =>
  badges
    .filter(({ user }) => user.have)
    .sort((one, other) => other.user.date!.unix - one.user.date!.unix)
    .map(({ user: _user, ...badge }) => badge);
