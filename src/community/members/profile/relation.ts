/** Befriending and blocking the member of a profile. Nothing shows before the service has agreed. */
import { type Action, action } from "../../../app/actions/action";
import { sendForm } from "../../../app/api/sendForm";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { escape } from "../../../app/templates/markup";
import type { PageIndex } from "../../../app/types";
import { askToConfirm, type Confirmation } from "../../../ui/overlays/confirm";
import { tell } from "../../../ui/overlays/tell";
import type { Relation } from "../records";
import { isMe } from "./member";

/** Takes changes over into that page, and shows them on its two buttons. */
export function showRelation(index: PageIndex, changes: Partial<Relation>): void {
  // Without a loaded user, or on the user's own profile, nothing is kept or drawn.
  const data = pageData("user", index);
  if (!data?.user || isMe(data.user)) return;
  // Later spreads win, so a partial change leaves the other flag alone: `{ blocked: false }` on a
  // friend keeps `friend: true`. Flags not known yet start as false.
  data.relation = { friend: false, blocked: false, ...data.relation, ...changes };
  const { friend, blocked } = data.relation;
  // Friendship outranks a block: with both flags true only the friend button is pressed.
  // `userBlockRequest` uses the same rule, so that the button and what it proposes agree.
  for (const [selector, isOn] of Object.entries({ ".userFriendButton": friend, ".userBlockButton": blocked && !friend })) {
    const button = onPage<HTMLButtonElement>(index, selector);
    if (!button) continue;
    // Whatever state class an earlier call left has to go first, or `normal` and `outlined` would
    // pile up.
    button.classList.remove("disable", "normal", "outlined");
    button.classList.add(isOn ? "normal" : "outlined");
    Object.assign(button, { disabled: false, ariaPressed: String(isOn) });
  }
}

/**
 * All that sets one request apart: what is asked beforehand, where it goes, and what the page
 * takes over and says afterwards.
 */
interface Change {
  endpoint: "send_friend_request" | "remove_friend" | "block_user" | "unblock_user";
  question: Omit<Confirmation, "confirmed">;
  outcome: Partial<Relation>;
  message: string;
  /** What the service's codes mean; true for one that is as good as a success. */
  codes?: Record<number, string | true>;
}

/**
 * A request that was sent is no friendship yet, so the outcome doesn't touch `friend`; it only
 * takes back a block.
 */
const befriend: Change = {
  endpoint: "send_friend_request",
  question: {
    header: "Enviar solicitud de amistad",
    text: "¿Seguro que quiere enviar una solicitud de amistad a este usuario?",
    verb: "Enviar",
    height: 232,
  },
  outcome: { blocked: false },
  message: "Se ha enviado la solicitud de amistad.",
  codes: {
    43: "No se ha podido enviado la solicitud de amistad, este usuario te tiene bloqueado.",
    44: "Ya hay una solicitud de amistad a este usuario en curso.",
  },
};

const unfriend: Change = {
  endpoint: "remove_friend",
  question: {
    header: "Eliminar usuario de amigos",
    text: "¿Seguro que quiere eliminar a este usuario de sus amigos?",
    verb: "Eliminar",
    height: 208,
  },
  outcome: { friend: false },
  message: "Se ha eliminado a este usuario de sus amigos.",
};

/**
 * The outcome clears `friend` too, as a block doesn't show beside a friendship. Code 44 ends like
 * a success, with the same outcome and message.
 */
const block: Change = {
  endpoint: "block_user",
  question: { header: "Bloquear usuario", text: "¿Seguro que quiere bloquear a este usuario?", verb: "Bloquear" },
  outcome: { blocked: true, friend: false },
  message: "Se ha bloqueado a este usuario.",
  codes: { 44: true },
};

const unblock: Change = {
  endpoint: "unblock_user",
  question: { header: "Desbloquear usuario", text: "¿Seguro que quiere desbloquear a este usuario?", verb: "Desbloquear" },
  outcome: { blocked: false },
  message: "Se ha desbloqueado a este usuario.",
};

const changes = { befriend, unfriend, block, unblock };
type ChangeName = keyof typeof changes;

/** The dialog names its change: an answer that comes while it is open can't turn it into the opposite one. */
function propose(name: ChangeName, confirmed: Action): void {
  // Where `requiresAccount` returns true, no dialog opens.
  if (!mirvela.requiresAccount(true)) askToConfirm({ ...changes[name].question, confirmed });
}

/**
 * Runs twice for one change. Without an argument it picks the change from the present relation and
 * opens the dialog; the dialog's action calls it again with that name, which is sent as it stands.
 * An unknown relation counts as no friendship.
 */
export function userFriendRequest(confirmed?: "befriend" | "unfriend"): void {
  const name = pageData("user")?.relation?.friend ? "unfriend" : "befriend";
  if (confirmed) send(changes[confirmed], "sendFriendRequest");
  else propose(name, action("userFriendRequest", name));
}

export function userBlockRequest(confirmed?: "block" | "unblock"): void {
  const { blocked, friend } = pageData("user")?.relation ?? {};
  const name = blocked && !friend ? "unblock" : "block";
  if (confirmed) send(changes[confirmed], "sendBlockRequest");
  else propose(name, action("userBlockRequest", name));
}

function send({ endpoint, outcome, message, codes = {} }: Change, key: string): void {
  // Taken before the request leaves, so that the outcome lands on the page that asked, even if
  // another one is current when the answer comes.
  const { index } = mirvela.currentPageData;
  const user = pageData("user")?.user;
  if (!user) return;
  const say = (text: string) => tell(key, escape(text), 6, { bottom: true });
  const done = () => {
    showRelation(index, outcome);
    say(message);
  };
  // Turns the table of codes into handlers: for `block`, 44 maps to `done` itself, while for
  // `befriend` it maps to a function that only shows its text and leaves the relation as it was.
  const errors = Object.fromEntries(Object.entries(codes).map(([code, text]) => [code, text === true ? done : () => say(text)]));
  // Here `changes` is an option of the request and not the table above; its entry is spelled like
  // the one in the `brings` of the profile request.
  const vars = { method: "GET", changes: [`member ${user.id}`] } as const;
  sendForm({ name: endpoint, version: "v1", vars, params: { userId: user.id }, done, errors });
}
