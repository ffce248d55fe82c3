/*
 * Fills a profile pane with rendered markup and then folds its long sections on the live elements.
 * The folding has to follow the drawing, since it counts and marks the items that are there. A
 * section keeps its limit in `data-shown` and its open state as the class `showed` on its button,
 * so a later click needs nothing but the DOM.
 */
import { action } from "../../../app/actions/action";
import { mirvela } from "../../../app/mirvela";
import type { PageIndex } from "../../../app/types";
import { numberFormat } from "../../../app/values/numbers";
import { personRows } from "../../../discovery/people/personsList";
import { actions } from "../../../ui/actions";
import { usersList } from "../../../ui/content/usersList";
import { spreadTiles } from "../badges/badgeTiles";
import type { UserProfile } from "../records";
import { counters, ratingBars, statsYear } from "./profileRules";

const SHOWN_ROWS = 3;

/** Draws a member's figures, badges, friends, favourite people and ratings. */
export function showProfile(pane: HTMLElement, profile: UserProfile, index: PageIndex): void {
  const { friends, favoritePersons, ratings } = profile;
  // A click on a friend then finds his name and picture in `usersData`, enough to draw his page
  // before his profile arrives.
  actions.setUsersData(friends);
  actions.setPersonsData(favoritePersons);
  // Keys after the spread win: `ratings` becomes the bars, so the sum below reads the destructured
  // list.
  const values = {
    ...profile,
    counters: counters(profile),
    userStatsYear: statsYear(new Date()),
    friendsHtml: usersList(friends.map((friend) => ({ ...friend, onclick: action("actions.loadUser", friend.id) }))),
    personsList: personRows(favoritePersons),
    ratings: ratingBars(ratings),
    ratingsNum: numberFormat(ratings.reduce((sum, { count }) => sum + count, 0)),
  };
  pane.innerHTML = mirvela.component("user_profile", values, false);
  for (const section of pane.querySelectorAll<HTMLElement>(".userProfileRows")) fold(section, SHOWN_ROWS);
  spreadTiles(index, (perRow) => fold(pane.querySelector(".userProfileBadges")!, perRow));
}

/** Hides what a section has beyond its first items behind its button, unless that has been opened. */
function fold(section: HTMLElement, shown: number): void {
  const items = [...section.querySelectorAll(".badgeTile, .userList, .personList")];
  const button = section.querySelector<HTMLElement>(".userShowAll")!;
  const isOpen = button.classList.contains("showed");
  section.dataset.shown = String(shown);
  // With 5 items and `shown` 3, those at 3 and 4 are folded and the button reads "Ver más (2)";
  // with 3 or fewer the button itself is folded.
  for (const [i, item] of items.entries()) item.classList.toggle("folded", !isOpen && i >= shown);
  button.classList.toggle("folded", items.length <= shown);
  button.textContent = isOpen ? "Ver menos" : `Ver más (${items.length - shown})`;
  button.ariaExpanded = String(isOpen);
}

export function userShowAll(button: HTMLElement): void {
  const section = button.closest("section")!;
  // Toggled first, because `fold` reads the new state from this class.
  button.classList.toggle("showed");
  fold(section, Number(section.dataset.shown));
}
