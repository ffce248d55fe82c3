import type { DateRecord } from "../../titles/records";
import type { PersonRef } from "../people";
import type { UserRef } from "../records";

/** A badge is known by its family and the count that earns it. */
export interface BadgeKey {
  groupId: number;
  value: number;
}

export interface Badge extends BadgeKey {
  name: string;
  image: string;
  /** How many members hold it, and their share of all. */
  users: number;
  percent: number;
  rarityText?: string;
}

/** With the signed-in user's side of it. */
export interface OwnBadge extends Badge {
  user: {
    have: boolean;
    date?: DateRecord;
    /** What earned it. */
    data?: { comment?: { id: number }; list?: { id: number } };
    toComplete: number;
    toCompletePercent: number;
  };
}

/** What a member is to the signed-in user. */
export interface Relation {
  friend: boolean;
  blocked: boolean;
}

export interface UserProfile extends UserRef {
  user: Relation;
  stats: Record<"receivedUpVotes" | "receivedDownVotes" | "comments" | "replies" | "moviesSeen" | "episodesSeen", number> &
    Record<"moviesSeenTimeText" | "episodesSeenTimeText", string>;
  registrationDate: Partial<DateRecord>;
  /** Its `unix` is 0 where the service doesn't tell. */
  lastVisit: Partial<DateRecord>;
  badges: Badge[];
  friends: UserRef[];
  favoritePersons: PersonRef[];
  /** From the lowest rating up. */
  ratings: { rating: number; count: number; percent: number }[];
}
