import { mirvela } from "../../app/mirvela";

/** What the banner and the system's bar take from the screen's bottom. */
export const bottomBars = (): number =>
  mirvela.bannerHeight + mirvela.navigationBarMargin.bottom + (mirvela.safeArea.bottom || 0);
