import { AdMob, type AdmobConsentInfo, AdmobConsentStatus } from "@capacitor-community/admob";
import type { AdFacility, PlatformName } from "../platform";
import { createBanner } from "./banner";
import { createInterstitial } from "./interstitial";

const trackingAnswers = { notDetermined: 0, restricted: 1, denied: 2, authorized: 3 };

/** As the user last answered; absent while the ads have not started. */
let consent: Pick<AdmobConsentInfo, "canRequestAds" | "privacyOptionsRequirementStatus"> | undefined;

export function createAds(name: PlatformName): AdFacility {
  return {
    start,
    requestTracking: name === "ios" ? requestTracking : undefined,
    reopenConsentForm,
    banner: (options) => createBanner(options, name),
    interstitial: createInterstitial,
  };
}

/** Asks for consent where the law wants it; without an answer there are no ads. */
async function start(): Promise<void> {
  // Before that an iPhone has nowhere to show the form.
  await AdMob.initialize();
  const info = await AdMob.requestConsentInfo();
  consent = info;
  if (info.isConsentFormAvailable && info.status === AdmobConsentStatus.REQUIRED) consent = await AdMob.showConsentForm();
  if (!consent.canRequestAds) throw new Error("The user has not answered the consent form");
}

async function reopenConsentForm(): Promise<boolean> {
  if (String(consent?.privacyOptionsRequirementStatus) !== "REQUIRED") return false;
  await AdMob.showPrivacyOptionsForm();
  return true;
}

async function requestTracking(): Promise<number> {
  await AdMob.requestTrackingAuthorization();
  return trackingAnswers[(await AdMob.trackingAuthorizationStatus()).status];
}
