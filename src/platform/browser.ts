import type { Platform } from "./platform";

export function createBrowser(): Platform {
  return {} as Platform;
}
