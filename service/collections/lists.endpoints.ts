/*
 * Answers the requests that read lists, and the one that follows or leaves a list. Each starts
 * from visibleList or visibleLists, so private lists are kept out before any filter or order
 * applies, and toList then makes the short record that the answers share. The order numbers pick a
 * scoring function, and the random order also depends on a counter in the shared state.
 */
import type { List, ListGroups } from "../../src/collections/records.ts";
import { Random } from "../catalogue/random.ts";
import { type CallOf, get, set } from "../server/endpoint.ts";
import type { Viewer } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { visited } from "../users/visit.ts";
import { followersOf, permissionsOf, type StoredList, toList, visibleList, visibleLists } from "./lists.ts";
import { shelfTitles } from "./shelf.ts";

/**
 * A map keeps the order of insertion, so the last entry is the latest addition. An empty list
 * counts from its creation.
 */
const lastChange = ({ titles, created }: StoredList): number => [...titles.values()].at(-1)?.time ?? created;

/** By what each order goes; the highest comes first. */
const orders: Record<number, (list: StoredList, viewer: Viewer) => number> = {
  1: followersOf,
  2: ({ titles }) => titles.size,
  // The seed depends on the list and the shuffle counter alone, so it is the same at each
  // comparison and on later pages. List 3 at shuffle 2 is seeded with 23.
  3: ({ id }, { state }) => new Random(id * 7 + state.shuffle).next(),
  4: ({ created }) => created,
  5: ({ rating }) => rating,
  6: lastChange,
  // A list with 100 followers and a rating of 7.5 scores 750; one without a rating scores 0 and
  // sinks to the end.
  7: (list) => followersOf(list) * list.rating,
  // Followers gained per unit of age. The added 1 prevents a division by zero for a list created
  // at this very moment.
  8: (list, { state }) => followersOf(list) / (state.clock.now() - list.created + 1),
};

/**
 * A filter that is not asked for lets everything through, and those that are asked for must all
 * hold. A fichaId of 0 counts as not asked for.
 */
function isAskedFor(list: StoredList, call: CallOf<"lists">): boolean {
  return (
    (!call.number("fichaId") || list.titles.has(call.number("fichaId"))) &&
    (!call.flag("onlyFriends") || call.state.relations.areFriends(call.account, list.owner)) &&
    (!call.flag("following") || list.followers.has(call.account)) &&
    (!call.flag("myLists") || list.owner === call.account) &&
    (!call.flag("collaborating") || list.collaborators.has(call.account))
  );
}

get("lists", "v1.1", (call) => {
  // The shuffle changes only when the first page is asked for. Changing it for later pages too
  // would repeat some lists and skip others.
  if (call.number("order") === 3 && !call.number("start")) call.state.shuffle++;
  // An unknown order number falls back to followers times rating.
  const key = orders[call.number("order")] ?? orders[7]!;
  const lists = visibleLists(call).filter((list) => isAskedFor(list, call));
  // Sorting in place is harmless, as the filter made a new array. Equal scores keep the oldest
  // list first.
  const { items, pagination } = call.page(lists.sort((one, other) => key(other, call) - key(one, call)));
  return { result: items.map((list) => toList(list, call)), pagination };
});

/**
 * The stored order is oldest first, so reversing puts the newest on top. Groups are about the
 * member but drawn from what the viewer may see: another member's private list appears only if the
 * viewer collaborates on it.
 */
function groupsOf(member: User, viewer: Viewer, toRecord = (list: StoredList): List => toList(list, viewer)): ListGroups {
  const lists = visibleLists(viewer).reverse();
  return {
    userLists: lists.filter(({ owner }) => owner === member).map(toRecord),
    userCollaborateLists: lists.filter(({ collaborators }) => collaborators.has(member)).map(toRecord),
    userFollowsLists: lists.filter(({ followers }) => followers.has(member)).map(toRecord),
  };
}

get("my_lists", "v1.1", (call) => ({ result: groupsOf(call.account, call) }));

get("my_lists", "v1.3", (call) => ({
  result: groupsOf(call.account, call, (list) => {
    // toList builds a new record with a new user object, so the additions below don't reach the
    // stored list.
    const record = toList(list, call);
    record.user.permissionToAdd = Boolean(permissionsOf(list, call.account)[0]);
    // Without a fichaId the field is left out, which differs from false.
    if (call.has("fichaId")) record.fichaInList = list.titles.has(call.number("fichaId"));
    return record;
  }),
}));

get("user_lists", "v1", (call) => ({ result: groupsOf(visited(call, call.number("userId")), call) }));

/** Lists that several people keep have an order of their own, by which their titles came. */
const ownOrder = { id: 901, name: "Orden de la lista" };

get("list", "v2", (call) => {
  const list = visibleList(call, call.number("listId"));
  const orders = list.collaborators.size ? [ownOrder] : [];
  const defaultOrder = orders[0]?.id ?? "last_added";
  // A request without an order gets the default: "901" for a list with collaborators, otherwise
  // "last_added". Below, "901" is passed to shelfTitles as "first_added".
  const order = call.text("order") || String(defaultOrder);
  return {
    result: {
      ...toList(list, call),
      ...shelfTitles(call, list.titles, order === String(ownOrder.id) ? "first_added" : order),
      description: list.description,
      collaborators: [...list.collaborators].map(([user, permissions]) => ({ ...user.ref, permissions })),
      config: { private: Number(list.isPrivate), notifications: Number(list.notifications) },
      orders,
      defaultOrder,
    },
  };
});

set("follow_list", "v1", (call) => {
  const { followers } = visibleList(call, call.number("listId"));
  // The flag states the wanted outcome and doesn't toggle, so repeating a request changes nothing.
  if (call.flag("forceMark")) followers.add(call.account);
  else followers.delete(call.account);
  return { result: true };
});
