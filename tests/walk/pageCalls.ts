/*
 * Maps each page name to the parameters it is opened with, and thereby sets which pages the walks
 * visit. `walker.ts` takes `pageNames` from the keys, so an entry added here becomes a case in
 * every test that runs over them, in this order. The mapped type makes a missing page or
 * parameters of the wrong shape a type error. `Walker.call` writes each value into a script with
 * `JSON.stringify`, so only plain JSON data gets through: `list` becomes `mirvela.loadPage("list",
 * "visit", {"id":1})`, and `false` arrives as a literal `false`.
 */
import type { PageName, ParametersOf } from "../../src/app/pages/screens.ts";

/**
 * Shared by both `user_my_fichas` pages, which take a whole user, while `user` opens the same
 * member by the bare id 11. Keep the two ids equal. The app receives a serialised copy, so no page
 * can change this object for a later case.
 */
const nerea = { id: 11, name: "Nerea Luque", avatar: "" };

/** What the demo user opens each page with, so that it has something to show; `false` stands for no parameters. */
export const pageCalls: { [Name in PageName]: ParametersOf<Name> } = {
  // shell
  settings_ads: false,
  settings_bottom_navigation: false,
  settings_night_mode_theme: false,

  // account
  login: false,
  register: false,
  onboarding: false,
  onboarding_search: false,
  settings: false,
  settings_avatar: false,
  settings_friend_requests: false,

  // account/debug
  test: false,
  test_ads: false,
  empty: { len: 100 },

  // collections
  my_fichas: false,
  my_fichas_expand: { section: "series", mark: "following", source: "myFichas", index: 0 },
  user_my_fichas: { user: nerea },
  user_my_fichas_expand: { section: "movie", mark: "viewed", index: 0, user: nerea },
  settings_my_fichas_order: false,
  lists: false,
  list: { id: 1 },
  add_to_lists: { id: 1 },
  folder: { id: 1, filtered: false },
  tabs_fichas: { tabIndex: 0 },

  // detail
  ficha: { id: 1 },
  ficha_crew: { fichaId: 1, groupId: 54, groupName: "Reparto" },

  // detail/episode
  season: { id: 101 },
  episode: { id: 10101 },

  // detail/notifications
  ficha_notifications_config: { id: 1 },
  ficha_notifications_config_add: { id: 1, section: "release_date" },

  // detail/users
  ficha_users: { fichaId: 1 },
  ficha_lists: { fichaId: 1 },

  // discovery
  explore: false,
  home: false,
  search: false,
  recommendations: false,
  recommend_ficha: { id: 1 },
  person: { id: 1 },
  settings_home_order: false,

  // discovery/whatsOn
  tops: false,
  trailers: false,
  more_trailers: { id: "1", trailerId: 10 },
  calendar: false,
  coming_soon: false,
  tv_broadcasts: false,
  vod_list: false,
  vod: { id: 1 },
  top: false,
  settings_vod: false,
  settings_channels: false,

  // community
  activity: false,
  comment: { id: 1 },
  giphy: { defaultText: "" },
  only_activity: { id: 10113 },
  preview_markdown: { text: "**Hola**" },
  search_user: { userFriends: true, onclick: "actions.setUsersData" },

  // community/members
  user: { id: 11 },
  badges: false,
  latest_reviews: false,

  // messaging
  chats: false,
  chat: { type: 2, id: 1 },
  chat_users: { type: 2, id: 1 },
  remove_chat_user: { type: 2, id: 1 },
  private_messages: false,
  private_message: { id: 1 },
  notifications: false,
  open_notification: { id: "3" },

  // stats
  user_stats: { userId: 7 },
};
