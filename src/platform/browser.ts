import { settings } from "../settings";
import { pickFile, pickPicture } from "./pickFile";
import type { KeyValueStore, Platform, SharedContent } from "./platform";

/** What a browser can do itself; the phone's answers start from it too, since their pages live in a web view. */
export function createBrowser(): Platform {
  return {
    device: { model: "", version: "", vendor: "" },
    app: {
      packageId: settings.packageId,
      exit() {
        // Only a tab that a script has opened may close itself.
        window.close();
        return window.closed;
      },
      onPause: (listener) => onVisibility("hidden", listener),
      onResume: (listener) => onVisibility("visible", listener),
      // The browser's own button moves through its history, which the app follows by itself.
      onBackButton() {},
    },
    keyValue: webStorage(),
    files: { readBundle },
    browser: { open: (address) => void window.open(address, "_blank", "noopener") },
    share: "share" in navigator ? { send: share } : undefined,
    photos: { pickPicture, pickFile },
    clipboard: { write: copyText },
  };
}

/** The browser's own lasting storage; the prefix keeps several stores in it apart. */
export function webStorage(prefix = ""): KeyValueStore {
  return {
    async keys() {
      const keys = Object.keys(localStorage).filter((key) => key.startsWith(prefix));
      return keys.map((key) => key.slice(prefix.length));
    },
    async get(key) {
      return localStorage.getItem(prefix + key);
    },
    async set(key, value) {
      localStorage.setItem(prefix + key, value);
    },
  };
}

function onVisibility(state: DocumentVisibilityState, listener: () => void): void {
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === state) listener();
  });
}

async function readBundle(path: string): Promise<string> {
  const response = await fetch(new URL(path, document.baseURI));
  if (!response.ok) throw new Error(`${path}: ${response.status}`);
  return response.text();
}

async function share({ message, subject, url, files = [] }: SharedContent): Promise<void> {
  const pictures = await Promise.all(files.map(fileOf));
  await navigator.share({ title: subject, text: message, url, files: pictures.length ? pictures : undefined });
}

async function fileOf(dataAddress: string, i: number): Promise<File> {
  const data = await (await fetch(dataAddress)).blob();
  return new File([data], `mirvela-${i + 1}.${data.type.split("/")[1]}`, { type: data.type });
}

async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    // Without a secure address, or without leave, the old way still works.
    copyFromField(text);
  }
}

function copyFromField(text: string): void {
  const field = document.createElement("textarea");
  field.value = text;
  field.readOnly = true;
  field.style.cssText = "position: fixed; left: -9999px";
  document.body.append(field);
  field.select();
  const copied = document.execCommand("copy");
  field.remove();
  if (!copied) throw new Error("The text could not be copied");
}
