import type { Flags, OperationName, Operations } from "./operations";

/**
 * A short text that names an operation with its literal arguments, such as `fichasJs.markFicha(12, 3)`. Markup and
 * records carry it; the dispatcher reads and runs it. Values get in through `action` only, never by joining texts.
 */
export type Action = string & { readonly __action: true };

/** Stands for a value that is only there when the action runs. */
class Lent<Name extends string> {
  readonly #name: Name;

  constructor(name: Name) {
    this.#name = name;
  }

  get name(): Name {
    return this.#name;
  }
}

/** The element that carries the action. Only `data-on…` attributes lend one. */
export const thisElement = new Lent("this");
/** The event that set the action off. */
export const thisEvent = new Lent("event");

/** What is written for a parameter: a text holds no element, event or function. */
type Written<Value> = Value extends Element
  ? typeof thisElement
  : Value extends Event
    ? typeof thisEvent
    : Value extends (...values: never) => unknown
      ? never
      : Value;

type AllWritten<Values> = { [Place in keyof Values]: Written<Values[Place]> };

export type ValuesOf<Name extends OperationName> = Operations[Name] extends (...values: infer Values) => unknown
  ? Extract<AllWritten<Values>, unknown[]>
  : never;

/** An action that calls the operation `name` (a path such as "actions.loadUser") with these values. */
export function action<Name extends OperationName>(name: Name, ...values: ValuesOf<Name>): Action {
  return `${name}(${(values as unknown[]).map(literal).join(", ")})` as Action;
}

/** An action that sets a flag of the scope or of an engine. */
export function assign<Path extends keyof Flags>(path: Path, value: Flags[Path]): Action {
  return `${path}=${literal(value)}` as Action;
}

/** For attributes that name an operation and leave its arguments to the control, such as the `change` of a range. */
export function operation(name: OperationName): string {
  return name;
}

/** Several actions that run one after the other; missing ones are left out. */
export function steps(...all: (Action | false | null | undefined)[]): Action {
  return all.filter(Boolean).join(";") as Action;
}

/** JSON is a subset of the literals that the dispatcher reads; an absent argument stays absent, so that its default holds. */
function literal(value: unknown): string {
  return value instanceof Lent ? value.name : (JSON.stringify(value) ?? "undefined");
}
