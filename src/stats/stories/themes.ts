export interface StoryTheme {
  dark: boolean;
  /** The app's own theme classes, which colour whatever is inside the element that has them. */
  class: string[];
  /** Of its swatch. */
  base: string;
  /** The ends of the background's gradient. */
  top: string;
  bottom: string;
  /** What a screen reader calls the swatch. */
  label: string;
}

const dark = (label: string, base: string, top: string, bottom: string, theme = "darkTheme"): StoryTheme => ({
  ...{ label, base, top, bottom },
  dark: true,
  class: [theme, "nightMode"],
});

export const instagramStoryColors = {
  white: { label: "Blanco", base: "#fafafa", top: "#fafafa", bottom: "#d5d5d5", dark: false, class: ["forceWhiteTheme"] },
  blue: dark("Azul", "#17212b", "#1e2c39", "#10171e", "blueTheme"),
  dark: dark("Oscuro", "#212121", "#2c2c2c", "#171717"),
  red: dark("Rojo", "#982010", "#a72311", "#64140a"),
  orange: dark("Naranja", "#a84800", "#b94f00", "#6f2f00"),
  lynch: dark("Gris azulado", "#617998", "#677f9e", "#3c4b5f"),
  green: dark("Verde", "#085038", "#096345", "#043525"),
  pink: dark("Violeta", "#8e69a3", "#8e69a3", "#5a3f68"),
} satisfies Record<string, StoryTheme>;

export type StoryColor = keyof typeof instagramStoryColors;
