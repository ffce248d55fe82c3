/*
 * Checks that user records merge by id and that ids which aren't numbers are dropped.
 */
import { expect, test } from "vitest";
import { mirvela } from "../app/mirvela";
import { actions } from "../ui/actions";

// Loading people.ts writes to `onLogout`, so it must exist before the import.
mirvela.onLogout = {};
await import("./people");

test("a user's record is kept by its number, and no id reaches what all objects inherit", () => {
  const odd = ["__proto__", "constructor"].map((id) => ({ id: id as never, avatar: "odd" }));
  actions.setUsersData([{ id: 4, name: "Teo" }, ...odd, { id: 4, avatar: "teo" }]);
  expect(actions.usersData).toEqual({ 4: { id: 4, name: "Teo", avatar: "teo" } });
  expect("avatar" in Object).toBe(false);
});
