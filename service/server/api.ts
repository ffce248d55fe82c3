import type { ApiAnswer } from "../../src/app/types.ts";
import { Call, codes, findEndpoint, Refusal, refuse } from "./endpoint.ts";
import { type Fault, logRequest, noteUnknownCall } from "./faults.ts";
import type { ApiRequest } from "./request.ts";
import type { State } from "./state.ts";
import { fromRecord } from "./wire.ts";

/** Runs one endpoint. A refusal is an answer too: one with a code. */
export function answer(request: ApiRequest, state: State, fault?: Fault): ApiAnswer {
  const { type, name, version, session, anonymous, parameters, files, batch } = request;
  logRequest({ type, name, version, parameters, session, batch, time: state.clock.now() });
  try {
    if (fault?.code) throw new Refusal(fault.code, { result: fault.result, requests: fault.requests });
    const endpoint = findEndpoint(type, name, version);
    if (!endpoint) {
      noteUnknownCall(`${type}/${name}/${version}`);
      throw refuse(codes.notFound);
    }
    const user = state.users.withSession(session);
    if (!user && !endpoint.open && (session || !anonymous)) throw refuse(codes.sessionGone);
    return accepted(endpoint.handler(new Call(parameters, state, user, files)));
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return { result: undefined, ...error.details, error: { code: error.code } };
  }
}

export const accepted = (answer: object): ApiAnswer => ({ result: undefined, ...answer, error: { code: 0 } });

/** An endpoint of a batch as it arrives: its version is without the "v". */
interface BatchItem {
  page: string;
  version: string;
  get?: Record<string, unknown>;
  post?: Record<string, unknown>;
}

/** A part of a batch: how the app asked for it, and what that is as a request of its own. */
export interface BatchPart {
  source: BatchItem;
  request: ApiRequest;
}

export function batchParts(batch: ApiRequest): BatchPart[] {
  const items = JSON.parse(String(batch.parameters.pages || "[]")) as BatchItem[];
  return items.map((source) => ({
    source,
    request: {
      ...batch,
      batch: true,
      name: source.page,
      version: `v${source.version}`,
      parameters: fromRecord({ ...source.get, ...source.post }),
    },
  }));
}
