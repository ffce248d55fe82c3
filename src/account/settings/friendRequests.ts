/*
 * Lists the pending friend requests and sends the user's answer to each. The list comes from what
 * the settings screen has kept, or from the service, and is kept again after each change so that
 * the summary in the settings stays right. An answered request leaves both the document and the
 * kept list.
 */
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { actions } from "../../ui/actions";
import { tell } from "../../ui/overlays/tell";
import type { FriendAnswer, FriendRequest } from "../endpoints";
import { keepFriendRequests, settingsData } from "./keptRequests";
import "./settings.css";
import template from "./settings_friend_requests.page.hbs";

const answers: Record<FriendAnswer, { button: string; message: string }> = {
  accept: { button: "Aceptar", message: "Se ha aceptado la solicitud de amistad." },
  reject: { button: "Rechazar", message: "Se ha rechazado la solicitud de amistad." },
  block: { button: "Bloquear", message: "Se ha bloqueado al usuario." },
};

export default {
  template,
  load(parameters) {
    const { index } = mirvela.currentPageData;
    // An empty list is truthy, so a known absence of requests is shown without asking again. If
    // the settings have no answer yet, this is undefined and the screen asks for itself.
    const kept = parameters && parameters.fromSettings && settingsData.friend_requests;
    if (kept) show(kept, index);
    else {
      ask({
        name: "friend_requests",
        version: "v1",
        vars: { brings: ["friend request"] },
        fillsPage: true,
        done: ({ result }) => show(keepFriendRequests(result), index),
      });
    }
  },
} satisfies PageScript<"settings_friend_requests">;

function show(friendRequests: FriendRequest[], index: PageIndex): void {
  actions.setUsersData(friendRequests);
  mirvela.contentOf(index, mirvela.template("settings_friend_requests", { friendRequests, answers }, false));
}

function settingsFriendRequests(userId: number, answer: FriendAnswer): void {
  // Runs for a fresh answer and for error 6 alike, so a request that was settled earlier also
  // leaves the screen.
  const answered = () => {
    tell("friendRequestMessage", escape(answers[answer].message), 4);
    for (const row of document.querySelectorAll(`.friendRequest--${userId}`)) row.remove();
    const kept = settingsData.friend_requests;
    // Going through `keepFriendRequests` rewrites the summary too: with two kept and one answered,
    // it becomes "Tiene 1 solicitud de amistad". The strict comparison works because the kept ids
    // have been made numbers, so `userId` must be one as well.
    if (kept) keepFriendRequests(kept.filter(({ id }) => id !== userId));
  };
  // The key joins user and answer, so "42 accept" and "42 reject" count as different submissions.
  sendForm({
    name: "answer_friend_request",
    version: "v1",
    key: `${userId} ${answer}`,
    params: { userId, answer },
    vars: { method: "GET", changes: ["friend request"] },
    done: answered,
    // It had been answered before.
    errors: { 6: answered },
  });
}

const operations = { settingsFriendRequests };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
