import { mirvela } from "../../app/mirvela";
import { isAndroid, isIos, platform } from "../../platform";
import { chooseTheme, type Theme, type ThemeChoice } from "./themeChoice";

const rootClasses = ["darkTheme", "blackTheme", "blueTheme"];

let enableAnimations: ReturnType<typeof setTimeout> | undefined;

const members = {
  currentTheme: 0 as Theme,
  /** Whether the phone tells if it is dark, and what it told last. */
  deviceNight: { known: false, dark: false },

  /** Asks the phone for its setting and applies the theme, before the first page. */
  async startThemes(): Promise<void> {
    await watchDevice();
    mirvela.applyTheme(mirvela.themeChoice().theme, true);
  },

  /** Which theme holds now, from what the user chose and what the phone tells. */
  themeChoice(): ThemeChoice {
    const stored = {
      currentTheme: mirvela.getData("currentTheme"),
      nightModeTheme: mirvela.getData("nightModeTheme"),
      nightModeSystem: mirvela.getData("nightModeSystem"),
    };
    return chooseTheme(stored, mirvela.deviceNight);
  },

  /** Shows a theme; the system's bars follow unless a page's frame is about to set them. */
  applyTheme(theme: Theme, keepBars = false): void {
    const root = document.documentElement;
    // Colours change at once, whatever transitions the elements have. Before the first page there is nothing to change.
    if (!keepBars) {
      clearTimeout(enableAnimations);
      root.classList.add("disableAnimations");
      enableAnimations = setTimeout(() => root.classList.remove("disableAnimations"), 200);
    }

    mirvela.currentTheme = theme;
    root.classList.remove("nightMode", ...rootClasses);
    if (theme > 0) root.classList.add("nightMode", rootClasses[theme - 1]!);
    document.querySelector(".leftMenu .switch--nightMode")?.classList.toggle("active", theme > 0);
    if (keepBars) return;
    mirvela.statusBar("default");
    mirvela.navigationBar("default");
  },

  inDarkTheme(): boolean {
    return mirvela.currentTheme > 0;
  },

  /** Night mode follows the phone's own setting. */
  nightModeSystem(): boolean {
    return mirvela.themeChoice().follows;
  },
};

async function watchDevice(): Promise<void> {
  if (isAndroid && platform.darkMode && mirvela.androidVersionIsEqualOrHigher(10)) {
    const known = await platform.darkMode.isAvailable().catch(() => false);
    if (!known) return;
    mirvela.deviceNight = { known, dark: await platform.darkMode.isDark().catch(() => false) };
    platform.darkMode.onChange(deviceChanged);
  } else if (isIos) {
    const query = matchMedia("(prefers-color-scheme: dark)");
    mirvela.deviceNight = { known: true, dark: query.matches };
    query.addEventListener("change", ({ matches }) => deviceChanged(matches));
  }
}

function deviceChanged(dark: boolean): void {
  if (dark === mirvela.deviceNight.dark) return;
  mirvela.deviceNight.dark = dark;
  const { theme } = mirvela.themeChoice();
  if (theme !== mirvela.currentTheme) mirvela.applyTheme(theme, mirvela.firstPage);
}

export type Themes = typeof members;
Object.assign(mirvela, members);
