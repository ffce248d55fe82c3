/*
 * Answers the requests for activity feeds, single items, their deletion and the list of friends.
 * Items are not stored: they are worked out each time from what members did, and their ids tell
 * whose deeds to search. Both feeds go through feed, which joins deeds with wall posts, drops what
 * the viewer may not see and then sorts and pages. Deleting an item records its time, by which
 * deedsOf leaves it out afterwards.
 */
import { listsOf, maySeeList } from "../collections/lists.ts";
import { type Call, codes, found, get, refuse, set } from "../server/endpoint.ts";
import type { User } from "../users/users.ts";
import { visited } from "../users/visit.ts";
import { commentDeed, type Deed, deedsOf, deletedActivity, toActivity } from "./activity.ts";
import { readActivityId } from "./activityIds.ts";
import { commentsOf, commentSections as sections } from "./comments.ts";

/** A post shows without a word on whose wall it stands, so only where that goes without saying. */
const isOnOtherWall = ({ about, by }: Deed): boolean => about.section === sections.wall && about.pageId !== by.id;

/** What these members did, and what others wrote on the wall of the first. */
function feed(call: Call, members: User[]) {
  const { state, user } = call;
  // The first member is the one whose wall is read, so callers must put him in front.
  const posts = commentsOf(state).thread(sections.wall, members[0]!.id).flatMap(commentDeed).filter(isOnOtherWall);
  // Posts on other people's walls are left out here. A friend's post on the first member's wall
  // has already come in above and would otherwise appear twice.
  const own = members.flatMap((member) => deedsOf(state, member)).filter((deed) => !isOnOtherWall(deed));
  const isOpen = ({ about }: Deed) => {
    // The page id names a list only for deeds in the list section; for others the lookup has no
    // effect on the result.
    const list = listsOf(state).get(about.pageId);
    // Deeds on a deleted list disappear along with those on a list that the viewer may not see.
    return about.section !== sections.list || (list !== undefined && maySeeList(list, user));
  };
  // Newest first; at equal times the higher id wins, so that the pages keep a settled order.
  const deeds = [...posts, ...own].filter(isOpen).sort((one, other) => other.time - one.time || other.id - one.id);
  const { items, pagination } = call.page(deeds, 15);
  return { result: items.map((deed) => toActivity(deed, call)), pagination };
}

/**
 * The id holds the member: 120070 is thing 12 of user 7, with kind 0. The search runs through
 * deedsOf, so an item already deleted is not found.
 */
function deedOf(call: Call<"activityId">): Deed {
  const id = call.number("activityId");
  const member = visited(call, readActivityId(id).userId);
  return found(deedsOf(call.state, member).find((deed) => deed.id === id));
}

get("activity", "v1.2", (call) => feed(call, [call.account, ...call.state.relations.friendsOf(call.account)]));
get("user_activity", "v1.2", (call) => feed(call, [visited(call, call.number("userId"))]));
get("only_activity", "v1.2", (call) => ({ result: toActivity(deedOf(call), call) }));

set("delete_activity", "v1", (call) => {
  const { id, by, time, comment } = deedOf(call);
  // Somebody else's item is refused with the same code as a missing one.
  if (by !== call.account) throw refuse(codes.notFound);
  const comments = commentsOf(call.state);
  // The time is stored with the id because doing the same thing again gives the same id. A new
  // time no longer matches, and the item returns.
  deletedActivity(call.state).set(id, time);
  // Since the id can return, its old comments would show up under the new item if they stayed.
  for (const written of comments.thread(sections.activity, id)) comments.remove(written);
  // A wall post is removed itself. Comments in other sections stay where they were written, and
  // just the activity item goes.
  if (comment?.section === sections.wall) comments.remove(comment);
  return { result: true };
});

get("friends", "v1", ({ state, account }) => {
  const friends = state.relations.friendsOf(account).map((friend) => friend.ref);
  // Sorted by the rules of Spanish, which put ñ after n.
  return { result: friends.sort((one, other) => one.name.localeCompare(other.name, "es")) };
});
