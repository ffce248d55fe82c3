/**
 * Something that happens on the phone. What happens before anybody listens waits for the first listener, so that the app
 * learns at its start what has launched it.
 */
export interface Signal<Value = void> {
  on(listener: (value: Value) => void): void;
  fire(value: Value): void;
  /** Something has happened that nobody has heard of yet. */
  isWaiting(): boolean;
}

export function signal<Value = void>(): Signal<Value> {
  const listeners: ((value: Value) => void)[] = [];
  const early: Value[] = [];
  return {
    on(listener) {
      listeners.push(listener);
      for (const value of early.splice(0)) listener(value);
    },
    fire(value) {
      if (listeners.length === 0) early.push(value);
      for (const listener of listeners) listener(value);
    },
    isWaiting: () => early.length > 0,
  };
}

/** A signal for each name. */
export function signals<Name extends string, Value>() {
  const byName: Partial<Record<Name, Signal<Value>>> = {};
  const named = (name: Name) => (byName[name] ??= signal<Value>());
  return {
    on: (name: Name, listener: (value: Value) => void): void => named(name).on(listener),
    fire: (name: Name, value: Value): void => named(name).fire(value),
    isWaiting: (): boolean => Object.values<Signal<Value> | undefined>(byName).some((each) => each?.isWaiting()),
  };
}
