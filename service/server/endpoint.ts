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

/** One request of one endpoint. */
export class Call {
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

  text(name: string): string {
    const value = this.parameters[name];
    return typeof value === "string" ? value : "";
  }

  /** 0 when absent. */
  number(name: string): number {
    return Number(this.text(name)) || 0;
  }

  flag(name: string): boolean {
    return !["", "0", "false"].includes(this.text(name));
  }

  /** The values of a list; a single value counts as a list of one. */
  list(name: string): string[] {
    const value = this.parameters[name];
    if (!value) return [];
    return typeof value === "string" ? [value] : Object.values(value);
  }

  numbers(name: string): number[] {
    return this.list(name).map(Number).filter(Number.isFinite);
  }

  /** The part of a list that `start` and `limit` ask for, with its pagination. */
  page<Item>(items: Item[], limit = 40): { items: Item[]; pagination: Pagination } {
    const start = Math.max(0, this.number("start"));
    const next = Math.min(items.length, start + (this.number("limit") || limit));
    return { items: items.slice(start, next), pagination: { results: items.length, next } };
  }
}

export interface Answer<Result = unknown> {
  result: Result;
  pagination?: unknown;
}

type Handler<Result> = (call: Call) => Answer<Result>;

export interface Endpoint {
  handler: Handler<unknown>;
  /** Answers to nobody in particular, even before the user chose to go on without an account. */
  open: boolean;
}

interface Options {
  open?: boolean;
}

const endpoints = new Map<string, Endpoint>();

const key = (type: string, name: string, version: string): string => `${type}/${name}/${version}`;

function declare(type: string) {
  return <Result>(name: string, version: string, handler: Handler<Result>, { open = false }: Options = {}): void => {
    endpoints.set(key(type, name, version), { handler, open });
  };
}

/** Declares an endpoint that the app reads from: `get<Ficha[]>("similar_fichas", "v1", (call) => ...)`. */
export const get = declare("get");

/** Declares an endpoint that the app changes something with. */
export const set = declare("set");

export const findEndpoint = (type: string, name: string, version: string): Endpoint | undefined =>
  endpoints.get(key(type, name, version));
