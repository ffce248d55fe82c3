import type { State } from "./state.ts";

/**
 * What a subsystem remembers: `const commentsOf = part((state) => new Comments(state))`, then `commentsOf(call.state)`. It is
 * made when it is first asked for, and anew after a reset.
 */
export function part<Part>(make: (state: State) => Part): (state: State) => Part {
  const made = new WeakMap<State, Part>();
  return (state) => {
    if (!made.has(state)) made.set(state, make(state));
    return made.get(state) as Part;
  };
}
