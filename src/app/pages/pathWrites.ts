export type Path = readonly (string | number)[];
export interface WriteMode {
  /** Adds to a list that holds something already. */
  append?: boolean;
  /** Copies the fields into a record that is there already. */
  merge?: boolean;
}

const isRecord = (value: unknown): value is Record<string | number, unknown> => typeof value === "object" && value !== null;

/** Writes a value at a path of keys and returns the record that holds it: a new one where there was none. */
export function writePath(target: unknown, path: Path, value: unknown, mode: WriteMode = {}): unknown {
  const [key, ...rest] = path;
  if (key === undefined) return target;
  const record = isRecord(target) ? target : {};
  const known = Object.hasOwn(record, key);
  if (rest.length) record[key] = writePath(known ? record[key] : {}, rest, value, mode);
  else record[key] = known ? join(record[key], value, mode) : value;
  return record;
}

function join(current: unknown, value: unknown, { append, merge }: WriteMode): unknown {
  if (append && Array.isArray(current) && current.length) return current.concat(value);
  if (merge && isRecord(current)) return Object.assign(current, value);
  return value;
}
