/**
 * A short text that names an operation with its literal arguments, such as `fichasJs.markFicha(12, 3)`. Markup and
 * records carry it; the dispatcher reads and runs it. Values get in through `action` only, never by joining texts.
 */
export type Action = string & { readonly __action: true };

/** An action that calls the operation `name` (a path such as "actions.loadUser") with these values. */
export function action(name: string, ...values: unknown[]): Action {
  return `${name}(${values.map(literal).join(", ")})` as Action;
}

/** Several actions that run one after the other; missing ones are left out. */
export function steps(...all: (Action | false | null | undefined)[]): Action {
  return all.filter(Boolean).join(";") as Action;
}

/** JSON is a subset of the literals that the dispatcher reads; an absent argument in the middle travels as null. */
function literal(value: unknown): string {
  return JSON.stringify(value) ?? "null";
}
