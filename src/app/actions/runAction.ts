import { _dom } from "../frame/dom";
import { attempt } from "../reports/attempt";
import { type Link, type Path, readAction, type Step, type Value } from "./actionText";
import { scope } from "./scope";

/** What the carrier of an action lends it: the element that carries it, and the event that set it off. */
export interface Carrier {
  element?: Element;
  event?: Event;
}

/** An action named something that is not there, perhaps because its script has not arrived. */
export class MissingName extends ReferenceError {}

/** Given the steps that are left when a name is missing; answers whether it will see to them later. */
export type Postpone = (resume: () => void) => boolean;

export function runAction(text: string, carrier: Carrier, postpone: Postpone): void {
  runSteps(readAction(text), carrier, postpone);
}

function runSteps(steps: Step[], carrier: Carrier, postpone: Postpone): void {
  let left = steps;
  while (left[0]) {
    const step = left[0];
    if (step.kind === "return") return;
    try {
      left = [...runStep(step, carrier, postpone), ...left.slice(1)];
    } catch (error) {
      const rest = left;
      if (error instanceof MissingName && postpone(() => runSteps(rest, carrier, postpone))) return;
      throw error;
    }
  }
}

/** Runs one step and returns the steps that it puts in its place. */
function runStep(step: Exclude<Step, { kind: "return" }>, carrier: Carrier, postpone: Postpone): Step[] {
  switch (step.kind) {
    case "call":
      follow(step.path, carrier);
      return [];
    case "assign":
      assign(step.path, evaluate(step.value, carrier), carrier);
      return [];
    case "if":
      return Boolean(evaluate(step.condition, carrier)) !== step.negated ? step.steps : [];
    case "later":
      setTimeout(() => attempt(() => runSteps(step.steps, carrier, postpone)), step.delay);
      return [];
    case "malformed":
      throw new SyntaxError(step.reason);
  }
}

function evaluate(value: Value, carrier: Carrier): unknown {
  switch (value.kind) {
    case "literal":
      return value.value;
    case "path":
      return follow(value.path, carrier);
    case "list":
      return value.items.map((item) => evaluate(item, carrier));
    case "record":
      return Object.fromEntries(value.members.map(([key, member]) => [key, evaluate(member, carrier)]));
    case "choice":
      return evaluate(evaluate(value.condition, carrier) ? value.yes : value.no, carrier);
  }
}

/** What a path leads to, after making the calls on its way. */
function follow({ first, links }: Path, carrier: Carrier): unknown {
  let holder: unknown;
  let reached = firstName(first, carrier);
  let name = first;
  for (const link of links) {
    if ("member" in link) {
      holder = reached;
      name = `${name}.${link.member}`;
      reached = memberOf(reached, link.member, name);
    } else {
      if (typeof reached !== "function") throw new MissingName(`${name} is not an operation`);
      reached = reached.apply(
        holder,
        link.call.map((value) => evaluate(value, carrier)),
      );
      holder = undefined;
    }
  }
  return reached;
}

function assign({ first, links }: Path, value: unknown, carrier: Carrier): void {
  const last = links.at(-1) as Extract<Link, { member: string }> | undefined;
  const holder = last ? follow({ first, links: links.slice(0, -1) }, carrier) : scope;
  const name = last?.member ?? first;
  if (!canSet(holder, name)) throw new MissingName(`${name} cannot be set`);
  // An engine's operations hand out what its records hold: one that was swapped for an element would lead to the window.
  const isEnginePart = (holder === scope || isEngine(holder)) && Object(holder[name]) === holder[name];
  if (isEnginePart || !isData(value)) throw new TypeError(`An action cannot put that into ${name}`);
  holder[name] = value;
}

function firstName(name: string, { element, event }: Carrier): unknown {
  if (name === "this" && element) return element;
  if (name === "event" && event) return event;
  // Markup inside a frame means the app's own document by this.
  if (name === "parent") return scope;
  if (Object.hasOwn(scope, name)) return scope[name];
  throw new MissingName(`${name} is not defined`);
}

const unreachable = new Set(["__proto__", "constructor", "prototype"]);
const ofElementsAndEvents = new Set(["querySelector", "stopPropagation"]);

/**
 * A member that actions may reach: those of the app's own records and engine objects. Elements and events keep all but one
 * operation each to themselves, so that no path leads from the document to the browser's functions.
 */
export function memberOf(holder: unknown, name: string, path: string): unknown {
  if (!isRecord(holder)) throw new MissingName(`${path} cannot be reached`);
  if (holder instanceof _dom) return elementMember(holder, name);
  if (unreachable.has(name)) return undefined;
  if (ofElementsAndEvents.has(name)) return holder[name];
  if (isOfBrowser(holder)) return undefined;
  if (Object.hasOwn(holder, name)) return holder[name];
  return isEngine(holder) && !(name in Object.prototype) ? holder[name] : undefined;
}

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === "object" && value !== null;
const isEngine = (value: unknown): boolean => Object.values(scope).includes(value);
const isOfBrowser = (value: object): boolean => Symbol.toStringTag in value;
const isPlain = (value: object): boolean => Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;

/** What an action could have spelled out itself: no element, event or function, however deep. */
function isData(value: unknown): boolean {
  return isRecord(value) ? isPlain(value) && Object.values(value).every(isData) : typeof value !== "function";
}

function canSet(holder: unknown, name: string): holder is Record<string, unknown> {
  if (!isRecord(holder) || unreachable.has(name)) return false;
  return holder === scope || isEngine(holder) || isPlain(holder);
}

function elementMember(chosen: _dom, name: string): unknown {
  const each = (change: (element: HTMLElement) => void) => () => void chosen.each(change);
  switch (name) {
    case "addClass":
    case "removeClass":
    case "remove":
    case "parents":
    case "siblings":
      return chosen[name];
    case "_this":
      return chosen._this;
    case "css":
      return (property: string, value: string) => chosen.css({ [property]: value });
    case "click":
      return each((element) => element.click());
    case "submit":
      return each((element) => (element as HTMLFormElement).requestSubmit());
    default:
      return undefined;
  }
}
