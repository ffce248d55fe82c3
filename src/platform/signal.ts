/**
 * Something that happens on the phone. What happens before anybody listens waits for the first listener, so that the app
 * learns at its start what has launched it.
 */
export interface Signal<Value = void> {
  on(listener: (value: Value) => void): void;
  fire(value: Value): void;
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
  };
}
