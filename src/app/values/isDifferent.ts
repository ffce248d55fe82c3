type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === "object" && value !== null;

/**
 * Whether two filter values differ. The order of lists doesn't count, nor whether a number is written as text. `ignore`
 * names the fields to leave out; a record in it does the same for the fields below.
 */
export function isDifferent(a: unknown, b: unknown, ignore: Fields = {}): boolean {
  const [left, right] = [a ?? {}, b ?? {}];
  if (isRecord(left) && isRecord(right)) return fieldsDiffer(inOrder(left), inOrder(right), ignore);
  if (isRecord(left) || isRecord(right)) return true;
  // biome-ignore lint/suspicious/noDoubleEquals: a field read from the panel is the text of the number that code writes
  return left != right;
}

function fieldsDiffer(a: Fields, b: Fields, ignore: Fields): boolean {
  return Object.keys({ ...a, ...b }).some((key) => {
    const ignored = ignore[key];
    if (ignored !== undefined && !isRecord(ignored)) return false;
    return !Object.hasOwn(a, key) || !Object.hasOwn(b, key) || isDifferent(a[key], b[key], ignored);
  });
}

const inOrder = (value: Fields): Fields => (Array.isArray(value) ? ([...value].sort() as unknown as Fields) : value);
