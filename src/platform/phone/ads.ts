import { AdMob, AdmobConsentStatus } from "@capacitor-community/admob";
import type { AdFacility, PlatformName } from "../platform";
import { createBanner } from "./banner";
import { createInterstitial } from "./interstitial";

const trackingAnswers = { notDetermined: 0, restricted: 1, denied: 2, authorized: 3 };

export function createAds(name: PlatformName): AdFacility {
  return {
    start,
    requestTracking: name === "ios" ? requestTracking : undefined,
    banner: (options) => createBanner(options, name),
    interstitial: createInterstitial,
  };
}

/** Asks for consent where the law wants it; without an answer there are no ads. */
async function start(): Promise<void> {
  // Before that an iPhone has nowhere to show the form.
  await AdMob.initialize();
  let consent = await AdMob.requestConsentInfo();
  if (consent.isConsentFormAvailable && consent.status === AdmobConsentStatus.REQUIRED) consent = await AdMob.showConsentForm();
  if (!consent.canRequestAds) throw new Error("The user has not answered the consent form");
}

async function requestTracking(): Promise<number> {
  await AdMob.requestTrackingAuthorization();
  return trackingAnswers[(await AdMob.trackingAuthorizationStatus()).status];
}
