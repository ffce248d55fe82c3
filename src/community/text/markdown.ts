/** What the service renders of comments, notes and private messages, fit to be shown in a block of the class `markdownText`. */
import { action, thisElement } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { mirvela } from "../../app/mirvela";
import { onScreen } from "../../app/pages/onPage";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import type { Markup } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { inAppAction, onSite } from "./links";
import "./markdown.css";

/** Cleans a text, lets its links to the web site open in the app, and makes its spoilers tappable. */
export function processMarkdown(markup: string): Markup {
  return process(markup, () => {});
}

/** The same for a text that may have to be folded once its images have come. */
export function processCommentText(markup: string): Markup {
  return process(markup, (image) => image.setAttribute("data-onload", action("actions.hideLongComments", false, thisElement)));
}

function process(markup: string, prepareImage: (image: HTMLImageElement) => void): Markup {
  const clean = cleanMarkup(markup);
  if (!/<(a|img) |spoiler/.test(clean)) return clean;
  // Nothing inside a template is fetched.
  const holder = document.createElement("template");
  holder.innerHTML = clean;
  const { content } = holder;
  content.querySelectorAll("a[href]").forEach(leadInside);
  for (const image of content.querySelectorAll("img")) {
    // Without it a screen reader would spell the address.
    if (!image.hasAttribute("alt")) image.alt = "";
    prepareImage(image);
  }
  for (const spoiler of content.querySelectorAll(".spoilerText, .spoilerTitle")) {
    setTap(spoiler, action("actions.showSpoiler", thisElement));
    markSpoiler(spoiler, false);
  }
  return holder.innerHTML as Markup;
}

function leadInside(link: Element): void {
  const address = link.getAttribute("href")!;
  const open = inAppAction(address, mirvela.mainDomain);
  link.setAttribute("href", open ? "#" : onSite(address, mirvela.mainDomain));
  if (!open) return;
  link.setAttribute("data-not-open", "1");
  setTap(link, open);
}

/** Opens or closes a spoiler, with its caption and all others of its number on the page. */
function showSpoiler(element: HTMLElement): void {
  const show = !element.hasAttribute("showed");
  const number = CSS.escape(`--${element.getAttribute("spoiler")}`);
  for (const part of [element, ...onScreen(`.spoilerText${number}, .spoilerTitle${number}`)]) {
    markSpoiler(part, show);
  }
}

function markSpoiler(part: Element, shown: boolean): void {
  part.toggleAttribute("showed", shown);
  if (!part.matches(".spoilerText")) return;
  // Once open, it is named by its own words.
  Object.assign(part, { role: "button", tabIndex: 0, ariaExpanded: String(shown), ariaLabel: shown ? null : "Spoiler" });
}

const members = { processMarkdown, processCommentText, showSpoiler };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
