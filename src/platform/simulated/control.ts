import type { Platform } from "../platform";
import type { PhoneParts } from "./facilities";
import type { Call } from "./recordCalls";

/** What tests and developers do to the phone, as `window.simulatedPhone`. */
export interface SimulatedPhone {
  /** The facilities themselves, past the record: `platform.database.overwrite("mirvela.db", "broken")`. */
  platform: Platform;
  /** Every call of the app, oldest first. */
  calls: Call[];
  /** The values of each call of one operation, such as `called("statusBar.lightContent")`. */
  called(name: string): unknown[][];
  /** Makes an operation fail from now on, or work again. */
  fail(name: string, fails?: boolean): void;
  /** A message while the app runs; `tapPush` is the tap on its notification. */
  push(payload: Record<string, unknown>): void;
  tapPush(payload: Record<string, unknown>): void;
  newToken(token: string): void;
  link(route: string, address: string): void;
  /** A tap on a home-screen shortcut that carries this action. */
  shortcut(action: string): void;
  showKeyboard(height?: number): void;
  hideKeyboard(): void;
  pause(): void;
  resume(): void;
  back(): void;
  dark(on: boolean): void;
  /** Cuts the app's calls to the service and says so, or brings them back. */
  network(on: boolean): void;
}

declare global {
  interface Window {
    simulatedPhone: SimulatedPhone;
  }
}

export function createControl(parts: PhoneParts, platform: Platform, calls: Call[], failing: Set<string>): SimulatedPhone {
  const { events, keyboard, push } = parts;
  const { packageId } = platform.app;
  return {
    platform,
    calls,
    called: (name) => calls.filter((call) => call.name === name).map(({ values }) => values),
    fail: (name, fails = true) => void (fails ? failing.add(name) : failing.delete(name)),
    push: push.messages.fire,
    tapPush: (payload) => push.messages.fire({ ...payload, tap: "background" }),
    newToken: push.newToken,
    link: events.links.fire,
    shortcut: (action) => events.intent.fire({ action: `${packageId}.run`, extras: { [`${packageId}.action`]: action } }),
    showKeyboard: keyboard.show,
    hideKeyboard: keyboard.hide,
    pause: events.pause.fire,
    resume: events.resume.fire,
    back: events.back.fire,
    dark: events.dark.fire,
    network: createNetwork(),
  };
}

function createNetwork(): (on: boolean) => void {
  const { send } = XMLHttpRequest.prototype;
  return (on) => {
    XMLHttpRequest.prototype.send = on ? send : loseRequest;
    dispatchEvent(new Event(on ? "online" : "offline"));
  };
}

function loseRequest(this: XMLHttpRequest): void {
  setTimeout(() => this.dispatchEvent(new ProgressEvent("error")));
}
