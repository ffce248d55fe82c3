import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { clamp } from "../../app/values/numbers";
import { actions } from "../actions";
import "./snackbar.css";

type Timer = ReturnType<typeof setTimeout>;

export interface SnackbarButton {
  text: Markup;
  function: Action;
  /** Below the text instead of beside it. */
  bottom?: boolean;
  /** Distance from the bar's right edge in pixels. */
  right?: number;
}

export interface SnackbarOptions {
  /** Messages with equal keys are the same message: it never waits or shows twice. */
  key?: string;
  text: Markup;
  /** Seconds on screen, from 2 to 10. */
  duration?: number;
  button?: SnackbarButton;
  buttons?: SnackbarButton[];
  /** As wide as its content. */
  small?: boolean;
  /** A newer version of the message with the same key: takes its place in the queue. */
  update?: boolean;
  /** It says what is wrong with the open form, or with what stands in this field or was sent by this button. */
  objectsTo?: "form" | EventTarget;
}

let isFading = false;

const members = {
  snackbarQueue: [] as SnackbarOptions[],
  /** The message whose bar is in the document, showing or fading. */
  snackbarCurrent: false as SnackbarOptions | false,
  /** The one timer of the queue: the end of the display, or the removal. */
  snackbarST: undefined as Timer | undefined,

  /** Shows a message, or lets it wait for its turn. */
  snackbar(options: SnackbarOptions): void {
    if (actions.snackbarCurrent) actions.snackbarQueue = enqueue(actions.snackbarQueue, actions.snackbarCurrent, options);
    else showBar(options);
  },

  closeSnackbar(): void {
    clearTimeout(actions.snackbarST);
    isFading = true;
    document.querySelector(".snackbars > .snackbar")?.classList.add("hide");
    actions.snackbarST = setTimeout(() => {
      document.querySelector(".snackbars")!.replaceChildren();
      actions.snackbarCurrent = false;
      const next = actions.snackbarQueue.shift();
      if (next) showBar(next);
    }, 300);
  },
};

/** The message of that key that shows or waits. One that is fading has been said. */
export function announced(key: string): SnackbarOptions | undefined {
  const shown = actions.snackbarCurrent && !isFading ? [actions.snackbarCurrent] : [];
  return [...shown, ...actions.snackbarQueue].find((message) => message.key === key);
}

/** Takes back a message that is no longer true: from the queue, or from the screen, where the next one takes its place. */
export const withdraw = (key: string): void => withdrawAll((message) => message.key === key);

/** To be called when the user changes the open form, sends or closes it: by that field or button of it. */
export const withdrawObjections = (by?: EventTarget | null): void =>
  withdrawAll(({ objectsTo }) => objectsTo === "form" || Boolean(objectsTo && objectsTo === by));

function withdrawAll(isMeant: (message: SnackbarOptions) => boolean): void {
  actions.snackbarQueue = actions.snackbarQueue.filter((message) => !isMeant(message));
  if (!actions.snackbarCurrent || !isMeant(actions.snackbarCurrent)) return;
  actions.closeSnackbar();
  // A message that comes now needn't wait for this one to fade.
  actions.snackbarCurrent = false;
}

function showBar(options: SnackbarOptions): void {
  clearTimeout(actions.snackbarST);
  isFading = false;
  actions.snackbarCurrent = options;
  const buttons = options.button ? [options.button] : (options.buttons ?? []);
  const last = buttons.at(-1);
  const values = { ...options, buttons, buttonBelow: last?.bottom, buttonAtSide: last && !last.bottom };
  document.querySelector(".snackbars")!.innerHTML = mirvela.component("snackbar", values, false);
  const seconds = clamp(options.duration ?? 10, 2, 10);
  actions.snackbarST = setTimeout(actions.closeSnackbar, seconds * 1000);
}

/** The queue after a message came while `current` is on screen. */
function enqueue(queue: SnackbarOptions[], current: SnackbarOptions, message: SnackbarOptions): SnackbarOptions[] {
  const isSame = ({ key }: SnackbarOptions) => key === message.key;
  if (queue.some(isSame)) return message.update ? queue.map((waiting) => (isSame(waiting) ? message : waiting)) : queue;
  return isSame(current) && !message.update ? queue : [...queue, message];
}

export type Snackbar = typeof members;
Object.assign(actions, members);
