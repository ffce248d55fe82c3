import Handlebars, { type HelperOptions } from "handlebars/runtime";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { action, assign, operation, steps, thisElement, thisEvent } from "../actions/action";
import { empty } from "../values/values";
import { calculate } from "./arithmetic";
import { escape } from "./markup";

type Helper = (this: unknown, ...values: any[]) => unknown;

// biome-ignore lint/suspicious/noDoubleEquals: in a template a number equals its text
const equal = (left: unknown, right: unknown): boolean => left == right;

const operators: Record<string, (left: any, right: any) => boolean> = {
  "==": equal,
  "===": (left, right) => left === right,
  "!=": (left, right) => !equal(left, right),
  "<": (left, right) => left < right,
  ">": (left, right) => left > right,
  "<=": (left, right) => left <= right,
  ">=": (left, right) => left >= right,
  typeof: (left, right) => typeof left === right,
};

/** Handlebars passes its options behind the values that the template wrote. */
const valuesOnly = (received: unknown[]): unknown[] => received.slice(0, -1);

/** A helper with a main and an else branch, chosen by its values. */
function branches(holds: (...values: any[]) => boolean): Helper {
  return function (...received) {
    const options = received.at(-1) as HelperOptions;
    return holds(...valuesOnly(received)) ? options.fn(this) : options.inverse(this);
  };
}

const value =
  (compute: (...values: any[]) => unknown): Helper =>
  (...received) =>
    compute(...valuesOnly(received));

/** What templates may call besides the engine's own helpers; the build knows them by name. */
export const helpers: Record<string, Helper> = {
  compare: branches((left, operator: string, right) => operators[operator]!(left, right)),
  ifOr: branches((...values) => !values.every(empty)),
  ifNot: branches((...values) => values.every(empty)),
  times: (count: number, options: HelperOptions) => Array.from({ length: count }, (_, i) => options.fn(i)).join(""),

  calc: value((...parts) => calculate(parts.filter((part) => typeof part === "string" || typeof part === "number").join(" "))),
  and: value((...values) => values.every(Boolean)),
  or: value((...values) => values.some(Boolean)),
  eq: value(operators["=="]!),
  eqs: value(operators["==="]!),
  ne: value(operators["!="]!),
  lt: value(operators["<"]!),
  gt: value(operators[">"]!),
  lte: value(operators["<="]!),
  gte: value(operators[">="]!),
  json: value((record) => JSON.stringify(record)),
  encodeURI: value((text) => encodeURI(text)),
  breaklines: value((text) => new Handlebars.SafeString(escape(text).replace(/\r\n|\n|\r/g, "<br>"))),
  normalizeNumber: value(normalizeNumber),
  isEmpty: value(empty),
  ratingRoundHelper: value((rating) => fichasJs.ratingRound(rating)),
  ratingColorHelper: value((rating) => actions.ratingColor(rating)),
  /** Passes its last value through the helpers named before it. */
  chain: value((...names) => names.slice(0, -1).reduce((result, name) => helpers[name]!(result, {}), names.at(-1))),

  action: value(action),
  assign: value(assign),
  operation: value(operation),
  steps: value(steps),
  thisElement: () => thisElement,
  thisEvent: () => thisEvent,
};

/** Appends zeros until a number has as many decimals as its pattern. */
export function normalizeNumber(number: number | string, pattern: string): string {
  const decimals = (text: string): number => text.split(".")[1]?.length ?? 0;
  const text = String(number);
  const missing = decimals(pattern) - decimals(text);
  if (missing <= 0) return text;
  return text + (text.includes(".") ? "" : ".") + "0".repeat(missing);
}
