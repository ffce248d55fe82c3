/*
 * Keeps the classes of each `.input` container in step with its field: `active`, `haveText` and
 * `error`. `formEvents` binds the listeners, which pass their field on to the actions: focus leads
 * to `inputFocus`, blur to `inputBlur`, and a change to either, depending on whether text is left.
 * The edit toolbar is shown or hidden along the way, with one shared timer for hiding it.
 */
import { mirvela } from "../../app/mirvela";
import { followKeyboard } from "../../shell/device/keyboard";
import { actions } from "../actions";
import { afterPress } from "../touch/press";
import { fitTextarea } from "./textareas";
import "./inputs.css";

type Timer = ReturnType<typeof setTimeout>;
export type Field = HTMLInputElement | HTMLTextAreaElement;

const containerOf = (field: Field) => field.closest<HTMLElement>(".input");

/** A field that the password manager has filled in keeps its value to itself until the user touches the page. */
const hasText = (field: Field) => !mirvela.empty(field.value) || field.matches(":-webkit-autofill");

/**
 * The listeners below are constants, so repeated calls of `formEvents` hand over the same
 * functions. `currentTarget` is set only during dispatch and is therefore read at once.
 */
const receiver = (event: Event) => event.currentTarget as Field;
const onFocus = (event: Event) => actions.formEventsFocus(receiver(event));
const onBlur = (event: Event) => actions.formEventsBlur(receiver(event));
const onChange = (event: Event) => actions.formEventsKeyup(receiver(event));
const onInput = (event: Event) => actions.formInputSize(receiver(event) as HTMLTextAreaElement);

function showToolbar(field: Field, container: HTMLElement): void {
  const page = String(mirvela.currentPageData.page);
  if (container.classList.contains("editButtons") && !["search", "login", "register"].includes(page)) actions.editButtons(field);
  else actions.hideEditButtons();
}

const members = {
  hideEditButtonsST: undefined as Timer | undefined,

  /** Binds the fields of the current page and of dialogs; screens call it after each render that adds fields. */
  formEvents(): void {
    for (const container of document.querySelectorAll<HTMLElement>(":is(.mainPage, .dialogs) .input")) {
      // Only the first field of a container is bound.
      const field = container.querySelector<Field>("input, textarea");
      if (!field) continue;
      mirvela.event(field, "focus", onFocus);
      mirvela.event(field, "blur", onBlur);
      // An animation that starts on the field counts as a change too, so `hasText` is asked again
      // without any typing.
      mirvela.event(field, "input change animationstart", onChange);
      if (field instanceof HTMLInputElement) continue;
      mirvela.event(field, "input", onInput);
      if (container.hasAttribute("minRows")) fitTextarea(field);
    }
    followKeyboard(actions.formEventsNativeKeyboardShow, actions.formEventsNativeKeyboardHide);
  },

  formEventsFocus(field: Field): void {
    actions.inputFocus(field);
    // With the keyboard already up, moving to another field has to align the page from here.
    if (mirvela.currentKeyboardHeight > 0) actions.inputAlign();
  },
  /** An empty field gets smaller. */
  formEventsBlur(field: Field): void {
    afterPress(() => actions.inputBlur(field));
  },
  formEventsKeyup(field: Field): void {
    // A value that isn't "" but that `mirvela.empty` counts as empty falls between both branches
    // and changes no class.
    if (hasText(field)) actions.inputFocus(field, true);
    else if (!field.value) actions.inputBlur(field);
    const container = containerOf(field);
    if (!container?.classList.contains("error")) return;
    container.classList.remove("error");
    field.removeAttribute("aria-invalid");
    const line = container.querySelector(":scope > .helper");
    const hint = line?.getAttribute("helper");
    // The `helper` attribute keeps the hint that an error text has replaced. Without a hint the
    // line only loses `active`.
    if (hint && line) line.textContent = hint;
    else line?.classList.remove("active");
  },

  inputFocus(field: Field, onlyIfText = false, animate = true): void {
    const container = containerOf(field);
    if (!container || (onlyIfText && !hasText(field))) return;
    if (!animate) {
      // Goes on before the state class below, so that it covers that change.
      container.classList.add("still");
      setTimeout(() => container.classList.remove("still"), 100);
    }
    showToolbar(field, container);
    container.classList.add(onlyIfText ? "haveText" : "active");
  },

  inputBlur(field: Field): void {
    // Each call restarts the wait, so at most one hiding is pending.
    clearTimeout(actions.hideEditButtonsST);
    actions.hideEditButtonsST = setTimeout(() => actions.hideEditButtons(), 100);
    // Asked anew, because the field may have focus: `formEventsKeyup` also comes here when
    // somebody empties it while typing. It then keeps `active` and gets `haveText` even though it
    // is empty.
    const focused = document.activeElement === field;
    const container = containerOf(field);
    if (!focused) container?.classList.remove("active");
    container?.classList.toggle("haveText", focused || hasText(field));
  },

  /** Shows an error under the current page's field of that name, until that changes. */
  addInputError(fieldName: string, text: string): void {
    // Escaping keeps a quote or backslash in the name from breaking the selector. Fields in
    // dialogs aren't searched.
    const field = document.querySelector<Field>(`.mainPage .input [name="${CSS.escape(fieldName)}"]`);
    const container = field && containerOf(field);
    if (!container) return;
    container.classList.add("error");
    field.setAttribute("aria-invalid", "true");
    const line = container.querySelector(":scope > .helper");
    line?.classList.add("active");
    if (line) line.textContent = text;
  },
};

export type Inputs = typeof members;
Object.assign(actions, members);
