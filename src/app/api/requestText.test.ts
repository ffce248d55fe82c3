/*
 * Pins the exact text of encoded parameters and of request addresses. Each parameter row is
 * encoded twice, as a body and as part of an address, because the two differ in how they treat
 * false.
 */
import { expect, test } from "vitest";
import { encodeParameters, requestAddress } from "./requestText";

// In the first row null and undefined vanish from both texts, while `a: false` stays only in the
// address. An empty list leaves nothing behind, an empty string still gives `empty=`, and a ready
// string passes unchanged.
test.each<[parameters: Record<string, unknown> | string, body: string, inAddress: string]>([
  [{ a: false, b: null, c: 0, d: [1, 2], e: undefined }, "c=0&d[0]=1&d[1]=2", "a=false&c=0&d[0]=1&d[1]=2"],
  [
    { text: "¿Sí & no?", empty: "", on: true },
    "text=%C2%BFS%C3%AD%20%26%20no%3F&empty=&on=true",
    "text=%C2%BFS%C3%AD%20%26%20no%3F&empty=&on=true",
  ],
  [{ year: { from: 1990, "to&": 2000 }, none: [] }, "year[from]=1990&year[to%26]=2000", "year[from]=1990&year[to%26]=2000"],
  ["ready=1&made", "ready=1&made", "ready=1&made"],
])("parameters %j", (parameters, body, inAddress) => {
  expect(encodeParameters(parameters)).toBe(body);
  expect(encodeParameters(parameters, true)).toBe(inAddress);
});

test("the address names the call, the app and the session", () => {
  const call = { domain: "https://a.example", type: "get", name: "explore", version: "v2", apiKey: "key", debug: false } as const;
  expect(requestAddress({ ...call, sessionId: "", anonymous: false })).toBe(
    "https://a.example/api/json/get/explore/v2/key/?accessControlAllowOrigin=1",
  );
  const everything = { ...call, sessionId: "me", appVersion: "1.2", anonymous: true, getVars: "id=3", debug: true };
  expect(requestAddress(everything)).toBe(
    "https://a.example/api/json/get/explore/v2/key/me?accessControlAllowOrigin=1&appVersion=1.2&allowAnonymous=1&id=3&debug=1",
  );
});
