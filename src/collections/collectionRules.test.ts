/*
 * Checks the rules of collections as plain functions, without a page: who may remove a title from
 * a list, which names a list may have, and how a stored order of sections is completed.
 */
import { expect, test } from "vitest";
import { mayRemove, nameFault } from "./list/listRules";
import { completeOrder, sectionOrderSummary } from "./myTitles/sectionOrder";
import type { Permissions } from "./records";

const member = (id: number) => ({ id, name: "", avatar: "" });
const withRights = (id: number, ...permissions: Permissions) => ({ ...member(id), permissions });
/**
 * Rights stand in the order add, remove own, remove all. Member 1 owns the list, and 5 is
 * deliberately not in it.
 */
const list = { by: member(1), collaborators: [withRights(2, 0, 0, 1), withRights(3, 1, 1, 0), withRights(4, 1, 0, 0)] };

test.each([
  ["the owner, any title", 1, 3, true],
  ["who may remove all, any title", 2, 1, true],
  ["who may remove his own, his own", 3, 3, true],
  ["who may remove his own, another's", 3, 1, false],
  ["who may only add, his own", 4, 4, false],
  ["a former collaborator, his own", 5, 5, false],
  ["nobody signed in", undefined, 0, false],
])("removing from a list: %s", (_, user, addedBy, may) => {
  expect(mayRemove(list, user, addedBy)).toBe(may);
});

test.each([
  ["   ", "missing"],
  ["0", "missing"],
  [" ab ", "short"],
  ["abc", undefined],
])("a list named %j", (name, fault) => {
  expect(nameFault(name)).toBe(fault);
});

test("a stored order of sections gives each of them once, under its own name", () => {
  // Holds an unknown key and a repeated one. Both must drop out, the absent sections must follow,
  // and the stored name "Vistas" must give way to "Series finalizadas".
  const stored = [{ key: "viewed", name: "Vistas" }, { key: "gone" }, { key: "following" }, { key: "viewed" }];
  const order = completeOrder({ series: stored });
  expect(order.series.map(({ key }) => key)).toEqual(["viewed", "following", "pending", "favorite", "abandoned"]);
  expect(sectionOrderSummary(order)).toMatch(/^Series finalizadas, Series que sigues, (.+?, ){11}Documentales abandonados$/);
  expect(completeOrder(null)).toEqual(completeOrder({ series: [] }));
});
