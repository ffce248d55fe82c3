import { type Action, action } from "../../app/actions/action";
import type { PublishedShortcut } from "../../platform/platform";
import { destinations } from "../bottomBar/destinations";

export type ShortcutCategory = "pages" | "vod" | "fichas";

/** One opening of a screen that a shortcut may reopen. */
export interface ShortcutAction {
  /** The page's name, "vod--<site id>" or "ficha--<title id>". */
  id: string;
  category: ShortcutCategory;
  title: string;
  /** For pages the name of a picture in img/shortcuts, otherwise the picture's address. */
  icon: string;
  action: Action;
}

export interface RankedShortcut extends ShortcutAction {
  num: number;
}

export interface AppShortcut extends PublishedShortcut {
  imageUrl: string;
  imageType: "vod" | "fichas" | "resource";
}

export type ShortcutLog = Partial<Record<ShortcutCategory, ShortcutAction[]>>;

const caps: Record<ShortcutCategory, number> = { pages: 50, vod: 50, fichas: 200 };

/** The log with one more use; the oldest ones make room. */
export function withUse(log: ShortcutLog, use: ShortcutAction): ShortcutLog {
  const { category } = use;
  if (!Object.hasOwn(caps, category)) return log;
  return { ...log, [category]: [...(log[category] ?? []), use].slice(-caps[category]) };
}

/** Each screen once, as it was first logged, the most used ones first. */
export function rankUses(uses: ShortcutAction[] = []): RankedShortcut[] {
  const ranked = new Map<string, RankedShortcut>();
  for (const use of uses) {
    const known = ranked.get(use.id);
    if (known) known.num++;
    else ranked.set(use.id, { ...use, num: 1 });
  }
  return [...ranked.values()].sort((a, b) => b.num - a.num);
}

export function toAppShortcut({ id, category, title, icon, action }: ShortcutAction): AppShortcut {
  return {
    id,
    shortLabel: title,
    longLabel: title,
    intent: { action: "run", extras: { action } },
    imageUrl: category === "pages" ? `./img/shortcuts/${icon}.png` : icon,
    imageType: category === "pages" ? "resource" : category,
  };
}

/**
 * The action that a tapped shortcut may run, made anew from what it names. Any app can send such an intent, so only the
 * forms that are published count.
 */
export function shortcutTarget(text: unknown): Action | undefined {
  const written = String(text);
  const title = /^fichasJs\.loadFicha\("?(\d+)"?\)$/.exec(written)?.[1];
  if (title) return action("fichasJs.loadFicha", Number(title));
  const site = /^mirvela\.loadPage\("vod", "vod--(\d+)", \{"id":"?\1"?\}\)$/.exec(written)?.[1];
  if (site) return action("mirvela.loadPage", "vod", `vod--${site}`, { id: site });
  const page = /^mirvela\.loadPage\("(\w+)"\)$/.exec(written)?.[1];
  const logged = Object.values(destinations).find(({ key }) => key === page && key !== "home");
  return logged && action("mirvela.loadPage", logged.key);
}
