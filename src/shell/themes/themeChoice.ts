/** 0 light, 1 dark, 2 black, 3 blue. */
export type Theme = 0 | 1 | 2 | 3;
export type DarkTheme = 1 | 2 | 3;

/** The values as the local store gives them: texts, or nothing. */
export interface StoredThemes {
  currentTheme?: unknown;
  nightModeTheme?: unknown;
  nightModeSystem?: unknown;
}

/** What the phone tells about its own setting. */
export interface DeviceNight {
  known: boolean;
  dark: boolean;
}

export interface ThemeChoice {
  /** Night mode follows the device's setting. */
  follows: boolean;
  /** The theme that night mode uses. */
  night: DarkTheme;
  theme: Theme;
}

/** Which theme holds: the night theme or the light one after the device, or else the one that was chosen by hand. */
export function chooseTheme(stored: StoredThemes, device: DeviceNight): ThemeChoice {
  const night = isTheme(stored.nightModeTheme) ? (Number(stored.nightModeTheme) as DarkTheme) : 3;
  const chosen = isTheme(stored.currentTheme) ? (Number(stored.currentTheme) as DarkTheme) : 0;
  const follows = isAbsent(stored.nightModeSystem) ? device.known : Number(stored.nightModeSystem) !== 0;
  if (!follows) return { follows, night, theme: chosen };
  return { follows, night, theme: device.known && device.dark ? night : 0 };
}

const isAbsent = (value: unknown) => value === null || value === undefined || value === "";
const isTheme = (value: unknown) => [1, 2, 3].includes(Number(value));

const names: Record<DarkTheme, string> = { 1: "Tema oscuro", 2: "Tema negro", 3: "Tema azulado" };
const types = ["Usar la configuración del dispositivo", "Activado", "Desactivado"];

/** The night-mode choice as its rows count it: 1 follows the device, 2 is on, 3 is off. */
const typeOf = ({ follows, theme }: ThemeChoice): number => (follows ? 1 : theme > 0 ? 2 : 3);

/** The settings screen's summary of the choice. */
export const nightModeSummary = (choice: ThemeChoice): string => `${types[typeOf(choice) - 1]}, ${names[choice.night]}`;

export interface NightModeOption {
  value: number;
  text: string;
  active: boolean;
}

/** Both groups of choices as the dialog and the settings page list them. */
export function nightModeOptions(choice: ThemeChoice): { types: NightModeOption[]; themes: NightModeOption[] } {
  const option = (value: number, text: string, current: number) => ({ value, text, active: value === current });
  return {
    types: types.map((text, i) => option(i + 1, text, typeOf(choice))),
    themes: ([1, 3, 2] as const).map((theme) => option(theme, names[theme], choice.night)),
  };
}
