/*
 * Checks that an address can be declared once only, and that parts belong to one State.
 */
import { expect, test } from "vitest";
import { get } from "./endpoint";
import { part } from "./part";
import { State } from "./state";

test("an endpoint can't be answered twice", () => {
  const declare = () => get("genres", "v1", () => ({ result: [] }));
  declare();
  // The first declaration stays in the module's table, so the second meets it.
  expect(declare).toThrow("get/genres/v1");
});

test("a subsystem's part lasts as long as its state", () => {
  const notesOf = part(() => new Set<string>());
  const state = new State();
  notesOf(state).add("note");
  expect([notesOf(state).size, notesOf(new State()).size]).toEqual([1, 0]);
});
