import { platform } from "../../platform";

/** What the consent platform's script offers to the page, by the advertising industry's common interface. */
type ConsentInterface = (command: string, version: number, callback: (data: ConsentState | null, done?: boolean) => void) => void;

interface ConsentState {
  cmpLoaded?: boolean;
  /** Undefined until the platform knows whether the user has to be asked. */
  gdprApplies?: boolean;
}

/** Shows the consent form again; answers whether there is one for this user. */
export async function reopenConsentForm(): Promise<boolean> {
  // The phone's own ads ask by a form of their own.
  if (await platform.ads?.reopenConsentForm?.()) return true;
  const ask = (globalThis as { __tcfapi?: ConsentInterface }).__tcfapi;
  let hasForm = false;
  ask?.("ping", 2, (state) => {
    hasForm = Boolean(state?.cmpLoaded && state.gdprApplies);
  });
  if (hasForm) ask!("displayConsentUi", 2, () => {});
  return hasForm;
}
