/*
 * Checks which theme results from the stored settings together with what the device reports, and
 * how the settings page sums that up in words. Each row gives both inputs and both expected
 * results; theme 0 is the one without night mode.
 */
import { expect, test } from "vitest";
import { chooseTheme, type DeviceNight, nightModeSummary, type StoredThemes, type Theme } from "./themeChoice";

const dark = { known: true, dark: true };
const light = { known: true, dark: false };
/**
 * A device that doesn't tell whether it is dark: the rows expect theme 0 for it, even when the
 * user has chosen to follow it.
 */
const silent = { known: false, dark: false };

// Stored values are strings, and an empty object stands for a new user, for whom the summary names
// theme 3. A theme left in `currentTheme` must not win while the device is followed: 3 is stored,
// yet a light phone gives 0.
test.each<[string, StoredThemes, DeviceNight, Theme, string]>([
  ["new on a dark phone", {}, dark, 3, "Usar la configuración del dispositivo, Tema azulado"],
  ["new on a phone that tells nothing", {}, silent, 0, "Desactivado, Tema azulado"],
  [
    "on by hand on a light phone",
    { nightModeSystem: "0", currentTheme: "1", nightModeTheme: "1" },
    light,
    1,
    "Activado, Tema oscuro",
  ],
  [
    "off by hand on a dark phone",
    { nightModeSystem: "0", currentTheme: "0", nightModeTheme: "2" },
    dark,
    0,
    "Desactivado, Tema negro",
  ],
  [
    "following a phone that has turned light, after night mode had been on by hand",
    { nightModeSystem: "1", currentTheme: "3" },
    light,
    0,
    "Usar la configuración del dispositivo, Tema azulado",
  ],
  [
    "following where nothing tells",
    { nightModeSystem: "1", currentTheme: "3" },
    silent,
    0,
    "Usar la configuración del dispositivo, Tema azulado",
  ],
])("the theme: %s", (_, stored, device, theme, summary) => {
  const choice = chooseTheme(stored, device);
  expect(choice.theme).toBe(theme);
  // The summary names the preferred night theme even while it isn't showing, as with theme 0 and
  // "Tema negro".
  expect(nightModeSummary(choice)).toBe(summary);
});
