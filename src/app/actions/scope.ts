import { dom, domQuery, domQueryAll } from "../frame/dom";

const selections = { dom, domQuery, domQueryAll, $: domQueryAll };
type Selections = typeof selections;

/**
 * Every name that an action may begin with: selections of elements, the engine objects, and the operations and flags that a
 * screen adds for its own markup. Nothing else can be reached from an action. Whoever adds names extends this interface:
 *
 *     const operations = { loadApiExplore, loadMoreExplore };
 *     addToScope(operations);
 *     type Own = typeof operations;
 *     declare module "../app/actions/scope" {
 *       interface Scope extends Own {}
 *     }
 */
export interface Scope extends Selections {}

/** Names come with their scripts, so any of them may be missing yet; `action` is the typed way to them. */
export const scope: Record<string, unknown> = { ...selections };

/** A name has one owner: of two, whichever screen was opened last would win. */
export function addToScope<Members extends object>(members: Members & Record<Exclude<keyof Members, keyof Scope>, never>): void {
  const taken = Object.keys(members).filter((name) => Object.hasOwn(scope, name));
  if (taken.length) throw new Error(`Actions already have ${taken.join(", ")}`);
  Object.assign(scope, members);
}
