import DOMPurify from "dompurify";
import type { Markup } from "./markup";

const allowed = {
  ALLOWED_TAGS: (
    "a b blockquote br code dd del div dl dt em h1 h2 h3 h4 h5 h6 hr i img li ol p pre s span strong sub sup " +
    "table tbody td th thead tr u ul"
  ).split(" "),
  ALLOWED_ATTR: ["alt", "class", "colspan", "height", "href", "rowspan", "spoiler", "src", "start", "title", "width"],
  ALLOW_ARIA_ATTR: false,
  // Data attributes carry the app's own actions.
  ALLOW_DATA_ATTR: false,
};

/** The app's classes would let a text look and act like a part of the app; only spoilers are marked by theirs. */
DOMPurify.addHook("uponSanitizeAttribute", (_element, attribute) => {
  if (attribute.attrName !== "class") return;
  const classes = attribute.attrValue.split(/\s+/).filter((name) => /^spoiler(Title|Text)(--\d+)?$/.test(name));
  attribute.attrValue = classes.join(" ");
  attribute.keepAttr = classes.length > 0;
});

/** Rich text from the service, reduced to the elements that the app shows. */
export function cleanMarkup(html: string): Markup {
  const clean = DOMPurify.sanitize(html, allowed);
  // Misnested lists read differently the second time, and leave an end tag over that would close the app's block around the text.
  return (clean.includes("</div>") ? DOMPurify.sanitize(clean, allowed) : clean) as Markup;
}
