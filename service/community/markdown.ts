import MarkdownIt from "markdown-it";
import type { State } from "../server/state.ts";
import { WEB } from "../server/webSite.ts";

const markdown = new MarkdownIt({ linkify: true, breaks: true });

/** Spoilers of one number open together, so each gets its own. */
let spoilers = 0;

/** Comments, notes and private messages as markup: common markdown, with spoilers and mentions of members. */
export function renderMarkdown(text: string, { users }: State): string {
  const mention = (whole: string, name: string) => {
    const member = users.all.find((user) => [user.name.toLowerCase(), user.login].includes(name.toLowerCase()));
    return member ? `[@${name}](${WEB}/user${member.id})` : whole;
  };
  const spoiler = (_whole: string, hidden: string) => {
    const number = ++spoilers;
    const oneBlock = hidden.replaceAll("</p>\n<p>", "<br><br>");
    return `<span class="spoilerText spoilerText--${number}" spoiler="${number}"><span>${oneBlock}</span></span>`;
  };
  return markdown
    .render(text.replace(/'@([^'\n]+)'/g, mention))
    .replace(/\[spoiler\](.*?)\[\/spoiler\]/gs, spoiler)
    .replaceAll("<a href=", '<a target="_blank" href=');
}

/** Only the words of a text; what a spoiler hides is left out. */
export function plainText(text: string): string {
  const words = markdown.render(text.replace(/\[spoiler\].*?\[\/spoiler\]/gs, "(spoiler)")).replace(/<[^>]*>/g, "");
  return markdown.utils.unescapeAll(words).trim();
}
