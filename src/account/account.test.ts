/*
 * Checks which page a user sees first, by the age of his registration and whether he has been
 * through the onboarding, and that centring a form field does not depend on an earlier move.
 */
import { expect, test } from "vitest";
import type { UserSession } from "../app/types";
import { firstPage } from "./enterApp";
import { centreField } from "./formPlace";

const now = 1_750_000_000;
const week = 604_800;

// Exactly one week already counts as over, and a missing onboardingShown counts as not shown.
test.each([
  ["a new user", { onboardingShown: false, registrationDate: { unix: now } }, "onboarding"],
  ["a second before his week is over", { registrationDate: { unix: now - week + 1 } }, "onboarding"],
  ["when it is over", { onboardingShown: false, registrationDate: { unix: now - week } }, "home"],
  ["a new user who has been through it", { onboardingShown: true, registrationDate: { unix: now } }, "home"],
])("the first page of %s", (_, user, page) => {
  expect(firstPage(user as UserSession, now)).toBe(page);
});

test("a form moves the same field to the same place, wherever it stands already", () => {
  const phone = { windowHeight: 844, statusBar: 24, keyboard: 320 };
  const fromRest = centreField({ ...phone, top: 400, moved: 0 });
  expect(fromRest).toBe(-152);
  // The measured top includes the move: 340 - (-60) is the 400 at rest.
  expect(centreField({ ...phone, top: 400 - 60, moved: -60 })).toBe(fromRest);
});
