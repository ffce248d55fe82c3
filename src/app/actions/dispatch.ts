import { mirvela } from "../mirvela";
import { waitForAllPages, waitForPage } from "../pages/laterPage";
import { attempt } from "../reports/attempt";
import type { Action } from "./action";
import { MissingName, memberOf, runAction } from "./runAction";
import { scope } from "./scope";

export type EventTargets = string | EventTarget | Iterable<EventTarget> | null | undefined | false;
export type Listener = (event: any) => unknown;
/** A delegated listener gets the element that matched its selector. */
export type GlobalListener = (element: any, event: any) => unknown;
export type EventKind = "touchstart" | "touchend" | "mousedown" | "mouseup" | "click";

interface Delegated {
  query: string;
  listener: GlobalListener;
  stopPropagation?: boolean;
}

const kinds: readonly string[] = ["touchstart", "touchend", "mousedown", "mouseup", "click"] satisfies EventKind[];

const members = {
  /** Delegated listeners by selector, in the order in which the selectors were first registered. */
  globalEventQueries: Object.fromEntries(kinds.map((kind) => [kind, new Map()])) as Record<EventKind, Map<string, Delegated>>,

  event(targets: EventTargets, names: string, listener: Listener, options: boolean | AddEventListenerOptions = false): void {
    for (const target of listTargets(targets)) for (const name of words(names)) target.addEventListener(name, listener, options);
  },

  eventOff(targets: EventTargets, names: string, listener: Listener, options: boolean | AddEventListenerOptions = false): void {
    for (const target of listTargets(targets)) {
      for (const name of words(names)) target.removeEventListener(name, listener, options);
    }
  },

  globalEvent(query: string, names: string, listener: GlobalListener, options: { stopPropagation?: boolean } = {}): void {
    for (const kind of words(names)) {
      if (!kinds.includes(kind)) throw new TypeError(`No delegated events of kind ${kind}`);
      mirvela.globalEventQueries[kind as EventKind].set(query, { query, listener, ...options });
    }
  },

  checkGlobalEvent(kind: EventKind, event: Event): void {
    const registered = mirvela.globalEventQueries[kind];
    if (!registered.size) return;
    for (const element of touchedElements(event)) {
      for (const { query, listener, stopPropagation } of registered.values()) {
        if (!element.matches(query)) continue;
        listener(element, event);
        if (stopPropagation) return;
      }
    }
  },

  /** Calls an operation that markup names without arguments, such as `filters.changeYears`. */
  executeFunctionByName(name: string, context: object = scope, ...values: unknown[]): any {
    const operation = name.split(".").reduce<unknown>((reached, member) => memberOf(reached, member, name), context);
    if (typeof operation !== "function") throw new MissingName(`${name} is not an operation`);
    return operation(...values);
  },

  /** Runs an action that no element carries. */
  globalEval(action: string): void {
    runAction(action, {}, waitForScript);
  },
};

export type Dispatch = typeof members;
Object.assign(mirvela, members);

/** Gives an element its tap action, or takes it away. */
export function setTap(element: Element, action: Action | false): void {
  if (action) element.setAttribute("data-onclick", action);
  else element.removeAttribute("data-onclick");
}

/**
 * Runs the actions that a document's markup carries, and then the delegated listeners. Listening twice to the same document
 * changes nothing.
 */
export function listenForActions(target: Document): void {
  for (const kind of kinds) target.addEventListener(kind, onDelegated);
  target.addEventListener("change", runCarried);
  for (const kind of ["load", "error", "focus"]) target.addEventListener(kind, runCarriedByTarget, true);
}

function onDelegated(event: Event): void {
  if (event.type === "click") runCarried(event);
  if (!event.cancelBubble) mirvela.checkGlobalEvent(event.type as EventKind, event);
  // The listener that opens links outside the app has not run, and the browser would leave the app for them.
  else if (touchedElements(event).some((element) => element.matches("a[href]"))) event.preventDefault();
}

function runCarried(event: Event): void {
  for (const element of touchedElements(event)) {
    runCarriedBy(element, event);
    if (event.cancelBubble) return;
  }
}

/** Loading, failing and getting the focus concern the element itself, not those around it. */
function runCarriedByTarget(event: Event): void {
  if (isElement(event.target)) runCarriedBy(event.target, event);
}

function runCarriedBy(element: Element, event: Event): void {
  const action = element.getAttribute(`data-on${event.type}`);
  if (!action) return;
  attempt(() => runAction(action, { element, event }, waitForScript));
}

/**
 * What an action names may still be on its way, with the second script, with that of the page or with another page's. What
 * belongs to a page is of no use any more once that has been left.
 */
function waitForScript(resume: () => void): boolean {
  const step = () => attempt(resume);
  const { index } = mirvela.currentPageData;
  const stepOfPage = () => {
    if (mirvela.currentPageData.index === index) step();
  };
  return mirvela.postponeForScreens(true, step) || waitForPage(stepOfPage) || waitForAllPages(stepOfPage);
}

/** The touched element and those around it, from the inside out, without the body. */
function touchedElements(event: Event): Element[] {
  const path = event.composedPath();
  const end = path.findIndex((target) => isElement(target) && target.tagName === "BODY");
  return path.slice(0, end < 0 ? path.length : end).filter(isElement);
}

/** Elements of a frame have a class of their own, so the kind of node tells. */
const isElement = (target: EventTarget | null): target is Element => (target as Node | null)?.nodeType === 1;

const words = (text: string): string[] => text.split(/\s+/).filter(Boolean);

function listTargets(targets: EventTargets): EventTarget[] {
  if (!targets) return [];
  if (typeof targets === "string") return [...document.querySelectorAll(targets)];
  return "addEventListener" in targets ? [targets] : [...targets];
}
