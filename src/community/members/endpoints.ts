import type { Comment } from "../records";
import type { Badge, OwnBadge, UserProfile } from "./records";

interface Member {
  userId: number;
}

/** Switches are 0 or 1. */
export type ReviewFilters = Partial<Record<"onlyFriends" | "onlyFeatured" | "includeEpisodes" | "onlyMine", number>> & {
  fichaType?: (number | string)[];
  typeMarked?: string[];
};

declare module "../../app/api/endpoints" {
  interface Endpoints {
    /** The refusal of a private profile (42) still holds who he is, and what he is to the user. */
    user_profile: Get<"v1", Member, UserProfile>;
    send_friend_request: Put<"v1", Member>;
    remove_friend: Put<"v1", Member>;
    block_user: Put<"v1", Member>;
    unblock_user: Put<"v1", Member>;
    report_user: Put<"v1", { message: string }, unknown, { query: Member }>;
    badges: Get<"v1", None, { badges: OwnBadge[]; userBadges: Badge[] }>;
    /** `userSettings` are the filters that the service keeps for the user. */
    latest_reviews: Get<
      "v1",
      ReviewFilters & Paging & { first?: boolean; more?: boolean },
      { reviews: Comment[]; userSettings?: ReviewFilters }
    >;
  }
}
