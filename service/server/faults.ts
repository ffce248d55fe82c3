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
}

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
