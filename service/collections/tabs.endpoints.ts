/*
 * Keeps tabs, small collections of titles that their owner can share with guests, and answers the
 * requests about them. Tabs live in a set in the shared state, and tabsFor limits every lookup to
 * those that the account owns or is a guest of. Handlers open to guests start from tabOf, those
 * for the owner alone from ownTab.
 */
import { type Call, codes, found, get, refuse, set } from "../server/endpoint.ts";
import { part } from "../server/part.ts";
import { toFicha } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { addTitles, type Shelf, shelfTitles } from "./shelf.ts";

const NO_SUCH_TAB = 22;

interface Tab {
  id: number;
  owner: User;
  /**
   * Guests see the tab, add titles and remove those they added; sharing and emptying it are left
   * to the owner.
   */
  guests: Set<User>;
  titles: Shelf;
}

/**
 * The last id is kept apart from the open tabs, so closing the newest one doesn't free its number.
 */
const tabsOf = part(() => ({ open: new Set<Tab>(), lastId: 0 }));

const tabsFor = ({ state, account }: Call): Tab[] =>
  [...tabsOf(state).open].filter(({ owner, guests }) => owner === account || guests.has(account));

/**
 * A tab that doesn't exist and one that the account has no part in get the same refusal.
 */
function tabOf(call: Call<"tabId">): Tab {
  const tab = tabsFor(call).find(({ id }) => id === call.number("tabId"));
  if (!tab) throw refuse(NO_SUCH_TAB);
  return tab;
}

/**
 * A guest gets past tabOf, so the owner has to be compared as well.
 */
function ownTab(call: Call<"tabId">): Tab {
  const tab = tabOf(call);
  if (tab.owner !== call.account) throw refuse(codes.private);
  return tab;
}

function newTab({ state, account }: Call): Tab {
  const tab: Tab = { id: ++tabsOf(state).lastId, owner: account, guests: new Set(), titles: new Map() };
  tabsOf(state).open.add(tab);
  return tab;
}

get("user_tabs", "v1", (call) => ({
  result: tabsFor(call).map(({ id, owner, titles }) => ({
    id,
    by: owner.ref,
    fichas: [...titles].map(([titleId, { by }]) => ({ ...toFicha(call.state.catalogue.title(titleId)!, call), by: by.id })),
  })),
}));

get("tabs_fichas", "v1", (call) => {
  const { owner, guests, titles } = tabOf(call);
  // The filter chips are made from all the chosen titles; only the cards are cut down to a page
  // afterwards.
  const { fichas, shortcutsFilters } = shelfTitles(call, titles, call.text("order"));
  const sharedUsers = [...guests].map(({ ref }) => ref);
  return { result: { fichas: call.page(fichas).items, shortcutsFilters, by: owner.ref, sharedUsers } };
});

set("add_ficha_in_tab", "v1", (call) => {
  // Without a tabId the titles open a new tab, whose id the answer carries so that later requests
  // can name it.
  const { id, owner, titles } = call.has("tabId") ? tabOf(call) : newTab(call);
  addTitles(call, titles, call.numbers("fichaId"));
  return { result: { id, by: owner.ref } };
});

set("remove_ficha_from_tab", "v1", (call) => {
  // Emptying takes the owner, and a guest who asks for it is refused before anything is removed.
  if (call.flag("allFichas")) ownTab(call).titles.clear();
  const { owner, titles } = tabOf(call);
  // The owner removes any title, a guest only those he added. For an id that isn't in the tab, the
  // missing entry matches no account.
  for (const id of call.numbers("fichaId")) if ([owner, titles.get(id)?.by].includes(call.account)) titles.delete(id);
  return { result: true };
});

set("close_tab", "v1", (call) => {
  const tab = tabOf(call);
  // Closing by the owner ends the tab for everybody, while a guest merely leaves it.
  return { result: tab.owner === call.account ? tabsOf(call.state).open.delete(tab) : tab.guests.delete(call.account) };
});

const namedUser = (call: Call<"userId">): User => found(call.state.users.withId(call.number("userId")));

set("share_tab_to_user", "v1", (call) => {
  const [tab, guest] = [ownTab(call), namedUser(call)];
  // An owner can't be his own guest, and a recorded block with the guest named first also prevents
  // sharing.
  if (guest === tab.owner || call.state.relations.blocks.has(guest, tab.owner)) throw refuse(codes.private);
  tab.guests.add(guest);
  return { result: true };
});

set("remove_user_from_tab", "v1", (call) => ({ result: ownTab(call).guests.delete(namedUser(call)) }));
