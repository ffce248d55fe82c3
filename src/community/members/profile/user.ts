/*
 * Runs a member's page in two steps: it draws the frame from a short record as soon as one is
 * known, then fills the profile tab from the service's answer. Both steps go through
 * `userFirstLoad`, which draws the page once and afterwards only refreshes name and picture. The
 * page's index is noted at the start and handed along, so a late answer reaches the page that
 * asked. The operations at the end join the scope, where actions are named by string.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { ask } from "../../../app/api/ask";
import { required } from "../../../app/api/door";
import { mirvela } from "../../../app/mirvela";
import { offerReload } from "../../../app/pages/offerReload";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { html } from "../../../app/templates/markup";
import { registerComponents } from "../../../app/templates/templates";
import type { ApiAnswer, PageIndex, PageScript } from "../../../app/types";
import { picturedTitle, pinTabs } from "../../../shell/scrolling/pinnedTabs";
import { actions } from "../../../ui/actions";
import { resetLazyTabs } from "../../../ui/tabs/lazyTabs";
import type { UserRef } from "../../records";
import { rightProfile } from "../rightRecords";
import { isMe, PRIVATE, privateText, shownMember } from "./member";
import { showProfile, userShowAll } from "./profileTab";
import { showRelation, userBlockRequest, userFriendRequest } from "./relation";
import { userReport } from "./report";
import "./user.css";
import template from "./user.page.hbs";
import { userActivityApiMore, userTab } from "./userTabs";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const foldTexts = action("actions.hideLongComments");

/**
 * Entries with `function` name what fills their own tab; those marked `leadsAway` have an
 * `onclick` that opens another page or runs an action instead.
 */
const tabs = [
  { tab: "profile", name: "Perfil", active: true },
  { tab: "activity", name: "Actividad", function: action("userTab", "activity"), functionEnd: foldTexts },
  { tab: "fichas", name: "Sus fichas", onclick: action("userMyFichas"), leadsAway: true },
  { tab: "comments", name: "Comentarios", function: action("userTab", "comments"), functionEnd: foldTexts },
  { tab: "lists", name: "Listas", function: action("userTab", "lists") },
  { tab: "stats", name: "Todas las estadísticas", onclick: action("loadUserStats"), leadsAway: true },
];

/** A member: who he is, what he has seen and written, and what he is to the user. */
export default {
  template,

  /** A second load, after a failure, leaves the other tabs as they are. */
  load({ id }) {
    const { index } = mirvela.currentPageData;
    // A member whom no answer has named yet isn't in the cache; then nothing is drawn until the
    // profile arrives.
    const { name, avatar = "" } = actions.usersData[Number(id)] ?? {};
    if (name) userFirstLoad({ id: Number(id), name, avatar }, index);
    ask({
      name: "user_profile",
      version: "v1",
      params: { userId: Number(id) },
      vars: { allowAnonymous: true, subject: `profile ${index}`, brings: [`member ${Number(id)}`] },
      // A private profile comes as an error whose answer is still read for its result, so both
      // ways draw the header and differ only in the tab's content.
      done: (answer) => userLoadProfile(index, answer),
      errors: { [PRIVATE]: (answer) => userLoadProfile(index, answer, true) },
      failed(failure) {
        // An aborted request offers nothing. Otherwise the offer covers the profile tab if the
        // page has been drawn, and an empty selector is passed if it hasn't.
        if (failure?.statusText !== "abort") offerReload(index, onPage(index, ".userPage") ? ".tab--profile" : "");
      },
    });
  },

  goBack() {
    // The page may have been drawn while it lay behind another.
    actions.tabEvents();
    actions.tabPosition();
    actions.hideLongComments();
  },
} satisfies PageScript<"user">;

/** What a member's short record is enough for; a page that has it only takes over his latest name and picture. */
function userFirstLoad(user: UserRef, index: PageIndex): void {
  const data = pageData("user", index);
  if (!data) return;
  // Set before the early return below, so that a page already drawn also takes over the newer
  // record.
  data.user = user;
  if (onPage(index, ".userPage")) {
    onPage(index, ".userName")!.textContent = user.name;
    onPage(index, ".userAvatar")!.setAttribute("src", user.avatar);
    return;
  }
  resetLazyTabs(index);
  mirvela.contentOf(index, mirvela.template("user", { user, tabs, myProfile: isMe(user) }, false));
  actions.tabEvents(index);
  // The title is a function that reads `data.user` when it is called; a fixed text would keep the
  // name of the first drawing.
  pinTabs(index, { title: () => picturedTitle(data.user!.name, data.user!.avatar, "avatar") });
}

function userLoadProfile(index: PageIndex, { result }: ApiAnswer, isPrivate = false): void {
  const profile = rightProfile(required(result));
  const { id, name, avatar } = profile;
  // Only these three fields go to the cache, which keeps a new record as its own entry; the whole
  // profile would otherwise stay in it.
  actions.setUsersData([{ id, name, avatar }]);
  // Has to come before the pane is looked up: without a cached record, this call is what draws the
  // pane.
  userFirstLoad({ id, name, avatar }, index);
  const [data, pane] = [pageData("user", index), onPage(index, ".tab--profile")];
  if (!data || !pane) return;
  data.badges = profile.badges;
  // `profile.user` is the relation to the signed-in user, not the member himself.
  showRelation(index, profile.user);
  if (isPrivate) pane.innerHTML = privateText("el perfil");
  else showProfile(pane, profile, index);
}

const operations = {
  userTab,
  userActivityApiMore,
  userShowAll,
  userFriendRequest,
  userBlockRequest,
  userReport,

  userMenu(): void {
    actions.dropdownMenu(".mainPage .headerButtonMore", [{ text: html`Reportar usuario`, function: action("userReport") }]);
  },

  userPrivateMessage(): void {
    const user = shownMember();
    if (user) mirvela.loadPage("private_messages", "private_messages", { user });
  },

  /** Without a year, those of all time. */
  loadUserStats(year?: number): void {
    const user = shownMember();
    // Calling it with 2020 gives `all: false, year: 2020`, and without a year `all: true, year:
    // false`. The second argument holds the member's id but not the year.
    if (user) mirvela.loadPage("user_stats", `user_stats--${user.id}`, { userId: user.id, all: !year, year: year ?? false });
  },
};
addToScope(operations);
type Own = typeof operations;
/**
 * Adds the operations to the scope's type as well, to match what `addToScope` does at run time.
 */
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
