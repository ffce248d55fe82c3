/*
 * Puts together the simulated phone's answers to the app. What happens to the phone travels
 * through signals: the control fires them, and the app registers through the `on` functions handed
 * out here. Visible changes go to `screen`, while many other calls are accepted and do nothing.
 */
import { createBrowser, webStorage } from "../browser";
import type { Platform } from "../platform";
import { signal, signals } from "../signal";
import { createAds } from "./ads";
import { createDatabases } from "./database";
import type { Keyboard } from "./keyboard";
import type { PhoneOptions } from "./options";
import { palette } from "./palette";
import { photos } from "./photos";
import type { Push } from "./push";
import type { Screen } from "./screen";

export interface Intent {
  action?: string;
  extras?: Record<string, unknown>;
}

/**
 * Each call makes a fresh set. `links` keeps a signal for each route, so a "list" link still waits
 * when only "user" has a listener.
 */
export function createEvents() {
  return {
    pause: signal(),
    resume: signal(),
    back: signal(),
    dark: signal<boolean>(),
    intent: signal<Intent>(),
    links: signals<string, string>(),
  };
}

export type Events = ReturnType<typeof createEvents>;

/**
 * The facilities and the control must get the same parts: an event fired on one set never reaches
 * the listeners of another.
 */
export interface PhoneParts {
  options: PhoneOptions;
  screen: Screen;
  events: Events;
  keyboard: Keyboard;
  push: Push;
}

/** What an Android phone or an iPhone answers; each lacks what the other alone has. */
export function createFacilities(parts: PhoneParts): Platform {
  const { options, screen, events, keyboard, push } = parts;
  const { name, insets } = options;
  const browser = createBrowser();
  const nothing = async () => {};
  // Order matters: later keys replace the browser's, even with undefined, so without the `ads`
  // option the phone has no ads. The entries of the one system come last.
  return {
    ...browser,
    device: { model: options.model, version: options.version, vendor: "Simulated" },
    app: {
      version: options.appVersion,
      packageId: browser.app.packageId,
      // Only reports whether the system lets an app end itself; the page stays open either way.
      exit: () => name === "android",
      onPause: events.pause.on,
      onResume: events.resume.on,
      onBackButton: events.back.on,
    },
    keyValue: webStorage(`${name}:`),
    database: createDatabases(`${name}-databases`),
    statusBar: {
      overlay() {},
      lightContent: () => screen.statusBar(true),
      defaultContent: () => screen.statusBar(false),
      height: async () => insets.top,
    },
    splash: { hide() {} },
    keyboard: {
      onShow: keyboard.shown.on,
      onHide: keyboard.hidden.on,
      isVisible: keyboard.isVisible,
      hide() {
        // When the keyboard follows focus, this blur already hides it, and the call below then
        // finds height 0 and returns, so `hidden` fires once. Otherwise the call below does the
        // work.
        (document.activeElement as HTMLElement | null)?.blur();
        keyboard.hide();
      },
      hideAccessoryBar() {},
    },
    push: push.facility,
    analytics: { setCollection() {}, setScreen() {} },
    browser: { open() {} },
    launcher: { launch: nothing },
    links: events.links,
    ads: options.ads ? createAds(insets.bottom) : undefined,
    share: { send: nothing, instagramStory: nothing },
    photos,
    clipboard: { write: nothing },
    notify() {},
    ...(name === "ios" ? onlyIos() : onlyAndroid(parts)),
  };
}

function onlyIos(): Partial<Platform> {
  return {
    haptics: { impact() {}, selection() {} },
    review: { isAvailable: () => true, request: (report) => report("shown"), openStorePage() {} },
  };
}

function onlyAndroid({ options, screen, events }: PhoneParts): Partial<Platform> {
  const { dark, insets } = options;
  // A left inset of 48 puts the bar on the left, 48 wide; with neither side set it lies at the
  // bottom, as wide as the window. Left wins if both are set.
  const side = insets.left ? "left" : insets.right ? "right" : "bottom";
  let isDark = dark;
  // This is the signal's first listener, so a change before the app calls `onChange` isn't kept
  // for it; `isDark` gives the state by then.
  events.dark.on((now) => {
    isDark = now;
  });
  return {
    navigationBar: {
      size: async () => ({
        height: insets.bottom,
        width: insets.left || insets.right || innerWidth,
        position: side,
        sides: insets,
      }),
      // Drawing behind the bar overrides the colour.
      background: (colour, lightBar, drawBehind) => screen.navigationBar(drawBehind ? "transparent" : colour, lightBar),
    },
    darkMode: { isAvailable: async () => true, isDark: async () => isDark, onChange: events.dark.on },
    shortcuts: { isSupported: async () => true, publish: async () => {}, onIntent: events.intent.on },
    review: { isAvailable: () => true, request: (report) => report("ok"), openStorePage() {} },
    dynamicColours: async () => palette,
  };
}
