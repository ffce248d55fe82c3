import type { ApiAnswer, MirvelaVars } from "../types";

/**
 * Every endpoint of the service by its name: the one contract that the app and the stand-in are checked against. Each
 * subsystem adds its own in an `endpoints.ts` of types only, which nothing needs to import. A name with two versions, or with
 * a get and a set, is a union.
 */
export interface Endpoints {
  logout: Get<"v1">;
  report_error: Put<"v1", { email: string; message: string; error: string }>;
}

export type CallType = "get" | "set";
export type Version = `v${number}`;

/** No parameters. */
export type None = Record<never, never>;

/** What a list that goes on is asked with. */
export interface Paging {
  start?: number;
  limit?: number;
}

/** What only some endpoints have. */
interface Extras {
  /** Fields beside `result`; a `pagination` here takes the place of the usual one. */
  answer?: object;
  /** Parameters that stand in the address of a POST: the `getVars` of the call's variables. */
  query?: object;
}

type Extra<More, Key extends keyof Extras> = More extends Record<Key, infer Fields> ? Fields : None;

interface Endpoint<Type extends CallType, V extends Version, Params, Result, More> {
  type: Type;
  version: V;
  params: Params;
  query: Extra<More, "query">;
  answer: Omit<ApiAnswer<Result>, keyof Extra<More, "answer">> & Extra<More, "answer">;
}

/** An endpoint of type "get". */
export type Get<V extends Version, Params extends object = None, Result = unknown, More extends Extras = None> = Endpoint<
  "get",
  V,
  Params,
  Result,
  More
>;

/** An endpoint of type "set". A parameter that is a `Blob` makes the call an upload. */
export type Put<V extends Version, Params extends object = None, Result = unknown, More extends Extras = None> = Endpoint<
  "set",
  V,
  Params,
  Result,
  More
>;

export type EndpointName = keyof Endpoints;

export type VersionOf<Name extends EndpointName, Type = CallType> = Extract<Endpoints[Name], { type: Type }>["version"];

type WithVersion<Name extends EndpointName, V> = Extract<Endpoints[Name], { version: V }>;
type Exactly<Name extends EndpointName, V, Type> = Extract<WithVersion<Name, V>, { type: Type }>;

/** A wrong type is one error, at the call's variables: the rest is checked against the endpoint that was meant. */
type Meant<Name extends EndpointName, V, Type> = [Exactly<Name, V, Type>] extends [never]
  ? WithVersion<Name, V>
  : Exactly<Name, V, Type>;

export type ParamsOf<Name extends EndpointName, V = Version, Type = CallType> = Meant<Name, V, Type>["params"];
export type QueryOf<Name extends EndpointName, V = Version, Type = CallType> = Meant<Name, V, Type>["query"];
export type AnswerOf<Name extends EndpointName, V = Version, Type = CallType> = Meant<Name, V, Type>["answer"];
export type ResultOf<Name extends EndpointName, V = Version, Type = CallType> = AnswerOf<Name, V, Type>["result"];

/** The endpoints that have this shape, each as its name and version. */
export type EndpointsLike<Shape> = {
  [Name in EndpointName]: Endpoints[Name] extends infer Each
    ? Each extends Shape & { version: infer V }
      ? { name: Name; version: V }
      : never
    : never;
}[EndpointName];

/** A field that holds parameters, which may be left out when none of them is required. */
export type Holding<Key extends string, Params> = [keyof Params] extends [never]
  ? { [K in Key]?: undefined }
  : None extends Params
    ? { [K in Key]?: Params }
    : { [K in Key]: Params };

type Demands<Name extends EndpointName, V, Type> = Holding<"getVars", QueryOf<Name, V, Type>> &
  ([Exactly<Name, V, Type>] extends [never] ? { type: WithVersion<Name, V>["type"] } : None);

/** A call's variables, with the type and the query that its endpoint demands. */
export type VarsOf<Name extends EndpointName, V, Type> = Omit<MirvelaVars, "type" | "getVars"> & { type?: Type } & NoInfer<
    Demands<Name, V, Type>
  >;

/** Which endpoint is called, and how. */
export type Target<Name extends EndpointName, V, Type> = {
  name: Name;
  version: V;
  vars?: VarsOf<Name, V, Type>;
} & NoInfer<None extends Demands<Name, V, Type> ? unknown : { vars: unknown }>;

/** One endpoint of a batch. */
export type BatchItem = {
  [Name in EndpointName]: Endpoints[Name] extends infer Each
    ? Each extends { type: "get"; version: infer V; params: infer Params }
      ? { page: Name; version: V; get?: Partial<Params>; post?: Partial<Params> }
      : never
    : never;
}[EndpointName];
