/** One level of fields in brackets, as lists and records travel: `genres[0]=4`. */
export type Parameter = string | Record<string, string>;
export type Parameters = Record<string, Parameter>;

const inBrackets = /^([^[]+)\[([^\]]*)\]$/;

export function decode(pairs: Iterable<[string, string]>): Parameters {
  const parameters: Parameters = Object.create(null);
  for (const [name, value] of pairs) {
    const [, field, key] = inBrackets.exec(name) ?? [];
    if (!field) {
      parameters[name] = value;
      continue;
    }
    const group = parameters[field];
    const entries: Record<string, string> = typeof group === "object" ? group : Object.create(null);
    entries[key || Object.keys(entries).length] = value;
    parameters[field] = entries;
  }
  return parameters;
}

/** The parameters of a batch item come as JSON, so their values still have their types. */
export function fromRecord(record: Record<string, unknown> = {}): Parameters {
  const pairs: [string, string][] = [];
  for (const [name, value] of Object.entries(record)) {
    if (value === false || value === null || value === undefined) continue;
    if (typeof value !== "object") pairs.push([name, String(value)]);
    else for (const [key, inner] of Object.entries(value)) pairs.push([`${name}[${key}]`, String(inner)]);
  }
  return decode(pairs);
}
