/**
 * Addresses for tests and for trying things out by hand. Only programs on this machine reach them, no web page.
 *
 *   POST /test/clock     {"time": 1750000000}        starts anew at that time, with the catalogue's dates around it
 *                        {"advance": 3600}           lets time pass; everything else stays
 *   POST /test/fault     {"name": "explore", ...}    slows an endpoint down or makes it fail: see `Fault`
 *   GET  /test/requests  ?name=explore               the requests that came in since the last reset, oldest first
 *   GET  /test/unknown                               the endpoints called in vain since this was last asked
 *   POST /test/endings   {"endings": {"name$": "<b>"}}   adds to the texts of those fields, in all answers and frames
 *   POST /test/frame     {"socket": "chat", "frame": {...}}   sends a frame to every open connection of a socket
 *   POST /test/reset     {"time": 1750000000}        everything as at the start: users, faults, requests; the time is optional
 *
 * The two that start anew take {"names": {"ohara": "<b>"}} as well, which gives members other names, by their logins.
 *
 * `tests/support/service.ts` has a function for each.
 */
import type { IncomingMessage, ServerResponse } from "node:http";
import { addFault, type Fault, loggedRequests, resetFaults, setEndings, takeUnknownCalls } from "./faults.ts";
import { type Frame, type SocketName, send } from "./sockets.ts";
import { type Service, State } from "./state.ts";

interface TestBody extends Fault {
  time?: number;
  names?: Record<string, string>;
  advance?: number;
  socket: SocketName;
  frame: Frame;
  endings: Record<string, string>;
}

type TestAddress = (body: TestBody, service: Service, url: URL) => unknown;

function startAnew(service: Service, { time, names = {} }: TestBody): void {
  service.state = new State(time);
  for (const [login, name] of Object.entries(names)) service.state.users.withLogin(login)!.name = name;
}

const addresses: Record<string, TestAddress> = {
  clock(body, service) {
    if (body.time) startAnew(service, body);
    service.state.clock.advance(body.advance ?? 0);
    return service.state.clock.now();
  },
  fault: (body) => addFault(body),
  requests: (_body, _service, url) => loggedRequests(url.searchParams.get("name")),
  unknown: takeUnknownCalls,
  endings: ({ endings }) => setEndings(endings),
  frame: ({ socket, frame }) => send(socket, frame),
  reset(body, service) {
    resetFaults();
    startAnew(service, body);
  },
};

export async function answerTest(message: IncomingMessage, response: ServerResponse, url: URL, service: Service): Promise<void> {
  const address = addresses[url.pathname.slice("/test/".length)];
  if (!address || !isFromLocalProgram(message)) return void response.writeHead(404).end();
  let text = "";
  for await (const chunk of message) text += chunk;
  const result = address(text ? JSON.parse(text) : {}, service, url);
  response.writeHead(200, { "content-type": "application/json" }).end(JSON.stringify(result ?? true));
}

/**
 * A browser gives a page away by `Origin`, or, for pictures and the page's own origin, by `Sec-Fetch-Site`. It sends neither
 * to a foreign name that was made to point at this machine, which `Host` then shows.
 */
function isFromLocalProgram({ socket, headers }: IncomingMessage): boolean {
  const isLocal = /^(::ffff:)?127\.|^::1$/.test(socket.remoteAddress ?? "");
  const isOwnName = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(headers.host ?? "");
  return isLocal && isOwnName && headers.origin === undefined && (headers["sec-fetch-site"] ?? "none") === "none";
}
