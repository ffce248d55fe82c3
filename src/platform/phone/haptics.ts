/*
 * Plays vibrations through the plugin; rigid feels the same as heavy, and soft the same as light.
 */
import { Haptics, ImpactStyle } from "@capacitor/haptics";
import type { Platform } from "../platform";
import { tell } from "./tell";

/** The plugin knows three strengths. */
const styles = {
  rigid: ImpactStyle.Heavy,
  heavy: ImpactStyle.Heavy,
  medium: ImpactStyle.Medium,
  light: ImpactStyle.Light,
  soft: ImpactStyle.Light,
};

export const haptics: Platform["haptics"] = {
  impact: (style) => tell(Haptics.impact({ style: styles[style] })),
  selection: () => tell(playSelection()),
};

/**
 * The order matters: a change is felt only within a selection that has been started and not yet
 * ended.
 */
async function playSelection(): Promise<void> {
  await Haptics.selectionStart();
  await Haptics.selectionChanged();
  await Haptics.selectionEnd();
}
