/*
 * Gives the plugin's answer the app's field names: osVersion becomes version, manufacturer becomes
 * vendor.
 */
import { Device } from "@capacitor/device";
import type { Platform } from "../platform";

export async function readDevice(): Promise<Platform["device"]> {
  const { model, osVersion, manufacturer } = await Device.getInfo();
  return { model, version: osVersion, vendor: manufacturer };
}
