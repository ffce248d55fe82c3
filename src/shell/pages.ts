import { html } from "../app/markup";
import { mirvela } from "../app/mirvela";

mirvela.pages("settings_ads", {
  config: () => ({ title: html`Configurar tipo de anuncios`, header: "goBack", reloadable: false }),
  script: () => import("./adSettings"),
});

mirvela.pages("settings_bottom_navigation", {
  config: () => ({ title: html`Barra de navegación inferior`, header: "goBack", reloadable: false, bottomNavigation: true }),
  script: () => import("./bottomNavigationSettings"),
});
