import { mirvela } from "../../app/mirvela";
import { isIos, platform } from "../../platform";
import type { ImpactStyle } from "../../platform/platform";

/** Each kind's length in ms where the phone vibrates, and the impact that iOS plays instead. */
const kinds: Record<string, [milliseconds: number, impact: ImpactStyle | "selection"]> = {
  rigid: [50, "rigid"],
  heavy: [40, "heavy"],
  longTouch: [30, "medium"],
  medium: [30, "medium"],
  light: [20, "light"],
  light2: [10, "light"],
  soft: [10, "soft"],
  selection: [10, "selection"],
  "100": [100, "heavy"],
  "200": [200, "heavy"],
  "300": [300, "heavy"],
  "400": [400, "heavy"],
  "500": [500, "heavy"],
};

const members = {
  /** Plays a short haptic signal; an unknown kind, or a phone that can't, plays nothing. */
  vibration(kind: string): void {
    if (!Object.hasOwn(kinds, kind)) return;
    const [milliseconds, impact] = kinds[kind]!;
    if (!isIos) navigator.vibrate?.(milliseconds);
    else if (impact === "selection") platform.haptics?.selection();
    else platform.haptics?.impact(impact);
  },
};

export type Haptics = typeof members;
Object.assign(mirvela, members);
