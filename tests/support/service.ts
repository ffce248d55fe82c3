import type { Fault, LoggedRequest } from "../../service/server/faults";
import type { Frame, SocketName } from "../../service/server/sockets";
import { TODAY, travelTo } from "./calendar.ts";
import { address as appAddress } from "./serve.ts";

/** What tests ask of the stand-in service behind the app. */

async function ask<Result>(address: string, body?: object): Promise<Result> {
  const options = body ? { method: "POST", body: JSON.stringify(body) } : {};
  const response = await fetch(`${await appAddress()}test/${address}`, options);
  return (await response.json()) as Result;
}

/** Whatever shows a member's name has to show this one as it stands. */
const names = { ohara: `O'Hara "<b>"` };

async function startAt(time: Date, address: string): Promise<void> {
  await ask(address, { time: time.getTime() / 1000, names });
  travelTo(time);
}

/** Forgets all that users changed, faults, requests and the set clock. */
export const reset = (): Promise<void> => startAt(TODAY, "reset");

/** Starts the service anew at a time, with the catalogue's dates around it. Phones that are opened afterwards share it. */
export const setClock = (time: Date): Promise<void> => startAt(time, "clock");

/** Makes an endpoint fail: with an HTTP status, with broken JSON, or by closing the connection. */
export const fail = (name: string, how: number | "broken" | "cut", times?: number): Promise<void> =>
  ask("fault", { name, times, ...(typeof how === "number" ? { status: how } : { [how]: true }) });

/** Makes an endpoint answer with an error code. */
export const refuse = (name: string, code: number, more: Pick<Fault, "result" | "requests" | "times"> = {}): Promise<void> =>
  ask("fault", { name, code, ...more });

/** The requests that reached the service since the last reset, oldest first. */
export const requests = (name = ""): Promise<LoggedRequest[]> => ask(`requests?name=${name}`);

/** The endpoints that were called although the service has none such, since this was last asked. */
export const unknownCalls = (): Promise<string[]> => ask("unknown");

/** Adds an ending to texts in all answers and frames, by a pattern for the names of their fields; `{}` ends that. */
export const addToTexts = (endings: Record<string, string>): Promise<void> => ask("endings", { endings });

/** What the calls of an endpoint have carried, oldest first. */
export const sent = async (name: string) => (await requests(name)).map(({ parameters }) => parameters);

export const lastAsked = async (name: string) => (await sent(name)).at(-1);

/** Sends a frame to every app that is connected to a socket. */
export const sendFrame = (socket: SocketName, frame: Frame): Promise<void> => ask("frame", { socket, frame });
