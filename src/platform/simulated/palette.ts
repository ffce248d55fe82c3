/** The colours that a phone derives from an orange wallpaper, by day and by night. */
const roles: Record<string, [light: string, dark: string]> = {
  primary: ["#934b00", "#ffb786"],
  "on-primary": ["#ffffff", "#502500"],
  "primary-container": ["#ffdcc6", "#723600"],
  "on-primary-container": ["#311300", "#ffdcc6"],
  secondary: ["#755846", "#e4bfa8"],
  "on-secondary": ["#ffffff", "#422b1b"],
  "secondary-container": ["#ffdcc6", "#5b4130"],
  "on-secondary-container": ["#2b1708", "#ffdcc6"],
  tertiary: ["#5f6135", "#c9ca93"],
  "on-tertiary": ["#ffffff", "#31320b"],
  "tertiary-container": ["#e5e6ad", "#47491f"],
  "on-tertiary-container": ["#1c1d00", "#e5e6ad"],
  error: ["#ba1a1a", "#ffb4ab"],
  "on-error": ["#ffffff", "#690005"],
  "error-container": ["#ffdad6", "#93000a"],
  "on-error-container": ["#410002", "#ffdad6"],
  background: ["#fffbff", "#201a17"],
  "on-background": ["#201a17", "#ece0da"],
  surface: ["#fffbff", "#201a17"],
  "on-surface": ["#201a17", "#ece0da"],
};

/**
 * Picks one column of the table: 0 gives the first colour of each pair, 1 the second. For
 * `primary`, `scheme(0)` yields "#934b00" and `scheme(1)` "#ffb786".
 */
const scheme = (i: 0 | 1) => Object.fromEntries(Object.entries(roles).map(([role, colours]) => [role, colours[i]]));

/**
 * Worked out once, when the module loads. Both schemes come from the same table, so a role added
 * there appears in both.
 */
export const palette = { light: scheme(0), dark: scheme(1) };
