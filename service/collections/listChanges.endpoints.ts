/*
 * Handles the requests that create, edit and delete lists, change their titles and manage their
 * collaborators. Each handler finds its list in the shared map that listsOf keeps and changes the
 * stored object in place. Changes to a list itself need its owner, while changes to its titles go
 * by the rights that permissionsOf returns. New titles go through addTitles, and what it reports
 * as added is what the members are told of.
 */
import { html } from "../../src/app/templates/markup.ts";
import type { ListFields, PermissionFields } from "../../src/collections/endpoints.ts";
import type { Permissions } from "../../src/collections/records.ts";
import type { Title } from "../catalogue/title.ts";
import { notify } from "../messaging/notifications.ts";
import { posterImage } from "../pictures/images.ts";
import { type Call, codes, found, refuse, set } from "../server/endpoint.ts";
import { part } from "../server/part.ts";
import { listsOf, maySeeList, permissionsOf, type StoredList, visibleList } from "./lists.ts";
import { addTitles } from "./shelf.ts";

/**
 * Counts only lists that the account owns; with twelve, the next create_list is refused, however
 * many others it collaborates on.
 */
const MOST_LISTS = 12;
const TOO_MANY_LISTS = 21;

/** The id of a deleted list is not given again. */
const idsOf = part((state) => ({ last: Math.max(...listsOf(state).keys()) }));

/**
 * The list is looked up as the asking user sees it, then the owner is compared, so a collaborator
 * who can open a private list is still refused here.
 */
function ownList(call: Call<"listId">): StoredList {
  const list = visibleList(call, call.number("listId"));
  if (list.owner !== call.account) throw refuse(codes.private);
  return list;
}

/**
 * Shared by creating and editing, so both read the same four fields and trim the name alike.
 */
const fieldsOf = (call: Call<keyof ListFields>) => ({
  name: call.text("name").trim(),
  description: call.text("description"),
  notifications: call.flag("notifications"),
  isPrivate: call.flag("private"),
});

set("create_list", "v1", (call) => {
  const { state, account: owner } = call;
  const lists = listsOf(state);
  if ([...lists.values()].filter((list) => list.owner === owner).length >= MOST_LISTS) {
    throw refuse(TOO_MANY_LISTS, { limit: MOST_LISTS });
  }
  // The counter rises before it is used: if the highest id so far is 56, the new list gets 57.
  const list: StoredList = {
    ...fieldsOf(call),
    id: ++idsOf(state).last,
    owner,
    created: state.clock.now(),
    titles: new Map(),
    collaborators: new Map(),
    followers: new Set(),
    otherFollowers: 0,
    rating: 0,
    votes: 0,
  };
  // The returned titles are ignored, because a new list has no collaborators or followers to tell.
  addTitles(call, list.titles, call.numbers("fichasId"));
  lists.set(list.id, list);
  return { result: { listId: list.id } };
});

set("edit_list", "v1", (call) => {
  // ownList runs before anything is written. Assigning into the stored object keeps its id, titles
  // and followers, and the map entry stays valid.
  Object.assign(ownList(call), fieldsOf(call));
  return { result: true };
});

set("delete_list", "v1", (call) => ({ result: listsOf(call.state).delete(ownList(call).id) }));

/** The owner, the collaborators and the followers learn what has come into a list. */
function tellOfTitles({ state, account }: Call, list: StoredList, added: Title[]): void {
  // Adding titles that were all there already tells nobody.
  if (!added.length) return;
  // A single title is called by its name; three become "3 fichas".
  const what = added.length > 1 ? `${added.length} fichas` : added[0]!.name;
  const addedFichas = added.map(({ id }) => ({ id, poster: posterImage(id) }));
  // The set tells a collaborator who also follows the list just once.
  for (const member of new Set([list.owner, ...list.collaborators.keys(), ...list.followers])) {
    // Followers stay in the list when its owner makes it private, so each member's view is checked
    // again before he is told.
    if (member === account || !maySeeList(list, member)) continue;
    const text = html`Ha añadido <b>${what}</b> a la lista <b>${list.name}</b>`;
    notify(state, member, {
      section: 6,
      title: html`${account.name}`,
      text,
      list: { id: list.id, by: account.ref, addedFichas },
    });
  }
}

/** The app names every list that it shows, so what the user may not change stays as it is, without a refusal. */
set("add_ficha_to_lists", "v1", (call) => {
  const titleId = call.number("fichaId");
  // Ids without a list are dropped by the empty array, and the other lists are still handled.
  const named = (name: "listsIdAdd" | "listsIdRemove") => call.numbers(name).flatMap((id) => listsOf(call.state).get(id) ?? []);
  // Additions come before removals, so a list named in both loses the title again if the user may
  // remove it.
  for (const list of named("listsIdAdd")) {
    const [mayAdd] = permissionsOf(list, call.account);
    if (mayAdd) tellOfTitles(call, list, addTitles(call, list.titles, [titleId, ...call.numbers("fichasId")]));
  }
  for (const list of named("listsIdRemove")) {
    const [, removesOwn, removesAll] = permissionsOf(list, call.account);
    // With rights [1, 1, 0] a collaborator removes the title only if he added it; with [1, 1, 1]
    // it doesn't matter who did.
    if (removesAll || (removesOwn && list.titles.get(titleId)?.by === call.account)) list.titles.delete(titleId);
  }
  return { result: true };
});

/**
 * The order is fixed: add, remove own, remove all. permissionsOf and the code that destructures
 * its result rely on these places.
 */
const permissionsIn = (call: Call<keyof PermissionFields>): Permissions => [
  call.number("add"),
  call.number("remove"),
  call.number("removeAll"),
];

set("add_collaborators_to_list", "v1", (call) => {
  const list = ownList(call);
  // Every id is resolved before the loop starts, so looking up users is over before the first
  // collaborator is added.
  const invited = call.numbers("users").map((id) => found(call.state.users.withId(id)));
  const { id, name, owner } = list;
  // The owner is passed over, as he has full rights without an entry.
  for (const user of invited.filter((user) => user !== owner)) {
    const text = html`Te ha añadido como colaborador de la lista <b>${name}</b>`;
    // This test must precede the set below. Inviting someone again changes his rights without a
    // second notification.
    if (!list.collaborators.has(user))
      notify(call.state, user, { section: 6, title: html`${owner.name}`, text, list: { id, by: owner.ref } });
    list.collaborators.set(user, permissionsIn(call));
  }
  return { result: true };
});

set("edit_collaborator_from_list", "v1", (call) => {
  const { collaborators } = ownList(call);
  // Searching among the collaborators, not all users, keeps this request from adding a new one.
  const user = found([...collaborators.keys()].find(({ id }) => id === call.number("userId")));
  collaborators.set(user, permissionsIn(call));
  return { result: true };
});

set("remove_collaborator_from_list", "v1", (call) => {
  const user = found(call.state.users.withId(call.number("userId")));
  // A collaborator may leave by himself, for which seeing the list is enough; removing somebody
  // else takes the owner.
  const list = user === call.account ? visibleList(call, call.number("listId")) : ownList(call);
  return { result: list.collaborators.delete(user) };
});
