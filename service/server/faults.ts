import type { ServerResponse } from "node:http";
import type { Parameters } from "./wire.ts";

/** What a test wants to go wrong with an endpoint. */
export interface Fault {
  /** Endpoint name, such as "explore". */
  name: string;
  /** How many requests it befalls; without it all, until the next reset. */
  times?: number;
  /** Milliseconds to wait before the answer. */
  delay?: number;
  /** Answers with this HTTP status and no record. */
  status?: number;
  /** Answers with text that is no JSON. */
  broken?: boolean;
  /** Closes the connection instead of answering. */
  cut?: boolean;
  /** Answers with this error code, and with `result` and `requests` when given. */
  code?: number;
  result?: unknown;
  requests?: { blockExpiresIn: number };
}

export interface LoggedRequest {
  type: string;
  name: string;
  version: string;
  parameters: Parameters;
  session: string;
  /** It came as part of a batch. */
  batch: boolean;
  /** Seconds since the epoch, by the service's clock. */
  time: number;
}

const LOG_LENGTH = 1000;

let faults: Fault[] = [];
let log: LoggedRequest[] = [];
let endings: [fields: RegExp, ending: string][] = [];
/** A reset keeps these: they are there until a test has heard of them. */
const unknownCalls = new Set<string>();

export const addFault = (fault: Fault): void => {
  faults.push(fault);
};

export const logRequest = (request: LoggedRequest): void => {
  log.push(request);
  if (log.length > LOG_LENGTH) log.shift();
};

export const loggedRequests = (name?: string | null): LoggedRequest[] =>
  name ? log.filter((request) => request.name === name) : log;

export function resetFaults(): void {
  faults = [];
  log = [];
  endings = [];
}

export function noteUnknownCall(address: string): void {
  console.warn(`The stand-in service has no ${address}`);
  unknownCalls.add(address);
}

export function takeUnknownCalls(): string[] {
  const taken = [...unknownCalls];
  unknownCalls.clear();
  return taken;
}

/** From now on, texts go out with an ending: the first whose pattern matches the name of their field. */
export function setEndings(byPattern: Record<string, string>): void {
  endings = Object.entries(byPattern).map(([pattern, ending]) => [new RegExp(pattern, "i"), ending]);
}

function addEnding(field: string, value: unknown): unknown {
  if (!value || typeof value !== "string") return value;
  return value + (endings.find(([fields]) => fields.test(field))?.[1] ?? "");
}

/** An answer or a frame as it goes out. */
export const toJson = (body: object): string => JSON.stringify(body, endings.length ? addEnding : undefined);

/** Everything that befalls this request, the newest fault winning; faults that have run out are dropped. */
export function takeFault(name: string): Fault | undefined {
  const mine = faults.filter((fault) => fault.name === name);
  if (!mine.length) return undefined;
  for (const fault of mine) if (fault.times !== undefined) fault.times--;
  faults = faults.filter((fault) => fault.times !== 0);
  return Object.assign({}, ...mine);
}

/** Lets a request fail below the level of answers; true when nothing is left to answer. */
export function failTransport(response: ServerResponse, fault: Fault): boolean {
  if (fault.cut) {
    response.destroy();
    return true;
  }
  if (fault.status) {
    response.writeHead(fault.status).end("Failed on purpose");
    return true;
  }
  if (fault.broken) {
    response.writeHead(200, { "content-type": "application/json" }).end('{"result": [');
    return true;
  }
  return false;
}
