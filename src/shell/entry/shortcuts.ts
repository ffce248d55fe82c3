import { mirvela } from "../../app/mirvela";
import { comesWith } from "../../app/start/comesWith";
import { isAndroid, platform } from "../../platform";
import {
  type AppShortcut,
  type RankedShortcut,
  rankUses,
  type ShortcutAction,
  type ShortcutCategory,
  type ShortcutLog,
  shortcutTarget,
  toAppShortcut,
  withUse,
} from "./shortcutRules";

const members = {
  /** Of the drawing of icons: a new one makes all shortcuts appear anew. */
  shortcutsVersion: 3,
  /** The uses of each category, oldest first; false until they are read. */
  shortcuts: false as ShortcutLog | false,
  /** What is left of each category's ranking in the current generation. */
  bestShortcuts: {} as Partial<Record<ShortcutCategory, RankedShortcut[]>>,

  /** Screens log here that they have been opened. */
  shortcutAction(use: ShortcutAction): void {
    mirvela.shortcuts = withUse(mirvela.getShortcuts(), use);
    mirvela.debug("shortcutAction");
    mirvela.setShortcuts();
  },

  getShortcuts(): ShortcutLog {
    mirvela.shortcuts ||= (mirvela.getData("shortcuts") || {}) as ShortcutLog;
    return mirvela.shortcuts;
  },

  setShortcuts(): void {
    mirvela.setData("shortcuts", mirvela.shortcuts);
    mirvela.debug("setShortcuts");
  },

  generateBestShortcuts(category: ShortcutCategory): void {
    mirvela.bestShortcuts[category] ??= rankUses(mirvela.getShortcuts()[category]);
  },

  /** Takes the best one that is left. */
  getBestShortcut(category: ShortcutCategory): RankedShortcut | false {
    mirvela.generateBestShortcuts(category);
    return mirvela.bestShortcuts[category]!.shift() ?? false;
  },

  /** Publishes what the user opens most: a screen, an on-demand site and two titles. */
  generateShortcuts(): void {
    if (isAndroid) void generate();
  },

  shortcutsImagesAndroidChanges(shortcuts: AppShortcut[]): boolean {
    return signature(shortcuts) !== mirvela.getData("currentShortcuts");
  },

  generateShortcutsEvents(): void {
    if (!isAndroid) return;
    const { packageId } = platform.app;
    platform.shortcuts?.onIntent(({ action, extras }) => {
      if (action !== `${packageId}.run`) return;
      const target = shortcutTarget(extras?.[`${packageId}.action`]);
      if (target) mirvela.startPage(target, false);
    });
  },
};

async function generate(): Promise<void> {
  const supported = (await platform.shortcuts?.isSupported().catch(() => false)) ?? false;
  mirvela.debug(`generateShortcuts supported: ${supported}`);
  if (!supported) return;
  mirvela.bestShortcuts = {};
  const categories: ShortcutCategory[] = ["pages", "vod", "fichas", "fichas"];
  const chosen = categories.map((category) => mirvela.getBestShortcut(category)).filter((best) => best !== false);
  mirvela.debug("generateShortcuts Best");
  const shortcuts = chosen.map(toAppShortcut);
  if (!mirvela.shortcutsImagesAndroidChanges(shortcuts)) {
    mirvela.debug("generateShortcuts End 2");
    return;
  }
  mirvela.getShortcutsImagesAndroid(shortcuts, publish);
}

function publish(shortcuts: AppShortcut[]): void {
  mirvela.setData("currentShortcuts", signature(shortcuts));
  platform.shortcuts?.publish(shortcuts).catch(console.error);
  mirvela.debug("generateShortcuts End 1");
}

const signature = (shortcuts: AppShortcut[]): string =>
  shortcuts.map(({ imageUrl }) => `${mirvela.shortcutsVersion}:${imageUrl}`).join(";");

export type Shortcuts = typeof members;
Object.assign(mirvela, members);
comesWith(mirvela, ["getShortcutsImagesAndroid", "viewShortcutsImages"], () => import("./shortcutIcons"));
