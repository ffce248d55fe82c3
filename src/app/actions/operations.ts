import type { Scope } from "./scope";

type Operation = (...values: never) => unknown;
type Flag = string | number | boolean | null | undefined;

type NamesOf<Holder, Kind> = { [Name in keyof Holder]-?: Holder[Name] extends Kind ? Name : never }[keyof Holder] & string;

/** The paths to all members of a kind: those of the scope itself, and those of its engine objects. */
type PathsTo<Kind> =
  | NamesOf<Scope, Kind>
  | {
      [Name in keyof Scope]: Scope[Name] extends Operation | Flag ? never : `${Name}.${NamesOf<Scope[Name], Kind>}`;
    }[keyof Scope];

type At<Path, Holder = Scope> = Path extends `${infer Engine}.${infer Name}`
  ? At<Name, Holder[Engine & keyof Holder]>
  : Holder[Path & keyof Holder];

/** Every path that an action may call ("loadApiExplore", "fichasJs.markFicha"), with its function. */
export type Operations = { [Path in PathsTo<Operation>]: At<Path> };
export type OperationName = keyof Operations;

/** The operations that can be called with these values. */
export type OperationTaking<Values extends unknown[]> = PathsTo<(...values: Values) => unknown>;

/** Every path that an action may assign to, with what it holds. */
export type Flags = { [Path in PathsTo<Flag>]: At<Path> };
