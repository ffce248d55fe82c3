import type { User } from "../users/users.ts";

const kinds = ["mark", "title", "season", "comment"] as const;

/** What a member did: marked a title, gave a title or a season a score, or wrote a comment. */
export type ActivityKind = (typeof kinds)[number];

/** Items aren't stored but read from what members have; so an item's id tells who did what to which thing. */
export const activityId = (kind: ActivityKind, by: User, thingId: number): number =>
  (thingId * 1000 + by.id) * 10 + kinds.indexOf(kind);

export const readActivityId = (id: number): { userId: number; thingId: number } => ({
  userId: Math.floor(id / 10) % 1000,
  thingId: Math.floor(id / 10_000),
});
