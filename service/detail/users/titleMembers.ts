/*
 * Lists the members who have something to do with a title, either among all users or only among
 * the viewer's friends. `membersOf` picks the users, drops those the viewer may not see, orders
 * them and gathers each one's rating, mark and review. `friendsWith` wraps the friends' list with
 * its total.
 */
import type { TitleMember } from "../../../src/detail/users/endpoints.ts";
import type { Title } from "../../catalogue/title.ts";
import { commentSections, commentsOf } from "../../community/comments.ts";
import { releasedEpisodes, type Viewer } from "../../titles/fichas.ts";
import type { User } from "../../users/users.ts";

/** Those who have rated, marked or reviewed a title, and whom the viewer may see; the latest first. */
export function membersOf(title: Title, { state, user }: Viewer, onlyFriends = false): TitleMember[] {
  const { users, relations } = state;
  const released = releasedEpisodes(title, state);
  // Only marks carry a time here, so someone who has just rated or reviewed counts as 0 and sorts
  // last.
  const timeOf = ({ library }: User): number => library.marks.get(title.id)?.time ?? 0;
  const reviews = commentsOf(state).thread(commentSections.title, title.id);
  // The member's latest review that is not deleted, so an older one counts again once a newer one
  // is deleted.
  const reviewOf = (member: User) => reviews.findLast(({ by, deleted }) => by === member && !deleted);
  // A viewer who isn't signed in has no friends to list.
  const asked = onlyFriends ? (user ? relations.friendsOf(user) : []) : users.all;
  // Filtering before sorting also yields a new array, which keeps `users.all` in its own order.
  // The final filter needs the gathered values, so it comes last; viewed episodes alone don't put
  // anyone on the list.
  return asked
    .filter((member) => relations.maySee(user, member))
    .sort((one, other) => timeOf(other) - timeOf(one))
    .map(
      (member): TitleMember => ({
        ...member.ref,
        rating: member.library.titleScores.get(title.id) ?? 0,
        marked: member.library.marks.get(title.id)?.mark ?? "",
        comment: reviewOf(member)?.id,
        viewedAvailableEpisodes: released.filter(({ id }) => member.library.viewedEpisodes.has(id)).length,
      }),
    )
    .filter(({ rating, marked, comment }) => rating || marked || comment);
}

/** The `friends` of a title's answer. */
export function friendsWith(title: Title, viewer: Viewer): { total: number; status: TitleMember[] } {
  const status = membersOf(title, viewer, true);
  return { total: status.length, status };
}
