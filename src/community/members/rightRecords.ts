/*
 * Builds the converters that bring the service's records into the shapes of records.ts. The small
 * ones are nested in the larger: a profile passes its badges through `rightBadge` and its friends
 * through `rightUser`. Fields without an entry, such as a badge's `image`, get no conversion here.
 */
import { listOf, recordOf, toFlag, toNumber, toText } from "../../app/api/door";
import type { PersonRef } from "../people";
import { rightUser } from "../rightRecords";
import type { Badge, OwnBadge, UserProfile } from "./records";

/**
 * Shared by both kinds of badge, so a field added here is converted in either.
 */
const badge = { groupId: toNumber, value: toNumber, name: toText, users: toNumber, percent: toNumber };

export const rightBadge = recordOf<Badge>(badge);

export const rightOwnBadge = recordOf<OwnBadge>({
  ...badge,
  user: recordOf<OwnBadge["user"]>({ have: toFlag, toComplete: toNumber, toCompletePercent: toNumber }),
});

export const rightProfile = recordOf<UserProfile>({
  id: toNumber,
  name: toText,
  avatar: toText,
  user: recordOf({ friend: toFlag, blocked: toFlag }),
  stats: recordOf<UserProfile["stats"]>({
    receivedUpVotes: toNumber,
    receivedDownVotes: toNumber,
    comments: toNumber,
    replies: toNumber,
    moviesSeen: toNumber,
    episodesSeen: toNumber,
  }),
  lastVisit: recordOf({ unix: toNumber }),
  badges: listOf(rightBadge),
  friends: listOf(rightUser),
  favoritePersons: listOf(recordOf<PersonRef>({ id: toNumber })),
  ratings: listOf(recordOf({ rating: toNumber, count: toNumber, percent: toNumber })),
});
