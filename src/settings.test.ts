/*
 * Checks how the socket addresses follow from the environment: an address of their own wins,
 * otherwise the web site's host is used without its port.
 */
import { afterEach, expect, test, vi } from "vitest";

afterEach(() => void vi.unstubAllEnvs());

test.each([
  [{}, ["", ""]],
  [{ VITE_WEB_ADDRESS: "https://cine.example:444" }, ["wss://cine.example:8443/", "wss://cine.example:2053/"]],
  [{ VITE_WEB_ADDRESS: "https://cine.example", VITE_CHAT_SOCKET: "ws://own/" }, ["ws://own/", "wss://cine.example:2053/"]],
])("with %o the sockets are at %o", async (env: Record<string, string>, addresses) => {
  for (const name of ["VITE_WEB_ADDRESS", "VITE_CHAT_SOCKET", "VITE_NOTIFICATION_SOCKET"]) vi.stubEnv(name, env[name] ?? "");
  // The settings read the environment while loading, so each case needs a fresh module, imported
  // after the stubs.
  vi.resetModules();
  const { settings } = await import("./settings");
  expect([settings.chatSocket, settings.notificationSocket]).toEqual(addresses);
});
