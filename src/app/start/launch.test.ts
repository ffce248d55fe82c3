/*
 * Checks which addresses may be handed to the system, which count as web addresses, and how an
 * intent address is taken apart.
 */
import { expect, test } from "vitest";
import { isWebAddress, launchRequest, mayOpen } from "./launch";

test("only addresses that lead outside may be opened", () => {
  const open = [
    "https://a.example",
    " HTTPS://a.example",
    "mailto:a@b.example",
    "tel:112",
    "vodapp://title/1",
    "intent://x#Intent;end",
  ];
  // Blanks, line breaks and control characters are dropped before the scheme is read, so
  // "java\nscript:" is refused like "javascript:".
  const closed = [
    "javascript:alert(1)",
    " JavaScript:alert(1)",
    "java\nscript:alert(1)",
    "\u0001javascript:alert(1)",
    "data:text/html,x",
    "file:///data",
    "vbscript:x",
    "blob:https://a.example/1",
    "content://contacts",
    "about:blank",
  ];
  expect(open.filter(mayOpen)).toEqual(open);
  expect(closed.filter(mayOpen)).toEqual([]);
  // The scheme must match whole: "httpx" is no web address.
  expect([...open, "httpx://a"].filter(isWebAddress)).toEqual(open.slice(0, 2));
});

test("an intent address names the target's scheme and app", () => {
  expect(launchRequest("intent://title/1?a=b#Intent;scheme=vodapp;package=com.vod.app;end")).toEqual({
    address: "vodapp://title/1?a=b",
    packageName: "com.vod.app",
    newTask: true,
  });
  // Without a scheme the target becomes https, and without a package the result has no
  // packageName.
  expect(launchRequest("intent://vod.example/1#Intent;end")).toEqual({ address: "https://vod.example/1", newTask: true });
  expect(mayOpen(launchRequest("intent://x#Intent;scheme=javascript;end").address)).toBe(false);
});
