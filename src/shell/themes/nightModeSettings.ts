/*
 * Lets the user choose when night mode is on and which dark theme it uses, in a dialog or on a
 * settings page, both filled from the same options. A choice marks its radio button, is stored,
 * and then `showChoice` reads the resulting theme back and applies it. The stored values must
 * therefore be written before `showChoice` runs.
 */
import { dialogSize } from "../../app/frame/dialogSize";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { closeButton } from "../../ui/overlays/dialog";
import { writeSubtitle } from "../settingsSubtitle";
import { type DarkTheme, nightModeOptions, nightModeSummary } from "./themeChoice";
import "./nightModeSettings.css";
import template from "./settings_night_mode_theme.page.hbs";

const members = {
  /** The night-mode choice: 1 follows the device, 2 is on, 3 is off. */
  nightModeType(type: 1 | 2 | 3): void {
    markRadio(`nightModeType--${type}`);
    mirvela.setData("nightModeSystem", type === 1 ? 1 : 0);
    // Following the device leaves `currentTheme` as it was stored. By hand, 2 stores the chosen
    // night theme and 3 stores 0, which stands for night mode being off.
    if (type !== 1) mirvela.setData("currentTheme", type === 2 ? mirvela.themeChoice().night : 0);
    showChoice();
  },

  /** Which theme night mode uses. */
  nightModeTheme(theme: DarkTheme): void {
    markRadio(`nightModeTheme--${theme}`);
    mirvela.setData("nightModeTheme", theme);
    // A new night theme replaces the current one only while a dark one is stored: with 3 stored,
    // choosing 1 makes both values 1, but with 0 stored night mode stays off and only the
    // preference changes.
    if (Number(mirvela.getData("currentTheme")) > 0) mirvela.setData("currentTheme", theme);
    showChoice();
  },

  nightModePopup(): void {
    mirvela.leftMenu(false);
    actions.dialog({
      header: escape("Modo noche"),
      text: mirvela.component("night_mode_popup", nightModeOptions(mirvela.themeChoice()), false),
      buttons: [closeButton],
      width: dialogSize(innerWidth, [461, 461, 461]).width,
      ...actions.dialogHeight(461),
    });
    // Comes after the dialog has been requested, just as `load` calls it after handing over the
    // page's content.
    actions.radioEvents();
  },

  nightModeSettingsSubtitle(): void {
    writeSubtitle("nightModeTheme", nightModeSummary(mirvela.themeChoice()));
  },
};

/**
 * The selector covers both the dialog and the page, as the same rows may stand in either; the
 * first match is used, and null is passed on when there is none.
 */
function markRadio(row: string): void {
  actions.radioClick(document.querySelector<HTMLElement>(`:is(.dialogs, .mainPage) .${row} .radio`), false);
}

function showChoice(): void {
  const { theme } = mirvela.themeChoice();
  // A choice can leave the theme as it is, such as picking another night theme while night mode is
  // off; then only the subtitle is written anew.
  if (theme !== mirvela.currentTheme) mirvela.applyTheme(theme);
  mirvela.nightModeSettingsSubtitle();
}

/**
 * Declaration merging adds this screen's name to the shared interface; it exists for type checking
 * only and leaves nothing at run time.
 */
declare module "../../app/pages/screens" {
  interface Screens {
    settings_night_mode_theme: Screen;
  }
}

mirvela.pages("settings_night_mode_theme", {
  template,
  config: () => ({
    title: escape("Configuración del modo noche"),
    header: "goBack",
    reloadable: false,
    bottomNavigation: false,
  }),
  load() {
    const options = nightModeOptions(mirvela.themeChoice());
    mirvela.content("settings_night_mode_theme", mirvela.template("settings_night_mode_theme", options));
    actions.radioEvents();
  },
});

export type NightModeSettings = typeof members;
Object.assign(mirvela, members);
