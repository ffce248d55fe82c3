/**
 * The service sends numbers as texts, null for lists and now and then nothing at all. Records are put right once, where they
 * enter a cache or a page's data; code behind that door trusts its types.
 */

/** Makes of whatever came what its type promises. */
export type Rule<Value> = (value: unknown) => Value;

/** 0 for whatever is no number. */
export const toNumber: Rule<number> = (value) => (Number.isFinite(Number(value)) ? Number(value) : 0);

export const toText: Rule<string> = (value) => String(value ?? "");

export const toFlag: Rule<boolean> = (value) => Boolean(value) && value !== "0" && value !== "false";

/** Empty for whatever is no list, and without the members that are missing. */
export function toList<Item>(value: readonly Item[] | null | undefined): NonNullable<Item>[] {
  return Array.isArray(value) ? value.filter((item) => item !== null && item !== undefined) : [];
}

export const listOf =
  <Item>(rule: Rule<Item>): Rule<Item[]> =>
  (value) =>
    toList(value as unknown[]).map((item) => rule(item));

/** Puts the named fields right in the record itself and leaves the others alone. A missing record is made. */
export function recordOf<Shape extends object>(rules: { [Field in keyof Shape]?: Rule<Shape[Field] | undefined> }): Rule<Shape> {
  const fields = Object.entries(rules) as [string, Rule<unknown>][];
  return (value) => {
    const record = (isRecord(value) ? value : {}) as Record<string, unknown>;
    for (const [field, rule] of fields) {
      const right = rule(record[field]);
      if (right !== undefined) record[field] = right;
      else if (field in record) delete record[field];
    }
    return record as Shape;
  };
}

/** For an inner record that needn't be there: null, false and an empty list say that it isn't. */
export const optional =
  <Value>(rule: Rule<Value>): Rule<Value | undefined> =>
  (value) =>
    isRecord(value) ? rule(value) : undefined;

/** For a field that an answer may leave out, so that a cache keeps what it knows. */
export const ifGiven =
  <Value>(rule: Rule<Value>): Rule<Value | undefined> =>
  (value) =>
    value === undefined ? undefined : rule(value);

export const isRecord = (value: unknown): value is object => typeof value === "object" && value !== null && !Array.isArray(value);

/** The service's fault, not the app's: the user is told so, and isn't asked for a report. */
export class UnusableAnswer extends Error {}

/** What an answer is of no use without. In `done` or `show`, its absence ends the call like a failed one. */
export function required<Value>(value: Value): NonNullable<Value> {
  if (value === null || value === undefined || value === "") throw new UnusableAnswer("The service's answer is incomplete");
  return value;
}
