import { isIos, platform } from "../../platform";
import { tell } from "../../ui/overlays/tell";
import { mirvela } from "../mirvela";
import { isWebAddress, launchRequest, mayOpen } from "../start/launch";
import { html } from "../templates/markup";

const members = {
  delayedOpenUrlST: undefined as ReturnType<typeof setTimeout> | undefined,

  /** Opens an address outside the app; when no app takes it, the alternatives in their order. */
  openUrl(address: string, alternatives: string[] = [], noLauncher = false): void {
    if (isWebAddress(address)) platform.browser.open(address.trim());
    else if (platform.launcher && !noLauncher) launch(address, alternatives);
    else openInBrowser(alternatives[0] ?? address);
  },

  /** Opens an address in a moment, unless the app goes to the background first because another app has taken it. */
  delayedOpenUrl(address: string, alternatives: string[] = []): void {
    console.log("delayedOpenUrl");
    clearTimeout(mirvela.delayedOpenUrlST);
    mirvela.delayedOpenUrlST = setTimeout(() => {
      console.log("delayedOpenUrl Runing");
      mirvela.openUrl(address, alternatives, true);
    }, 300);
  },

  cancelDelayedOpenUrl(): void {
    console.log("cancelDelayedOpenUrl");
    clearTimeout(mirvela.delayedOpenUrlST);
  },

  /** The address under which this phone opens a site: its app's own one where there is one. */
  vodUrl(web: string, android = "", ios = ""): string {
    return (isIos ? ios : android) || web;
  },

  /** Where to go when no app takes that address. */
  vodUrlAlternative(web: string, android = "", ios = ""): string {
    return (isIos ? ios : android) ? web : "";
  },

  vodUrlAlternativeArray(web: string, android = "", ios = ""): string[] {
    const alternative = mirvela.vodUrlAlternative(web, android, ios);
    return alternative ? [alternative] : [];
  },

  async copyToClipboard(text: string, done = html`Se ha copiado al portapapeles.`): Promise<void> {
    await platform.clipboard.write(text);
    tell("copy", done, 6);
  },
};

export type OpenUrl = typeof members;
Object.assign(mirvela, members);

function openInBrowser(address: string): void {
  if (mayOpen(address)) platform.browser.open(address);
  else console.log("Error on open url");
}

async function launch(address: string, [next, ...others]: string[]): Promise<void> {
  const request = launchRequest(address);
  try {
    if (!mayOpen(request.address)) throw new Error(`${address} may not be opened`);
    await platform.launcher!.launch(request);
  } catch {
    if (next) mirvela.openUrl(next, others);
    else console.log("Error on open url");
  }
}
