/*
 * Makes the subject and message of a shared comment; white space is folded first, so it doesn't
 * use up the 100 characters.
 */
import { truncateText } from "../../app/values/text";
import type { Comment } from "../records";

/** The words that go with the picture. */
export function shareText({ plainText, urlShort }: Pick<Comment, "plainText" | "urlShort">): {
  message: string;
  subject: string;
} {
  const subject = truncateText(plainText.replace(/\s+/g, " ").trim(), 100);
  return { message: `${subject} #Mirvela ${urlShort}`, subject };
}
