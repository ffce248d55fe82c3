/*
 * Registers one function under two paths that end in `row.hbs`, which passes, then a different
 * function under that name, which must throw.
 */
import { expect, test } from "vitest";
import { registerComponents } from "./templates";

test("several scripts may register one component, but no other file its name", () => {
  const row = { default: () => "row" };
  registerComponents({ "./lists/row.hbs": row });
  registerComponents({ "../lists/row.hbs": row });
  expect(() => registerComponents({ "./chats/row.hbs": { default: () => "other" } })).toThrow("./chats/row.hbs");
});
