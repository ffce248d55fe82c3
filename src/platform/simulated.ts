/*
 * Answers an empty object as the platform, whatever the name.
 */
import type { Platform, PlatformName } from "./platform";

export function createSimulated(_name: PlatformName): Platform {
  return {} as Platform;
}
