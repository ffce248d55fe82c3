import type {
  AnswerOf,
  CallType,
  EndpointName,
  EndpointsLike,
  ParamsOf,
  QueryOf,
  Version,
  VersionOf,
} from "../../src/app/api/endpoints.ts";
import type { Pagination } from "../../src/app/types.ts";
import type { User } from "../users/users.ts";
import type { State } from "./state.ts";
import type { Parameters } from "./wire.ts";

/** Codes that more than one endpoint refuses with. */
export const codes = { sessionGone: 3, notFound: 6, private: 42 } as const;

/** What an endpoint throws instead of an answer. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    /** Further parts of the answer: a `result` that explains the refusal, or `requests`. */
    readonly details: { result?: unknown; requests?: { blockExpiresIn: number } } = {},
  ) {
    super(`Refused with code ${code}`);
  }
}

export const refuse = (code: number, result?: unknown): Refusal => new Refusal(code, { result });

/** What a request named, or the refusal of a request that names nothing known. */
export function found<Item>(item: Item | undefined): Item {
  if (item === undefined) throw refuse(codes.notFound);
  return item;
}

/** One request of one endpoint. `Name` is the parameters that may be read: a helper names those that it needs. */
export class Call<in Name extends string = never> {
  constructor(
    readonly parameters: Parameters,
    readonly state: State,
    readonly user?: User,
    readonly files: Record<string, File> = {},
  ) {}

  /** The signed-in user, for endpoints that need one. */
  get account(): User {
    if (!this.user) throw refuse(codes.sessionGone);
    return this.user;
  }

  text(name: Name): string {
    const value = this.parameters[name];
    return typeof value === "string" ? value : "";
  }

  /** 0 when absent. */
  number(name: Name): number {
    return Number(this.text(name)) || 0;
  }

  flag(name: Name): boolean {
    return !["", "0", "false"].includes(this.text(name));
  }

  /** The values of a list; a single value counts as a list of one. */
  list(name: Name): string[] {
    const value = this.parameters[name];
    if (!value) return [];
    return typeof value === "string" ? [value] : Object.values(value);
  }

  numbers(name: Name): number[] {
    return this.list(name).map(Number).filter(Number.isFinite);
  }

  /** The entries of a parameter that was sent as a record: `hidden[12]=1`. */
  record(name: Name): Record<string, string> {
    const value = this.parameters[name];
    return typeof value === "object" ? value : {};
  }

  has(name: Name): boolean {
    return name in this.parameters;
  }

  file(name: Name): File | undefined {
    return this.files[name];
  }

  /** The part of a list that `start` and `limit` ask for, with its pagination. */
  page<Item>(items: Item[], limit = 40): { items: Item[]; pagination: Pagination } {
    const start = Math.max(0, Number(this.parameters.start) || 0);
    const next = Math.min(items.length, start + (Number(this.parameters.limit) || limit));
    return { items: items.slice(start, next), pagination: { results: items.length, next } };
  }
}

type NamesIn<Params> = Params extends unknown ? keyof Params & string : never;

/** The request of that endpoint, for a handler that stands apart from its declaration. */
export type CallOf<Name extends EndpointName, V = Version, Type = CallType> = Call<
  NamesIn<ParamsOf<Name, V, Type> | QueryOf<Name, V, Type>>
>;

export interface Endpoint {
  handler: (call: Call<string>) => object;
  /** Answers to nobody in particular, even before the user chose to go on without an account. */
  open: boolean;
}

interface Options {
  open?: boolean;
}

const endpoints = new Map<string, Endpoint>();

const key = (type: string, name: string, version: string): string => `${type}/${name}/${version}`;

function declare<Type extends CallType>(type: Type) {
  return <Name extends EndpointsLike<{ type: Type }>["name"], V extends VersionOf<Name, Type>>(
    name: Name,
    version: V,
    handler: NoInfer<(call: CallOf<Name, V, Type>) => AnswerOf<Name, V, Type>>,
    { open = false }: Options = {},
  ): void => {
    const address = key(type, name, version);
    if (endpoints.has(address)) throw new Error(`The stand-in service answers ${address} twice`);
    endpoints.set(address, { handler, open });
  };
}

/** Answers an endpoint that the contract (`Endpoints`) has as a `Get`. */
export const get = declare("get");

/** Answers an endpoint that the contract has as a `Put`. */
export const set = declare("set");

export const findEndpoint = (type: string, name: string, version: string): Endpoint | undefined =>
  endpoints.get(key(type, name, version));
