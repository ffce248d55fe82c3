/*
 * Opens the first message that is due as a dialog, then records it in two places: a set that lasts
 * as long as this script, and counts by message id that go back through `setData`.
 */
import { toList, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import { actions } from "../../ui/actions";
import { closeButton } from "../../ui/overlays/dialog";
import { dueMessage } from "./homeRules";
import type { SystemMessage } from "./records";

const systemMessagesShownNow = new Set<string>();

/** Shows one of the service's messages, if any is due. */
export function showSystemMessage(messages: SystemMessage[] | undefined): void {
  // A copy, and an empty record when nothing has been stored yet.
  const counts: Record<string, number> = { ...mirvela.getData("systemMessagesShown") };
  const message = dueMessage(toList(messages), counts, systemMessagesShownNow);
  if (!message) return;
  actions.dialog({
    header: cleanMarkup(toText(message.title)),
    text: cleanMarkup(toText(message.text)),
    width: 280,
    height: Number(message.height) || undefined,
    buttonsInNewLine: true,
    buttons: [closeButton],
  });
  // As a string, since an id may be a number and `dueMessage` looks it up as text.
  systemMessagesShownNow.add(String(message.id));
  mirvela.setData("systemMessagesShown", { ...counts, [message.id]: (counts[message.id] ?? 0) + 1 });
}
