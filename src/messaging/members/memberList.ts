import type { Action } from "../../app/actions/action";
import { listOf } from "../../app/api/door";
import { type ListPlace, loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import type { UserRef } from "../../community/records";
import { actions } from "../../ui/actions";
import { usersList } from "../../ui/content/usersList";
import { toUser } from "../live/door";
import { toChatRef } from "../records";
import { showRows } from "../showRows";

/** What a tap on a member does; one without an action is left out. */
type Tap = (member: UserRef) => Action | false;

export function showMembers(received: UserRef[], tap: Tap, place: Pick<ListPlace, "index" | "more">): void {
  const members = listOf(toUser)(received);
  actions.setUsersData(members);
  const rows = members.flatMap((member) => {
    const onclick = tap(member);
    return onclick ? [{ ...member, onclick }] : [];
  });
  showRows(usersList(rows), place);
}

/** The members of the chat that the current page was opened with. */
export function loadMembers(tap: Tap, more = false): void {
  const { type, id } = toChatRef(mirvela.currentPageData.parameters || undefined);
  loadList(
    {
      name: "chat_users",
      version: "v1",
      params: { type, chatId: id },
      show: ({ result }, place) => showMembers(result, tap, place),
    },
    more,
  );
}
