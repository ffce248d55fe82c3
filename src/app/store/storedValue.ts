const mark = "json:string";

/** A value as the text that the stores keep: records, lists and null as marked JSON, anything else as it reads. */
export function encodeValue(value: unknown): string {
  const needsMark = typeof value === "object" || String(value).startsWith(mark);
  return needsMark ? mark + JSON.stringify(value) : String(value);
}

/** The value of a stored text; undefined when it is damaged. Numbers and booleans stay text. */
export function decodeValue(text: string): unknown {
  if (!text.startsWith(mark)) return text;
  try {
    return JSON.parse(text.slice(mark.length));
  } catch {
    return undefined;
  }
}
