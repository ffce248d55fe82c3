import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { closeButton } from "../../ui/overlays/dialog";
import { drawIcon, drawSiteIcon } from "./shortcutDrawing";
import type { AppShortcut } from "./shortcutRules";
import "./shortcutIcons.css";

interface CachedIcon {
  address: string;
  /** A PNG as a data address. */
  data: string;
}

type Draw = (address: string, adaptive: boolean) => Promise<string>;

const members = {
  shortcutImageCache: [] as CachedIcon[],
  shortcutVodImageCache: [] as CachedIcon[],

  /** Draws the icon of a screen or a title; a picture that can't be loaded calls nothing back. */
  shortcutImage(address: string, callback: (icon: string) => void): void {
    cached(mirvela.shortcutImageCache, 5, address, drawIcon).then(callback, console.error);
  },

  shortcutVodImage(address: string, callback: (icon: string) => void): void {
    cached(mirvela.shortcutVodImageCache, 3, address, drawSiteIcon).then(callback, console.error);
  },

  /** Draws the missing icons one after the other. */
  getShortcutsImagesAndroid(shortcuts: AppShortcut[], callback: (shortcuts: AppShortcut[]) => void): void {
    const next = shortcuts.find((shortcut) => !shortcut.iconBitmap);
    if (!next) {
      callback(shortcuts);
      return;
    }
    const draw = next.imageType === "vod" ? mirvela.shortcutVodImage : mirvela.shortcutImage;
    draw(next.imageUrl, (icon) => {
      if (isAdaptive()) next.iconAdaptiveBitmap = "1";
      next.iconBitmap = icon.split(",")[1] || "1";
      mirvela.getShortcutsImagesAndroid(shortcuts, callback);
    });
  },

  /** For development: the icons that this run has drawn, in their own pixels. */
  viewShortcutsImages(): void {
    const icons = [...mirvela.shortcutImageCache, ...mirvela.shortcutVodImageCache];
    actions.dialog({
      header: html`Shortcuts Images`,
      text: icons.map(({ data }) => html`<img class="viewShortcutsImages" src="${data}" alt="" />`).join("") as Markup,
      buttons: [closeButton],
      width: 280,
      height: innerHeight - 224,
      scroll: true,
    });
    setTimeout(() => {
      for (const image of document.querySelectorAll<HTMLImageElement>("img.viewShortcutsImages")) {
        image.style.width = `${image.naturalWidth / devicePixelRatio}px`;
      }
    }, 500);
  },
};

/** From Android 8 on the launcher gives icons their shape. */
const isAdaptive = (): boolean => mirvela.androidVersionIsEqualOrHigher(8);

async function cached(cache: CachedIcon[], most: number, address: string, draw: Draw): Promise<string> {
  const known = cache.find((icon) => icon.address === address);
  if (known) return known.data;
  const data = await draw(address, isAdaptive());
  cache.push({ address, data });
  if (cache.length > most) cache.shift();
  return data;
}

export type ShortcutIcons = typeof members;
Object.assign(mirvela, members);
