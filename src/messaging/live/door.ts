/*
 * Converts the users and messages that socket frames bring, with a rule for each kind of message.
 */
import { ifGiven, listOf, type Rule, recordOf, toNumber, toText } from "../../app/api/door";
import type { UserRef } from "../../community/records";
import type { ChatMessage, SaidMessage } from "../records";

export const toUser = recordOf<UserRef>({ id: toNumber, name: toText, avatar: toText });

/**
 * The id may be missing, as in the copy of a message just sent.
 */
const toSaid = recordOf<SaidMessage>({ id: ifGiven(toNumber), text: toText, by: toUser, date: recordOf({ unix: toNumber }) });

const toDay = recordOf<{ text: string }>({ text: toText });

export const toMessages: Rule<ChatMessage[]> = listOf((value) => {
  const item = value as ChatMessage;
  if (item.type === "message") toSaid(item);
  else if (item.type === "day") item.date = toDay(item.date);
  else if (item.type === "system_message") item.id = toNumber(item.id);
  else if (item.type === "user_data") item.user = toUser(item.user);
  else if (item.type === "see_message") item.users = listOf(toUser)(item.users);
  // The same object goes back, changed in place; a kind that no branch names passes as it came.
  return item;
});
