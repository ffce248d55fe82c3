import type { PlatformName } from "../platform";

/** What the page's address says about the phone: `?platform=android&version=11&insets=24,0,48,0&dark=1`. */
export interface PhoneOptions {
  name: "android" | "ios";
  version: string;
  model: string;
  appVersion: string;
  /** Sides of the screen that the phone keeps for itself, in the order of styles: top, right, bottom, left. */
  insets: { top: number; right: number; bottom: number; left: number };
  /** The system's own dark mode (Android; on iOS the browser's preference counts). */
  dark: boolean;
  /** The keyboard comes and goes with the focus, as on a real phone. */
  keyboard: boolean;
  /** There is an ad service. */
  ads: boolean;
  /** Operations that fail from the start, such as "database.open". */
  fail: string[];
  /** What launched the app: a link ("route,address"), a shortcut's action or a tapped notification (JSON). */
  link: string | null;
  shortcut: string | null;
  push: string | null;
}

const defaults = {
  android: { version: "13", model: "Simulated", insets: "24,0,24,0" },
  ios: { version: "17.0", model: "iPhone13,2", insets: "47,0,34,0" },
};

export function readOptions(platformName: PlatformName, address: URLSearchParams): PhoneOptions {
  const name = platformName === "ios" ? "ios" : "android";
  const usual = defaults[name];
  const [top = 0, right = 0, bottom = 0, left = 0] = (address.get("insets") ?? usual.insets).split(",").map(Number);
  return {
    name,
    version: address.get("version") ?? usual.version,
    model: address.get("model") ?? usual.model,
    appVersion: address.get("appVersion") ?? "1.0.0",
    insets: { top, right, bottom, left },
    dark: address.get("dark") === "1",
    keyboard: address.get("keyboard") === "1",
    ads: address.get("ads") === "1",
    fail: address.get("fail")?.split(",") ?? [],
    link: address.get("link"),
    shortcut: address.get("shortcut"),
    push: address.get("push"),
  };
}
