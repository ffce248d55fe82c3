import { mirvela } from "../app/mirvela";
import { actions } from "./actions";
import { withdrawObjections } from "./overlays/snackbar";

const members = {
  resizeST: undefined as ReturnType<typeof setTimeout> | undefined,

  /** Makes the UI kit's global bindings, once. Operations are looked up when they run: some load with the screens. */
  start(): void {
    const press = "touchstart mousedown";
    mirvela.event(window, "resize", () => actions.resize());
    // Before the field's own listeners, which may object again.
    mirvela.event(window, "input", ({ target }) => withdrawObjections(target), true);
    mirvela.onGoBack.objections = () => withdrawObjections();
    mirvela.globalEvent(".touchEffect", press, (element, event) => actions.touchEffectStart(element, event));
    mirvela.globalEvent(".switch", "click", (element) => actions.switchClick(element));
    mirvela.globalEvent(".switchText > :first-child, .listText", "click", ({ nextElementSibling: next }) => {
      if (next?.matches(".switch")) actions.switchClick(next as HTMLElement);
    });
    mirvela.globalEvent(".range", press, (element, event) => actions.rangeStart(element, event));
    mirvela.globalEvent(".range", "click", (element, event) => actions.rangeClick(element, event));
    // Scrolling takes the pointer away, while the touch goes on.
    mirvela.event(window, "touchend touchcancel pointercancel mouseup", () => actions.touchEffectEnd(), true);
    actions.longTouchEvents();
  },

  resize(): void {
    actions.tabPosition();
    actions.hideLongComments(true);
    clearTimeout(actions.resizeST);
    actions.resizeST = setTimeout(() => actions.tabPosition(), 500);
  },
};

export type Start = typeof members;
Object.assign(actions, members);
