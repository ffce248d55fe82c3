import { createBrowser } from "./browser";
import type { Platform, PlatformName } from "./platform";

/** The native shell puts this object into the web view before any script runs. */
const shell = (globalThis as { Capacitor?: { isNativePlatform(): boolean; getPlatform(): string } }).Capacitor;
const onPhone = Boolean(shell?.isNativePlatform());
const simulated = new URLSearchParams(globalThis.location?.search).get("platform");
const isPhoneName = (name: string | null | undefined): name is "android" | "ios" => name === "android" || name === "ios";

const name = onPhone ? shell?.getPlatform() : simulated;

/** Known before the phone's facilities are: the first styles and the body class need it. */
export const platformName: PlatformName = isPhoneName(name) ? name : "browser";
export const isIos = platformName === "ios";
export const isAndroid = platformName === "android";
export const isBrowser = platformName === "browser";

/** The phone's facilities; complete once `loadPlatform` has answered, which start-up waits for. */
export const platform = {} as Platform;

/** Fetches only the answers that this run needs, so that a browser never loads the phone's adapters. */
export async function loadPlatform(): Promise<void> {
  Object.assign(platform, await createPlatform());
}

async function createPlatform(): Promise<Platform> {
  if (isBrowser) return createBrowser();
  // The phones' build leaves the simulated one out, which brings a database engine of over a megabyte.
  if (import.meta.env.MODE !== "phone" && !onPhone) return (await import("./simulated")).createSimulated(platformName);
  return (await import("./phone")).createPhone(platformName);
}
