/*
 * Answers with an empty object under the Platform type, whatever the name.
 */
import type { Platform, PlatformName } from "./platform";

export function createPhone(_name: PlatformName): Platform {
  return {} as Platform;
}
