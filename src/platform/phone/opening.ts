import { AppLauncher } from "@capacitor/app-launcher";
import { Browser } from "@capacitor/browser";
import { settings } from "../../settings";
import type { Platform, PlatformName } from "../platform";
import { OtherApps } from "./otherApps";
import { tell } from "./tell";

export function createOpening(name: PlatformName): Pick<Platform, "browser" | "launcher"> {
  const launch = name === "android" ? OtherApps.open : launchOnIos;

  /** Through the system, since only then does a site's own app get its web addresses. */
  async function open(url: string): Promise<void> {
    const show = () => Browser.open({ url });
    // Those of the service's site would come straight back to this app.
    if (new URL(url).host === new URL(settings.webAddress).host) await show();
    else await launch({ address: url }).catch(show);
  }

  return { browser: { open: (address) => tell(open(address)) }, launcher: { launch } };
}

async function launchOnIos({ address }: { address: string }): Promise<void> {
  const { completed } = await AppLauncher.openUrl({ url: address });
  if (!completed) throw new Error(`No app opens ${address}`);
}
