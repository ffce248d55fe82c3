/** The one import of a screen that shows lists: `listCards` draws them, `userListsHtml` those of a member's profile. */
import "./listCards.css";
import { action } from "../../app/actions/action";
import { ask } from "../../app/api/ask";
import { ifGiven, listOf, recordOf, toFlag, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { openPages } from "../../app/pages/pageData";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { UserRef } from "../../community/records";
import { ratingText } from "../../titles/rating/ratingText";
import { actions } from "../../ui/actions";
import { background } from "../../ui/content/picture";
import type { List, ListGroups } from "../records";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const rightList = recordOf<List>({
  id: toNumber,
  name: toText,
  rating: toNumber,
  fichasInList: toNumber,
  followers: toNumber,
  images: listOf(toText),
  user: recordOf<List["user"]>({ following: toFlag, permissionToAdd: ifGiven(toFlag) }),
  by: recordOf<UserRef>({ id: toNumber }),
  fichaInList: ifGiven(toFlag),
});

/** A list as its templates read it. */
export interface ListView extends List {
  ratingRound: string;
  /** The styles of the mosaic's four places. */
  tiles: string[];
  followingButton: boolean;
}

const members = {
  processLists(lists: List[], followingButton = true): ListView[] {
    return lists.map((list) => ({
      ...list,
      ratingRound: ratingText(list.rating),
      tiles: [0, 1, 2, 3].map((i) => (list.images[i] ? background(mirvela.posterSize(list.images[i], 100)) : "")),
      followingButton,
    }));
  },

  /** Follows a list, or ends that, by what its button shows. */
  followingList(button: HTMLElement, listId: number): void {
    if (mirvela.requiresAccount(true)) return;
    const following = button.classList.contains("outlined");
    const showAgain = () => {
      const list = actions.listsData[listId];
      if (list?.user && list.user.following !== following) {
        list.user.following = following;
        list.followers = Math.max(0, (list.followers ?? 0) + (following ? 1 : -1));
      }
      showFollowing(listId, following, list?.followers ?? 0);
      changeMyLists("userFollowsLists", listId, following);
    };
    showAgain();
    const params = { listId, forceMark: Number(following) };
    const vars = {
      type: "set",
      subject: `follow ${listId}`,
      untilAnswered: true,
      changes: [`list ${listId}`],
      showAgain,
    } as const;
    ask({ name: "follow_list", version: "v1", vars, params });
  },
};

type ListCards = typeof members;
Object.assign(actions, members);
declare module "../../ui/actions" {
  interface Actions extends ListCards {}
}

/** On every page. */
function showFollowing(listId: number, following: boolean, followers: number): void {
  for (const button of document.querySelectorAll(`.followingButton--${listId}`)) {
    button.classList.toggle("normal", following);
    button.classList.toggle("outlined", !following);
    button.querySelector("span")!.textContent = following ? "Siguiendo" : "Seguir";
  }
  for (const count of document.querySelectorAll(`.listsFollowers--${listId}, .listFollowers--${listId}`)) {
    count.textContent = String(followers);
  }
}

const sectionOf = { userFollowsLists: "following", userCollaborateLists: "collaborating" };

/** Puts a list among those that the user follows or collaborates on, or takes it out, on the lists screens that are open. */
export function changeMyLists(group: keyof typeof sectionOf, listId: number, belongs: boolean): void {
  const place = ownGroups.findIndex(([key]) => key === group);
  for (const { index, data } of openPages("lists")) {
    const isInFront = index === mirvela.currentPageData.index;
    // In front of the user a card that he no longer follows stays, so that he can change his mind.
    data.isStale ||= !isInFront && Boolean(data.currentFilters?.[sectionOf[group]]);
    const ids = data.myLists?.[place];
    if (!ids || ids.includes(listId) === belongs) continue;
    data.myLists![place] = belongs ? [listId, ...ids] : ids.filter((id) => id !== listId);
    if (isInFront) mirvela.globalEval(action("showMyLists"));
  }
}

/** Puts the lists of an answer right, and into the cache. */
export function keepLists(lists: List[] | undefined): List[] {
  const right = listOf(rightList)(lists);
  actions.setListsData(right);
  return right;
}

/** The cards of an answer's lists. */
export const listCards = (lists: List[] | undefined, followingButton = true): Markup =>
  mirvela.component("lists_lists", { lists: actions.processLists(keepLists(lists), followingButton) }, false).trim() as Markup;

export const ownGroups: [keyof ListGroups, heading: string, empty: string][] = [
  ["userLists", "Tus listas", "No tienes ninguna lista"],
  ["userCollaborateLists", "Listas en las que colaboras", "No colaboras en ninguna lista"],
  ["userFollowsLists", "Listas que sigues", "No sigues ninguna lista"],
];

const groupsOfMember: [keyof ListGroups, heading: string, empty: string][] = [
  ["userLists", "Listas que ha creado el usuario", "No tiene ninguna lista o son privadas"],
  ["userCollaborateLists", "Listas en las que el usuario colabora", "No colabora en ninguna lista o son privadas"],
  ["userFollowsLists", "Listas que el usuario sigue", "No sigue ninguna lista o son privadas"],
];

/** The lists tab of a profile, from the result of `user_lists`; false where the member keeps them to himself. */
export function userListsHtml(result: ListGroups | false): Markup {
  if (!result) return mirvela.emptyContent(html`No puede ver las listas de este usuario.`, 52);
  const groups = groupsOfMember.map(([key, heading, empty]) => ({
    heading,
    empty,
    lists: actions.processLists(keepLists(result[key])),
  }));
  return mirvela.component("list_groups", { groups }, false);
}
