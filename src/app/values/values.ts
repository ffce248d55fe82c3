/** Rules for values, lists and records as the service and the page records hold them. */

type Collection<T> = readonly T[] | Record<string, T>;

/** Dates, files and elements are values of their own, not records to take apart. */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && [Object.prototype, null].includes(Object.getPrototypeOf(value));

/** Absent, null, false, 0, "", "0", and lists and records without members. */
export function empty(value: unknown): boolean {
  if (typeof value === "object" && value !== null) return Object.keys(value).length === 0;
  return !value || value === "0";
}

/** A new record or list at every depth. */
export function copy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copy) as T;
  if (!isRecord(value)) return value;
  // A series brings thousands of records at once, and most of their fields are plain.
  const own = { ...value } as Record<string, unknown>;
  for (const key in own) if (typeof own[key] === "object") own[key] = copy(own[key]);
  return own as T;
}

/** Merges records from left to right into a new one. Records merge at every depth; a list replaces the list before it. */
export function extend<T extends object = Record<string, any>>(...records: object[]): T {
  return records.reduce<Record<string, unknown>>(merge, {}) as T;
}

function merge(base: Record<string, unknown>, added: object): Record<string, unknown> {
  for (const [key, member] of Object.entries(added)) {
    if (Array.isArray(member)) base[key] = [...member];
    else if (isRecord(member)) base[key] = extend(isRecord(base[key]) ? (base[key] as object) : {}, member);
    else base[key] = member;
  }
  return base;
}

export function inArray(list: Collection<unknown>, value: unknown): boolean {
  return Object.values(list).some((member) => member === value || readsAs(member, value) || readsAs(value, member));
}

const readsAs = (text: unknown, number: unknown): boolean =>
  typeof text === "string" && typeof number === "number" && text.trim() !== "" && Number(text) === number;

export function sortObj<T>(record: Record<string, T>, descending = false): [string, T][] {
  const direction = descending ? -1 : 1;
  return Object.entries(record).sort(([, a], [, b]) => (a === b ? 0 : a < b ? -direction : direction));
}

/** Appends to the saved list the defaults that it lacks, and returns that same list. */
export function combine<T extends object>(defaults: T[], saved: T[] = [], key = "key"): T[] {
  const known = new Set(saved.map((item) => keyOf(item, key)));
  saved.push(...defaults.filter((item) => !known.has(keyOf(item, key))));
  return saved;
}

/** The default items, those that the saved list names first and in its order. */
export function combineDefault<T extends object>(defaults: T[], saved: object[] = [], key = "key"): T[] {
  const named = saved.flatMap((item) => defaults.find((other) => keyOf(other, key) === keyOf(item, key)) ?? []);
  return [...new Set([...named, ...defaults])];
}

const keyOf = (item: object, key: string): unknown => (item as Record<string, unknown>)[key];

export function join(list: Collection<unknown>, separator: string): string {
  return Object.values(list).join(separator);
}

/** Joins the last text in its own way, as in "first, second y third". */
export function joinEnd(texts: string[], separator: string, last = separator): string {
  if (texts.length < 2) return texts[0] ?? "";
  return texts.slice(0, -1).join(separator) + last + texts.at(-1);
}
