/*
 * Builds the plugin's ad request from loosely typed options; only the string "1" turns npa on.
 */
import type { AdOptions } from "@capacitor-community/admob";

export const adRequest = ({ id, isTesting, npa }: Record<string, unknown>): AdOptions => ({
  adId: String(id),
  isTesting: Boolean(isTesting),
  npa: npa === "1",
});
