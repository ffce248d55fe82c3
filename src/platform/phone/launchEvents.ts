/**
 * Events that may have launched the app: they are caught from the start, wait until the app listens, and reach it at once,
 * so that it knows of them before it opens its first page.
 */
export class LaunchEvents<Value> {
  #listener?: (value: Value) => void;
  #waiting: Value[] = [];

  fire(value: Value): void {
    if (this.#listener) this.#listener(value);
    else this.#waiting.push(value);
  }

  on(listener: (value: Value) => void): void {
    this.#listener = listener;
    for (const value of this.#waiting.splice(0)) listener(value);
  }
}
