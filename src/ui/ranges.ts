/*
 * Puts range operations with empty bodies on the shared actions object, where bindings look them
 * up by name.
 */
import { actions } from "./actions";

const members = {
  rangeStart(_element: HTMLElement, _event: Event): void {},
  rangeMove(_event: Event, _force = false): void {},
  rangeEnd(_event: Event, _force = false): void {},
  rangeClick(_element: HTMLElement, _event: Event): void {},
};

export type Ranges = typeof members;
Object.assign(actions, members);
