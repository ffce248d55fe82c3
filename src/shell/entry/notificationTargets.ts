/*
 * Works out what a tap on a notification leads to and returns it as a value, without opening
 * anything itself; an action in the result is text for the caller to run. notificationTarget reads
 * a whole record and chooses by section, in some sections also by type, while targetOfId has only
 * the text of an id and a page id. Record ids are tested for truth, so an id of 0 counts as
 * missing.
 */
import { type Action, action } from "../../app/actions/action";
import type { PageCall } from "../../app/pages/screens";

/** What the routing reads of a notification as the service sends it. */
export interface NotificationRecord {
  section?: number;
  type?: number;
  link?: string;
  comment?: { id?: number; activity?: { id?: number } };
  privateMessage?: { id?: number };
  friendRequest?: { by?: { id?: number } };
  recommendation?: { by?: { id?: number }; fichas?: { id: number }[] };
  list?: { id?: number };
  ficha?: { id?: number };
  badge?: { groupId?: number; value?: number };
}

export type NotificationTarget =
  | { action: Action }
  /** The web address of what no screen of the app shows. */
  | { link: string }
  | { emptyLink: true }
  /** A tap does nothing. */
  | { notAction: true };

/**
 * This object and the next are shared by all answers of their kind, so callers must not change
 * them.
 */
const nothing: NotificationTarget = { notAction: true };
const noScreen: NotificationTarget = { emptyLink: true };

/** The screen of a record, by its section; a record that lacks what its screen needs leads to its web address. */
export function notificationTarget(record?: NotificationRecord | false | null): NotificationTarget {
  if (!record) return nothing;
  const byLink = record.link ? { link: record.link } : noScreen;
  const { section, type = 0, comment, privateMessage, friendRequest, recommendation, list, ficha, badge } = record;
  const open = (name: "actions.loadUser" | "actions.loadList" | "fichasJs.loadFicha", id?: number) =>
    id ? { action: action(name, id) } : byLink;
  switch (section) {
    // An empty record does nothing, whereas byLink would answer emptyLink for it.
    case undefined:
      return record.link ? byLink : nothing;
    case 1:
      // An activity without an id falls through to the comment's own page; without a comment id
      // either, the tap does nothing, even if the record has a link.
      return ([13, 14, 23].includes(type) && activityTarget(comment)) || commentTarget(comment) || nothing;
    case 2:
      if (!privateMessage?.id) return byLink;
      return page("private_message", `private_message--${privateMessage.id}`, { id: privateMessage.id, scrollEnd: true });
    case 3:
      if (type === 1) return page("settings_friend_requests");
      return open("actions.loadUser", friendRequest?.by?.id);
    case 4: {
      const fichas = recommendation?.fichas ?? [];
      // A single title opens directly; with an empty list the id is undefined and open answers
      // byLink. From two titles on, the page gets the sender's id, not the titles.
      if (fichas.length < 2) return open("fichasJs.loadFicha", fichas[0]?.id);
      return page("recommendations", "recommendations", { userId: recommendation?.by?.id });
    }
    case 5:
      return (type === 6 && activityTarget(comment)) || commentTarget(comment) || byLink;
    case 6:
      return open("actions.loadList", list?.id);
    case 7:
      return nothing;
    case 8:
    case 11:
      return open("fichasJs.loadFicha", ficha?.id);
    case 9:
    case 10:
      return noScreen;
    case 12:
      return page("badges", "badges", { groupId: badge?.groupId, value: badge?.value });
    default:
      return byLink;
  }
}

const page = (...call: PageCall): NotificationTarget => ({ action: action("mirvela.loadPage", ...call) });

function activityTarget(comment: NotificationRecord["comment"]): NotificationTarget | undefined {
  const id = comment?.activity?.id;
  return id ? page("only_activity", `only_activity--${id}`, { id, commentId: comment.id }) : undefined;
}

const commentTarget = (comment: NotificationRecord["comment"]): NotificationTarget | undefined =>
  comment?.id ? page("comment", `comment--${comment.id}`, { id: comment.id }) : undefined;

/** What the id alone says: some ids carry their target. */
export function targetOfId(id: string, pageId = ""): NotificationTarget {
  // The title comes from the page id, not from the number in the id: tv:12:3 with page id 45 loads
  // 45. Without a page id no later pattern fits either, so the answer is noScreen.
  if (pageId && /^tv:\d+(:\d+)?$/.test(id)) return { action: action("fichasJs.loadFicha", pageId) };
  const chat = /^c:(\d+):(\d+)$/.exec(id);
  // Both groups are required by the pattern, so they are set whenever it matches; they stay text,
  // unlike the tab id below.
  if (chat) return { action: action("chatJs.openChat", chat[1]!, chat[2]!) };
  const tab = /^ts:(\d+):\d+$/.exec(id);
  return tab ? { action: action("fichasJs.openFloatTabsTabId", Number(tab[1])) } : noScreen;
}
