export interface Call {
  /** Facility and operation, such as "statusBar.lightContent". */
  name: string;
  values: unknown[];
}

/** The same facilities, with every call noted in `calls`; operations named in `failing` fail instead of doing anything. */
export function recordCalls<Facilities extends object>(
  facilities: Facilities,
  calls: Call[],
  failing: Set<string>,
  path = "",
): Facilities {
  const recorded = Object.entries(facilities).map(([key, value]) => {
    const name = path + key;
    if (typeof value === "function") return [key, recordOperation(name, value, calls, failing)];
    return [key, value && typeof value === "object" ? recordCalls(value, calls, failing, `${name}.`) : value];
  });
  return Object.fromEntries(recorded);
}

type Operation = (...values: unknown[]) => unknown;

function recordOperation(name: string, run: Operation, calls: Call[], failing: Set<string>): Operation {
  return (...values) => {
    calls.push({ name, values });
    return failing.has(name) ? Promise.reject(new Error(`${name} fails on this phone`)) : run(...values);
  };
}
