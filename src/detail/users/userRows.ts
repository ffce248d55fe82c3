import { listOf, recordOf, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { fichasJs } from "../../titles/fichasJs";
import { marks } from "../../titles/marks/markKinds";
import { actions } from "../../ui/actions";
import { background } from "../../ui/content/picture";
import type { TitleMember } from "./endpoints";
import "./titleUsers.css";
import { progressOf } from "./userRules";

registerComponents(import.meta.glob("./ficha_users_*.hbs", { eager: true }));

const rightMembers = listOf(
  recordOf<TitleMember>({ id: toNumber, name: toText, rating: toNumber, comment: toNumber, viewedAvailableEpisodes: toNumber }),
);

function availableEpisodes(titleId: number): number {
  const title = fichasJs.fichasData[titleId];
  return title?.isSerie ? title.availableEpisodes || fichasJs.fichaAvailableEpisodes(titleId).availableEpisodes : 0;
}

/** Caches the users of an answer, and answers them as their templates read them. */
function processFichaUsers(users: TitleMember[] | undefined, titleId = 0) {
  const members = rightMembers(users);
  const available = availableEpisodes(titleId);
  actions.setUsersData(members.map(({ id, name, avatar }) => ({ id, name, avatar })));
  return members.map(({ rating = 0, marked, ...member }) => ({
    ...member,
    picture: member.avatar && background(member.avatar),
    mark: marks.find(({ kind }) => kind === marked),
    rating: rating > 0 && {
      rating,
      small: true,
      compactRight: true,
      width: 7 * Math.floor(rating),
      color: actions.ratingColor(rating),
    },
    progress: progressOf(member.viewedAvailableEpisodes, available),
  }));
}

/** With `onlyComments` a name leads to its user's review, not to his profile. */
export const userRows = (users: TitleMember[], titleId: number, onlyComments: boolean): Markup =>
  mirvela.component("ficha_users_list", { fichaUsers: processFichaUsers(users, titleId), onlyComments }, false).trim() as Markup;

/** For the info tab: as many of the friends who have the title as fit in one line. */
export const friendsRow = (friends: TitleMember[] | undefined): Markup =>
  mirvela.component("ficha_users_compact", { fichaUsers: processFichaUsers(friends) }, false);
