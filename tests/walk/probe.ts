/** What a walk knows of the app from the inside. */
export interface Probe {
  /** Requests that have started, and those of them that are still under way. */
  requests: { started: number; open: number };
  /** What is still to run, each as its kind, its delay and the beginning of its code. */
  timers(): string[];
  /** Those that watch something and could not be collected. */
  observers(): string[];
  /** Ends after the browser has truly drawn a frame, whatever the test's clock says; what was moving has arrived by then. */
  nextFrame(): Promise<void>;
}

declare global {
  interface Window {
    probe: Probe;
  }
}

/** Runs in the page before the app does, so it uses nothing from outside itself. */
export function installProbe(): void {
  const describe = (kind: string, callback: unknown) => `${kind}: ${String(callback).slice(0, 100)}`;

  function followRequests() {
    const requests = { started: 0, open: 0 };
    const begin = () => {
      requests.started++;
      requests.open++;
      return () => requests.open--;
    };
    const { send } = XMLHttpRequest.prototype;
    XMLHttpRequest.prototype.send = function (body) {
      this.addEventListener("loadend", begin());
      send.call(this, body);
    };
    const { fetch } = window;
    window.fetch = (...values) => fetch(...values).finally(begin());
    const { json } = Response.prototype;
    Response.prototype.json = function () {
      return json.call(this).finally(begin());
    };
    return requests;
  }

  function followTimers() {
    const pending = new Map<unknown, string>();
    const kinds = [
      ["setTimeout", "clearTimeout"],
      ["setInterval", "clearInterval"],
      ["requestAnimationFrame", "cancelAnimationFrame"],
    ] as const;
    for (const [startName, stopName] of kinds) {
      const start = window[startName] as (callback: unknown, ...rest: unknown[]) => number;
      const stop = window[stopName];
      const startFollowed = (callback: (...values: unknown[]) => void, ...rest: unknown[]) => {
        const fire = (...values: unknown[]) => {
          if (startName !== "setInterval") pending.delete(id);
          try {
            callback(...values);
          } catch (error) {
            // The test's clock would only log it.
            reportError(error);
          }
        };
        const id = start(fire, ...rest);
        pending.set(id, describe(`${startName} ${rest[0] ?? ""}`, callback));
        return id;
      };
      const stopFollowed = (id: number) => {
        pending.delete(id);
        stop(id);
      };
      Object.assign(window, { [startName]: startFollowed, [stopName]: stopFollowed });
    }
    return () => [...pending.values()];
  }

  function followObservers() {
    const all: WeakRef<{ label: string; watched: Set<Node> }>[] = [];
    for (const name of ["ResizeObserver", "IntersectionObserver", "MutationObserver"] as const) {
      const Observer = window[name] as typeof ResizeObserver;
      class Followed extends Observer {
        readonly watched = new Set<Element>();
        readonly label: string;
        constructor(...values: [ResizeObserverCallback]) {
          super(...values);
          this.label = describe(name, values[0]);
          all.push(new WeakRef(this));
        }
        override observe(target: Element, options?: ResizeObserverOptions) {
          this.watched.add(target);
          super.observe(target, options);
        }
        override unobserve(target: Element) {
          this.watched.delete(target);
          super.unobserve(target);
        }
        override disconnect() {
          this.watched.clear();
          super.disconnect();
        }
      }
      Object.assign(window, { [name]: Followed });
    }
    return () => all.map((kept) => kept.deref()).flatMap((observer) => (observer?.watched.size ? [observer.label] : []));
  }

  const { IntersectionObserver } = window;
  function nextFrame(): Promise<void> {
    for (const animation of document.getAnimations()) {
      if (Number.isFinite(animation.effect?.getComputedTiming().endTime)) animation.finish();
    }
    return new Promise((resolve) => {
      const observer = new IntersectionObserver(() => resolve(observer.disconnect()));
      observer.observe(document.documentElement);
    });
  }

  window.probe = { nextFrame, requests: followRequests(), timers: followTimers(), observers: followObservers() };
}
