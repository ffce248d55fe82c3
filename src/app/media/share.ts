import { platform } from "../../platform";
import type { SharedContent } from "../../platform/platform";
import { mirvela } from "../mirvela";

/** Shares a link through the system; a browser that can't gets it on the clipboard. */
export function share(content: SharedContent, link = content.url ?? ""): void {
  // A sheet that the user closes ends like one that has failed.
  if (platform.share) void platform.share.send(content).catch(() => {});
  else void mirvela.copyToClipboard(link);
}
