import { dom, domQuery, domQueryAll } from "../frame/dom";

/**
 * Every name that an action may begin with: selections of elements, the engine objects, and the operations and flags that a
 * screen adds for its own markup. Nothing else can be reached from an action.
 */
export const scope: Record<string, any> = { dom, domQuery, domQueryAll, $: domQueryAll };
