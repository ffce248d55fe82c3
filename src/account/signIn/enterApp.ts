import { optional, recordOf, required, toFlag, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { connectUser } from "../../app/start/session";
import type { UserSession } from "../../app/types";

const WEEK = 604800;

export const rightSession = recordOf<UserSession>({
  id: toNumber,
  registrationDate: optional(recordOf({ unix: toNumber })),
  onboardingShown: toFlag,
});

/** A new user begins with the onboarding until he has finished it, for a week. */
export function firstPage({ onboardingShown, registrationDate }: UserSession, now: number): "onboarding" | "home" {
  return !onboardingShown && (registrationDate?.unix ?? 0) + WEEK > now ? "onboarding" : "home";
}

/** Opens the app for the user whom the service has just let in. An answer without a session lets nobody in: it throws. */
export function enterApp(answer: UserSession): void {
  required(answer?.sessionId);
  const user = rightSession(answer);
  mirvela.signIn(user);
  startAfresh(firstPage(user, mirvela.time()));
  connectUser(user);
}

/** Opens a page with nothing behind it, and no ad before it. */
export function startAfresh(page: "onboarding" | "home"): void {
  mirvela.disableAdsInterstitial = true;
  mirvela.loadPage(page);
  mirvela.disableAdsInterstitial = false;
  mirvela.cleanHistory();
}
