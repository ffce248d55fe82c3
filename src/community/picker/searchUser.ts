/*
 * Fills one page with two lists that follow the same search field: members found by the service,
 * and the signed-in user's friends, filtered on the spot. Both answers go through `known` and are
 * drawn by `rows`. A tap on a row runs `searchUserPick`, which leaves the page and passes the user
 * to the function named in `onclick`. That name and the friends are kept in the page's data, where
 * later answers and taps look them up.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf } from "../../app/api/door";
import { loadList } from "../../app/api/pagedList";
import { spinner } from "../../app/frame/spinner";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { html, type Markup } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { searchText } from "../../app/values/text";
import { actions } from "../../ui/actions";
import { followSearchField, searchField } from "../../ui/fields/searchField";
import type { UserRef } from "../records";
import { rightUser } from "../rightRecords";
import template from "./search_user.page.hbs";
import "./searchUser.css";
import { usersList } from "../../ui/content/usersList";

const noResult = "No hay ningún resultado";

/** The member picker: the service finds up to four members, and the user's friends are filtered as he types. */
export default {
  template,

  load({ userFriends: withFriends, onclick }) {
    const { index } = mirvela.currentPageData;
    // Asked for the friends of nobody, the service would send the visitor to the login.
    const userFriends = withFriends && !mirvela.isAnonymous();
    pageData("search_user")!.onclick = onclick;
    mirvela.content("search_user", mirvela.template("search_user", { userFriends }, false));
    // Each change of the result area draws the friends again too. That is how their filter follows
    // the typing, for they are asked for once and not with each search.
    const showResults = (markup: Markup) => {
      fill(index, ".searchUserList", markup);
      showFriends(index);
    };
    const idle = () => showResults(line("Resultados de la búsqueda"));
    idle();
    followSearchField({ idle, wait: () => showResults(spinner()), ask: () => searchUserApi(index) });
    if (userFriends) searchUserFriends(index);
  },
} satisfies PageScript<"search_user">;

const line = (text: string): Markup => html`<div class="emptyContent searchUserEmpty">${text}</div>`;
const typed = (index: PageIndex): string => searchField(index)?.value ?? "";

function fill(index: PageIndex, area: string, markup: Markup): void {
  const element = onPage(index, area);
  if (element) element.innerHTML = markup;
}

function rows(users: UserRef[], otherwise: string): Markup {
  return users.length ? usersList(users.map((user) => ({ ...user, onclick: action("searchUserPick", user) }))) : line(otherwise);
}

/**
 * The shared user data gets a copy of each record, so a change made to an object there doesn't
 * reach the one kept here or bound to a row's tap.
 */
function known(result: unknown): UserRef[] {
  const users = listOf(rightUser)(result);
  actions.setUsersData(users.map((user) => ({ ...user })));
  return users;
}

function searchUserFriends(index: PageIndex): void {
  ask({
    name: "friends",
    version: "v1",
    done({ result }) {
      const data = pageData("search_user", index);
      // Stored before `showFriends` runs, since that reads the friends from the page's data. When
      // the page's data is gone, the answer is dropped.
      if (data) data.friends = known(result);
      showFriends(index);
    },
    failed: () => offerReload(index, ".searchUserFriends", action("searchUserFriends", index)),
  });
}

function showFriends(index: PageIndex): void {
  const friends = pageData("search_user", index)?.friends;
  // Undefined means that no answer has come yet, and the area stays as it is. An empty list
  // passes, and shows "Sin amigos"; `noResult` is for friends that the typed text has filtered
  // away.
  if (!friends) return;
  const matching = friends.filter(({ name }) => searchText(typed(index), name));
  fill(index, ".searchUserFriends", rows(matching, friends.length ? noResult : "Sin amigos"));
}

function searchUserApi(index: PageIndex): void {
  loadList({
    name: "search",
    version: "v1.2",
    params: { sections: [2], query: typed(index), limit: 4 },
    vars: { index, allowAnonymous: true },
    show: ({ result }) => fill(index, ".searchUserList", rows(known(result?.user?.users), noResult)),
    failed: () => offerReload(index, ".searchUserList", action("searchUserApi", index)),
  });
}

function searchUserPick(user: UserRef): void {
  // Read while the picker is still open, because `goBack` leaves the page whose data holds the
  // name.
  const onclick = pageData("search_user")?.onclick;
  if (!onclick) return;
  mirvela.goBack();
  mirvela.executeFunctionByName(onclick, undefined, user);
}

/**
 * The names must stay the same as those given to `action(...)` above, which finds these functions
 * by name.
 */
const operations = { searchUserApi, searchUserFriends, searchUserPick };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
