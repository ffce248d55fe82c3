/*
 * Lists the members of a group and expels the one who is tapped, in two calls of the same action.
 * The call from the row only asks for confirmation; the dialog's button calls again with
 * `confirmed`, which sends the request and leaves the page. Both take the chat from the page's
 * data, so load has to store it before any row can be tapped.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html, raw } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import type { UserRef } from "../../community/records";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { exitUserFromTheGroup } from "../chat/requests";
import { isMe } from "../live/channel";
import { loadMembers } from "./memberList";
import template from "./remove_chat_user.page.hbs";

/**
 * False for the user himself, and showMembers drops a row without an action, so he can't expel
 * himself here.
 */
const remove = (member: UserRef) => !isMe(member) && action("removeChatUser", member.id);

/** The other members of a group, for its administrator to choose who has to go. */
export default {
  template,

  load(chat) {
    // The action of a row carries no more than the user's id; this is where removeChatUser finds
    // the group.
    pageData("remove_chat_user")!.chat = chat;
    mirvela.content("remove_chat_user", mirvela.template("remove_chat_user", false));
    loadMembers(remove);
  },
} satisfies PageScript<"remove_chat_user">;

const removeChatUserApiMore = (): void => loadMembers(remove, true);

function removeChatUser(userId: number, confirmed = false): void {
  const chat = pageData("remove_chat_user")?.chat;
  if (!chat) return;
  if (confirmed) {
    exitUserFromTheGroup(chat.id, userId);
    mirvela.goBack();
    return;
  }
  askToConfirm({
    header: "Expulsar usuario del grupo",
    text: raw(html`¿Seguro que quiere expulsar a <b>${actions.usersData[userId]?.name ?? ""}</b> del grupo?`),
    verb: "Expulsar",
    confirmed: action("removeChatUser", userId, true),
    height: 208,
  });
}

const operations = { removeChatUserApiMore, removeChatUser };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
