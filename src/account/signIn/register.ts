import { action } from "../../app/actions/action";
import { listOf, toText } from "../../app/api/door";
import { isSending, sendForm } from "../../app/api/sendForm";
import { animateScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { objectTo } from "../../ui/overlays/tell";
import type { Registration } from "../endpoints";
import { bindCoverForm, currentForm, randomCover } from "./coverForm";
import { enterApp } from "./enterApp";
import "./register.css";
import template from "./register.page.hbs";
import { checkRegistration, type FieldErrors, placeRefusals } from "./registerRules";

/** The account that has been made, or may have been, until it has been signed in. */
let made: { form: Registration; isCertain: boolean } | undefined;

/** What the login answers where there is no such account. */
const [UNKNOWN_USER, WRONG_PASSWORD] = [9, 10];

const openTerms = action("mirvela.openUrl", settings.webPages.terms);

export default {
  template,
  load() {
    if (currentForm()) return;
    mirvela.content("register", mirvela.template("register", { registerBackgroundImage: randomCover(), openTerms }, false));
    actions.checkboxEvents();
    bindCoverForm(submit);
    const form = currentForm()!;
    form.addEventListener("input", () => forgetMismatch(form));
  },
} satisfies PageScript<"register">;

const isShown = (index: PageIndex): boolean => mirvela.currentPageData.index === index;

function showErrors(errors: FieldErrors): void {
  for (const [field, text] of Object.entries(errors)) actions.addInputError(field, text);
}

/** Two fields that agree again do so whichever of them was put right. */
function forgetMismatch(form: HTMLFormElement): void {
  const field = (name: string) => form.elements.namedItem(name) as HTMLInputElement;
  for (const name of ["email", "password"]) {
    const confirmation = field(`${name}Confirm`);
    if (confirmation.value && confirmation.value === field(name).value) actions.formEventsKeyup(confirmation);
  }
}

function submit(event: SubmitEvent): void {
  event.preventDefault();
  if (isSending("register") || isSending("login")) return;
  // With the keyboard goes the form's shift, which may keep a field that is objected to off the screen.
  (document.activeElement as HTMLElement | null)?.blur();
  const form = Object.fromEntries(new FormData(event.currentTarget as HTMLFormElement)) as Registration;
  const { index } = mirvela.currentPageData;
  if (made?.form.username !== form.username || made.form.password !== form.password) checkAndRegister(form, index);
  else if (made.isCertain) logIn(made.form, index);
  else {
    logIn(made.form, index, () => {
      made = undefined;
      checkAndRegister(form, index);
    });
  }
}

function checkAndRegister(form: Registration, index: PageIndex): void {
  const errors = checkRegistration(form);
  if (Object.keys(errors).length) showErrors(errors);
  else if (Number(form.acceptTermsAndConditions)) register(form, index);
  else {
    const text = html`Tiene que aceptar los <b role="link" tabindex="0" data-onclick="${openTerms}">Términos y condiciones</b> para poder registrarse.`;
    objectTo("registerError", text, 10);
    showTerms();
  }
}

/** Puts the keyboard away and leads to the page's end, where the message leaves the box free on the smallest phone too. */
function showTerms(): void {
  const box = document.querySelector<HTMLElement>(".mainPage .registerTerms .checkbox")!;
  const page = box.closest(".content")!;
  box.focus({ preventScroll: true });
  animateScroll(page, { top: page.scrollHeight - page.clientHeight }, 300);
}

function register(form: Registration, index: PageIndex): void {
  // Without an answer the service may have made the account all the same, and would call its name taken the next time.
  const before = made;
  const sent = { form, isCertain: false };
  made = sent;
  sendForm({
    name: "register",
    version: "v1",
    params: form,
    done() {
      made = { form, isCertain: true };
      logIn(form, index);
    },
    errors: {
      28({ result }) {
        const messages = listOf(toText)((result as { error?: unknown } | undefined)?.error);
        if (!isShown(index)) return;
        if (messages.length) showErrors(placeRefusals(messages));
        else mirvela.errorAjax({ status: 200, readyState: 4, statusText: "unusable" });
      },
    },
    failed(failure) {
      if (made === sent && (!failure || failure.responseJSON?.error)) made = before;
    },
  });
}

/** `ifUnknown` runs in place of a message when there is no such account. */
function logIn(form: Registration, index: PageIndex, ifUnknown?: () => void): void {
  // Once this call has ended, which stops the loading bar.
  const goOn = () => queueMicrotask(() => isShown(index) && ifUnknown!());
  sendForm({
    name: "login",
    version: "v1",
    params: form,
    vars: { type: "get", index },
    done({ result }) {
      // Whoever has left meanwhile isn't taken away from where he is; his account waits for him at the login.
      if (!isShown(index)) return;
      enterApp(result);
      made = undefined;
    },
    errors: ifUnknown && { [UNKNOWN_USER]: goOn, [WRONG_PASSWORD]: goOn },
  });
}
