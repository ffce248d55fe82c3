/*
 * Talks to the service of the tests directly over HTTP and WebSocket, without a browser. Bad input
 * is sent first and a plain request after it, which shows that the server outlived it; the rest
 * checks who gets an answer, by header and by network address.
 */
import { once } from "node:events";
import { get, type IncomingMessage } from "node:http";
import { connect } from "node:net";
import { expect, test } from "vitest";
import { WebSocket } from "ws";
import { address } from "../support/serve.ts";

const appPort = async () => Number(new URL(await address()).port);

test("a connection with an odd address or a broken frame ends nothing but itself", async () => {
  // The chat's socket listens on the port after the app's.
  const chat = `ws://127.0.0.1:${(await appPort()) + 1}`;
  const [odd, broken] = [new WebSocket(`${chat}//`), new WebSocket(chat)];
  await Promise.all([once(odd, "open"), once(broken, "open")]);
  // A client's frames must be masked, so the server has to close this connection; the other one
  // must still get its pong.
  broken.send("{}", { mask: false });
  await once(broken, "close");
  const heard: unknown[] = [];
  odd.on("message", (frame) => heard.push(JSON.parse(String(frame))));
  odd.send(JSON.stringify({ type: "ping" }));
  await expect.poll(() => heard).toContainEqual({ type: "pong" });
});

test("an address that can't be read is refused, and ends nothing", async () => {
  const port = await appPort();
  const ask = async (path: string) => {
    const [response] = (await once(get({ host: "127.0.0.1", port, path }), "response")) as [IncomingMessage];
    // Discards the body, which would otherwise keep the connection busy.
    return response.resume().statusCode;
  };
  expect([await ask("http://[/"), await ask("//"), await ask("/")]).toEqual([400, 400, 200]);
});

test.each([
  ["a program", {}, true],
  ["somebody who types the address", { "sec-fetch-site": "none" }, true],
  ["a page's script", { origin: "https://elsewhere.example" }, false],
  ["a page's picture", { "sec-fetch-site": "cross-site" }, false],
  ["a page whose name points at this machine", { host: "elsewhere.example" }, false],
])("the addresses for tests, asked by %s", async (_who, headers, answers) => {
  const [response] = (await once(get(`${await address()}test/requests`, { headers }), "response")) as [IncomingMessage];
  expect(response.resume().statusCode === 200).toBe(answers);
});

test.skipIf(process.env.HOST).each([0, 1, 2])("port +%i listens on no other address of the machine", async (offset) => {
  // Another loopback address: a server listening on all of them would accept it. The time limit
  // covers systems that never reply.
  const socket = connect({ host: "127.0.0.2", port: (await appPort()) + offset, signal: AbortSignal.timeout(3000) });
  await expect(once(socket, "connect")).rejects.toThrow();
});
