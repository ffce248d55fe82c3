/*
 * Takes the requests meant for the service out of the server's stream and passes the others on.
 * The path picks a responder; calls to the API are read, given the faults that tests have set,
 * answered by `answer` and sent as JSON. State is reached through the `service` object on each
 * request.
 */
import type { IncomingMessage, Server, ServerResponse } from "node:http";
import { setTimeout as wait } from "node:timers/promises";
import type { ApiAnswer } from "../../src/app/types.ts";
import { answerGifs, GIF_SERVICE } from "../community/gifs.ts";
import { answerFeed } from "../discovery/releases/feeds.ts";
import { findImage, IMAGE_HOST, sendImage } from "../pictures/images.ts";
import { measureUploads, sendUpload, uploadsOf } from "../pictures/uploads.ts";
import { accepted, answer, batchParts } from "./api.ts";
import { failTransport, takeFault, toJson } from "./faults.ts";
import { readRequest } from "./request.ts";
import type { Service } from "./state.ts";
import { answerTest } from "./testAddresses.ts";

type Responder = (message: IncomingMessage, response: ServerResponse, url: URL, service: Service) => Promise<void>;

export type Middleware = (message: IncomingMessage, response: ServerResponse, next: () => void) => void;

const BASE = "http://localhost";

const crossOrigin = {
  "access-control-allow-origin": "*",
  "access-control-allow-headers": "*",
  "access-control-allow-methods": "GET, POST, OPTIONS",
};

/** An address that nobody can read would end the process before any middleware sees it. */
export function refuseUnreadable(server: Server): void {
  // The handlers are copied before they are removed, then called from the one new listener. A
  // handler added later would bypass the check, so this has to come after the others are in place.
  const handlers = server.listeners("request");
  server.removeAllListeners("request").on("request", (message, response) => {
    if (!URL.canParse(message.url ?? "", BASE)) return void response.writeHead(400).end();
    for (const handle of handlers) handle.call(server, message, response);
  });
}

/** Answers what is addressed to the service and leaves the rest to the app's own server. */
export function serve(service: Service): Middleware {
  return (message, response, next) => {
    const url = new URL(message.url ?? "", BASE);
    const respond = responderOf(url.pathname, service);
    if (!respond) return next();

    // Set before the responder runs, so that its own writeHead adds to them and failures carry
    // them too.
    for (const [name, value] of Object.entries(crossOrigin)) response.setHeader(name, value);
    if (message.method === "OPTIONS") return void response.writeHead(204).end();
    respond(message, response, url, service).catch((error: unknown) => {
      console.error(error);
      // A responder may fail halfway through its answer, when the status can no longer be changed.
      if (!response.headersSent) response.writeHead(500);
      response.end();
    });
  };
}

/**
 * The first match wins; undefined hands the request to the next middleware.
 */
function responderOf(path: string, { state }: Service): Responder | undefined {
  if (path.startsWith("/api/json/")) return answerApi;
  if (path.startsWith("/feed/")) return answerFeed;
  if (path.startsWith("/test/")) return answerTest;
  if (path.startsWith(GIF_SERVICE)) return answerGifs;
  const upload = uploadsOf(state).get(path);
  if (upload) return (_message, response) => sendUpload(response, upload);
  const image = findImage(path, state);
  return image === undefined ? undefined : (_message, response) => sendImage(response, path, image);
}

async function answerApi(message: IncomingMessage, response: ServerResponse, url: URL, { state }: Service): Promise<void> {
  const request = await readRequest(message, url);
  // Endpoint handlers run synchronously, so whatever they need to know of the files must be
  // measured by now.
  await measureUploads(request.files);
  const parts = request.name === "multi_requests" ? batchParts(request) : undefined;
  const fault = takeFault(request.name);
  // Taking a fault uses it up: with `times: 1` on "explore", only the first of two explore parts
  // is hit.
  const partFaults = (parts ?? []).map((part) => takeFault(part.request.name));
  const faults = [fault, ...partFaults].filter((fault) => fault !== undefined);
  // The longest delay counts, not the sum: 200 and 500 wait 500 milliseconds.
  await wait(Math.max(0, ...faults.map((fault) => fault.delay ?? 0)));
  // A transport fault of a single part fails the whole batch, as they share one response.
  if (faults.some((fault) => failTransport(response, fault))) return;

  // A fault with a code on the batch itself refuses it whole, and none of its parts run.
  const body: ApiAnswer =
    parts && !fault?.code
      ? accepted({ result: parts.map(({ source, request }, i) => ({ source, page: answer(request, state, partFaults[i]) })) })
      : answer(request, state, fault);
  // Picture addresses get the host that the client used, so they also work from another device.
  const json = toJson(body).replaceAll(IMAGE_HOST, `http://${message.headers.host}/`);
  // Only the outer code sets the status; a batch with refused parts still goes out as 200.
  response.writeHead(body.error?.code ? 400 : 200, { "content-type": "application/json", "cache-control": "no-store" });
  response.end(json);
}
