/**
 * Markup that may enter the document as it is. Only three things make it: a template, `escape` (or the `html` tag,
 * which escapes what is put into it) and `cleanMarkup` for rich text from the service.
 */
export type Markup = string & { readonly __markup: true };

const references: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;", "'": "&#039;" };

/** A text, as markup that shows exactly that text. */
export function escape(text: unknown): Markup {
  return String(text ?? "").replace(/[&<>"']/g, (character) => references[character]!) as Markup;
}

/** A text written in the source whose placeholders are shown as text; markup goes in through `raw`. */
export function html(parts: TemplateStringsArray, ...values: (string | number | Raw)[]): Markup {
  return parts.reduce((all, part, i) => {
    const value = values[i - 1];
    return all + (value instanceof Raw ? value.markup : escape(value)) + part;
  }) as Markup;
}

export class Raw {
  constructor(readonly markup: Markup) {}
}

/** Lets markup through a placeholder of `html`. */
export const raw = (markup: Markup): Raw => new Raw(markup);
