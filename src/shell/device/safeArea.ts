import { mirvela } from "../../app/mirvela";
import { isAndroid, isIos } from "../../platform";
import { actions } from "../../ui/actions";
import { type Distances, inlineDistances, styleRules, styleVariables, templateVariables } from "../themes/styleVariables";

export interface SafeArea {
  top: number;
  bottom: number;
  left: number;
  right: number;
}

const noSystemBar = { bottom: 0, left: 0, right: 0 };

const members = {
  /** The insets in pixels, as last measured. */
  safeArea: {} as SafeArea,
  safeAreaCss: inlineDistances,
  /** A simulated set is in place; the keyboard and the banner leave it alone. */
  generateCssVarsSimulateA: false,

  first(): void {
    mirvela.varsContext = templateVariables;
    Object.assign(mirvela.context, templateVariables);
    mirvela.generateCssVars();
    mirvela.calcSafeAreaSize();
  },

  /** Writes the style variables from the current heights; whatever uses them follows without being drawn again. */
  generateCssVars(): void {
    writeVariables(currentDistances());
  },

  calcSafeAreaSize(): void {
    const box = (side: string) => document.querySelector(`.safeArea--${side}`)?.getBoundingClientRect();
    mirvela.safeArea = {
      top: box("top")?.height ?? 0,
      bottom: box("bottom")?.height ?? 0,
      left: box("left")?.width ?? 0,
      right: box("right")?.width ?? 0,
    };
  },

  /** For development: insets on every side, until the next real change. Run by hand from the console. */
  generateCssVarsSimulate(): void {
    writeVariables({ ...currentDistances(), statusBar: 24, systemBar: { bottom: 24, left: 48, right: 48 }, actionSheet: 0 });
    mirvela.calcSafeAreaSize();
    mirvela.generateCssVarsSimulateA = true;
  },
};

function currentDistances(): Distances {
  return {
    statusBar: mirvela.statusBarHeight || 0,
    systemBar: isAndroid ? mirvela.navigationBarMargin : noSystemBar,
    banner: mirvela.bannerHeight,
    keyboard: mirvela.currentKeyboardHeight,
    bottomNavigation: mirvela.bottomNavigationHeight(),
    currentBottomNavigation: mirvela.bottomNavigationHeight(true),
    actionSheet: actions.actionSheetHeight,
  };
}

function writeVariables(distances: Distances): void {
  const style = document.querySelector("style.cssVars");
  const text = styleRules(styleVariables(distances, isIos));
  // Writing the same text again would make the browser work out every element's style anew.
  if (style && style.textContent !== text) style.textContent = text;
}

export type SafeAreas = typeof members;
Object.assign(mirvela, members);
