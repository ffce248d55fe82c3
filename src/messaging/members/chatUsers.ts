/*
 * Fills the user list of a chat from one of two sources: the paged list of its members, or, with
 * `onlyConnected`, a single request for who is there now. Both end in showMembers with the same
 * tap, which opens a profile. Only the paged list can go on with chatUsersApiMore.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import type { PageScript } from "../../app/types";
import type { UserRef } from "../../community/records";
import { request } from "../chat/requests";
import template from "./chat_users.page.hbs";
import { loadMembers, showMembers } from "./memberList";

const openProfile = ({ id }: UserRef) => action("actions.loadUser", id);

/** The members of a group, or who is in a public chat right now. */
export default {
  template,

  load({ type, id, onlyConnected }) {
    // Held from before the request: the answer may come when another page is current, and its rows
    // or the offer to reload belong to this one.
    const { index } = mirvela.currentPageData;
    mirvela.content("chat_users", mirvela.template("chat_users", false));
    if (!onlyConnected) {
      loadMembers(openProfile);
      return;
    }
    request({ type: "current_users_in_chat", chat: { type, id } }, (answer) => {
      if (answer) showMembers(answer.users, openProfile, { index, more: false });
      else offerReload(index);
    });
  },
} satisfies PageScript<"chat_users">;

const chatUsersApiMore = (): void => loadMembers(openProfile, true);

const operations = { chatUsersApiMore };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
