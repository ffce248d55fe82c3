import type { BarSize } from "../../platform/platform";
import type { Theme } from "../themes/themeChoice";
import type { NavigationBarStyle, StatusBarStyle } from "./systemBars";

/** iPhones whose status bar is 44 px high, by model identifier. */
const iphoneWithNotch =
  "iphone10,3 iphone10,6 iphone11,2 iphone11,4 iphone11,6 iphone11,8 iphone12,1 iphone12,3 iphone12,5 " +
  "iphone13,1 iphone13,2 iphone13,3 iphone13,4 iphone14,2 iphone14,3 iphone14,4 iphone14,5";

export function iosStatusBarHeight(model: string): number {
  return iphoneWithNotch.split(" ").includes(model.toLowerCase()) ? 44 : 20;
}

/** Light icons belong on dark grounds: a page that asks for them, or any dark theme. */
export function hasLightIcons(style: Exclude<StatusBarStyle, "default">, theme: Theme): boolean {
  return style === "white" || theme > 0;
}

/** The bar continues the bottom navigation, which has the same colour in each theme. */
export function navigationBarColour(
  style: Exclude<NavigationBarStyle, "default">,
  theme: Theme,
): [colour: string, light: boolean] {
  if (style === "pureBlack") return ["#000000", false];
  if (theme === 3) return ["#1f2933", false];
  return style === "black" || theme > 0 ? ["#292929", false] : ["#fafafa", true];
}

/** What a reported bar means for the layout; sizes that no bar has count as no bar. */
export function navigationBarPlace(size: BarSize, window: { width: number; height: number }, drawnOver: boolean) {
  const { position, sides } = size;
  const height = plausible(size.height, window.height);
  const side = (name: "left" | "right") => plausible(sides?.[name] ?? (position === name ? size.width : 0), window.width);
  return {
    gestures: position === "bottom" && height < 36,
    margin: drawnOver
      ? { bottom: position === "bottom" ? height : 0, left: side("left"), right: side("right") }
      : { bottom: 0, left: 0, right: 0 },
  };
}

function plausible(size: number, available: number): number {
  return size > available * 0.7 || size > 128 ? 0 : Math.min(size, 96);
}
