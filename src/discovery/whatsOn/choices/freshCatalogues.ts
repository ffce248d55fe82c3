import { mirvela } from "../../../app/mirvela";

/** The settings screen sets this once it has refreshed sites and channels, so that their own screens needn't ask again. */
export const freshCatalogues = { loadSettingsComponents: false };

mirvela.onLogout.freshCatalogues = () => {
  freshCatalogues.loadSettingsComponents = false;
};
