import type { Platform, PlatformName } from "../platform";
import { createControl } from "./control";
import { createEvents, createFacilities, type PhoneParts } from "./facilities";
import { createKeyboard } from "./keyboard";
import { type PhoneOptions, readOptions } from "./options";
import { createPush } from "./push";
import { type Call, recordCalls } from "./recordCalls";
import { drawScreen } from "./screen";

/** A phone inside the browser, for tests and development; `window.simulatedPhone` acts on it and shows what the app asked. */
export function createSimulated(name: PlatformName): Platform {
  const options = readOptions(name, new URLSearchParams(location.search));
  const screen = drawScreen(options);
  const parts: PhoneParts = {
    options,
    screen,
    events: createEvents(),
    keyboard: createKeyboard(options, screen),
    push: createPush(),
  };
  const platform = createFacilities(parts);
  const calls: Call[] = [];
  const failing = new Set(options.fail);
  window.simulatedPhone = createControl(parts, platform, calls, failing);
  if (name === "ios") simulateInsets(options);
  launch(options);
  return recordCalls(platform, calls, failing);
}

/** Answers for the system's inset functions, which only a real iPhone has. */
function simulateInsets({ insets }: PhoneOptions): void {
  const root = document.documentElement;
  for (const [side, size] of Object.entries(insets)) root.style.setProperty(`--simulated-${side}`, `${size}px`);
  root.classList.add("simulatedInsets");
}

/** What started the app waits until the app listens for it. */
function launch({ link, shortcut, push }: PhoneOptions): void {
  const phone = window.simulatedPhone;
  if (link) phone.link(link.slice(0, link.indexOf(",")), link.slice(link.indexOf(",") + 1));
  if (shortcut) phone.shortcut(shortcut);
  if (push) phone.tapPush(JSON.parse(push));
}
