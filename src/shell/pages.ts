/*
 * Registers two settings screens with `mirvela`, each with its header configuration and a script
 * that is imported only when `script` is called.
 */
import { mirvela } from "../app/mirvela";
import { html } from "../app/templates/markup";

/**
 * Merges the two names into the shared `Screens` interface, so they are typed like its other
 * screens.
 */
declare module "../app/pages/screens" {
  interface Screens {
    settings_ads: Screen;
    settings_bottom_navigation: Screen;
  }
}

mirvela.pages("settings_ads", {
  config: () => ({ title: html`Configurar tipo de anuncios`, header: "goBack", reloadable: false }),
  script: () => import("./ads/adSettings"),
});

mirvela.pages("settings_bottom_navigation", {
  config: () => ({ title: html`Barra de navegación inferior`, header: "goBack", reloadable: false, bottomNavigation: true }),
  script: () => import("./bottomBar/bottomNavigationSettings"),
});
