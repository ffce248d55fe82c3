/*
 * Runs the login page: it checks the two fields, sends them and hands a good answer to enterApp.
 * Beside that it keeps the focused field in view: focus, blur and the callbacks given to
 * followKeyboard lead to loginInputAlign or loginInputAlignBlur, which share the module's shift,
 * flags and timer. The form is looked up anew at each use, so answers and timers that come after
 * the page has gone find no form to change.
 */
import { isSending, sendForm } from "../app/api/sendForm";
import { mirvela } from "../app/mirvela";
import { setWithoutAccount } from "../app/start/session";
import { html } from "../app/templates/markup";
import { isIos } from "../platform";
import { settings } from "../settings";
import { followKeyboard } from "../shell/device/keyboard";
import { actions } from "../ui/actions";
import { enterApp } from "./enterApp";
import { centreField } from "./formPlace";
import "./login.css";
import template from "./login.page.hbs";

const emptyName = "El nombre de usuario no puede estar vacío.";
const emptyPassword = "La contraseña no puede estar vacía.";

/** How far the form is moved down for the field that is being typed in. */
let loginTranslate = 0;
/**
 * True for 400 ms from the start of an alignment; a call in that time is put off.
 */
let loginTranslateRunning = false;
/**
 * One put-off call is already waiting, and further ones are dropped because it will measure the
 * newest state anyway.
 */
let loginTranslatePending = false;
let loginTranslateST: ReturnType<typeof setTimeout> | undefined;

const loginForm = () => document.querySelector<HTMLFormElement>(".mainPage .login form");

/**
 * The distance is remembered because the field's top is measured with the shift applied, and
 * centreField needs it as moved to allow for that.
 */
function moveForm(distance: number): void {
  loginTranslate = distance;
  const form = loginForm();
  if (form) form.style.transform = distance ? `translate(0px, ${distance}px)` : "";
}

/** Takes the focused field to the middle of the free space, one move at a time: a moving form can't be measured. */
function loginInputAlign(): void {
  // With calls at 0, 100 and 200 ms, the first aligns at once, the second at 500 ms, and the third
  // is dropped.
  if (loginTranslateRunning) {
    if (loginTranslatePending) return;
    loginTranslatePending = true;
    setTimeout(() => {
      loginTranslatePending = false;
      loginInputAlign();
    }, 400);
    return;
  }
  loginTranslateRunning = true;
  setTimeout(() => {
    loginTranslateRunning = false;
  }, 400);
  const field = loginForm()?.querySelector("input:focus");
  // With no focused field or no keyboard there is nothing to make room for, so the form goes back
  // to its place.
  if (!field || !mirvela.keyboardHeight) {
    loginInputAlignBlur();
    return;
  }
  // When focus passes from one field to the other, the blur comes first and starts the timer that
  // moves the form back; left running, it would undo the move made here.
  clearTimeout(loginTranslateST);
  moveForm(
    centreField({
      windowHeight: innerHeight,
      statusBar: mirvela.statusBarHeight || 0,
      keyboard: mirvela.keyboardHeight,
      top: field.getBoundingClientRect().top,
      moved: loginTranslate,
    }),
  );
}

function loginInputAlignBlur(): void {
  clearTimeout(loginTranslateST);
  // The delay gives the next field's focus time to cancel the return, so the form doesn't jump
  // back and forth between two fields.
  loginTranslateST = setTimeout(() => moveForm(0), isIos ? 500 : 200);
}

/** An answer may come when another screen, perhaps with fields of the same names, has taken this one's place. */
function showError(field: "username" | "password", text: string): void {
  if (loginForm()) actions.addInputError(field, text);
}

function logIn(event: SubmitEvent): void {
  event.preventDefault();
  if (isSending("login")) return;
  const fields = new FormData(event.currentTarget as HTMLFormElement);
  const username = String(fields.get("username"));
  const password = String(fields.get("password"));
  // Both fields are checked before the return, so two empty ones show two errors. Trimming serves
  // the check alone: the values are sent as typed, with any spaces.
  if (!username.trim()) showError("username", emptyName);
  if (!password.trim()) showError("password", emptyPassword);
  if (!username.trim() || !password.trim()) return;
  sendForm({
    name: "login",
    version: "v1",
    params: { username, password },
    vars: { type: "get" },
    done({ result }) {
      // Whoever has gone on without an account meanwhile isn't taken away from where he is.
      if (!loginForm()) return;
      // Number lets an id that came as text match too; a missing result gives NaN, which equals
      // nothing.
      if (isIos && Number(result?.id) === settings.debuggerId) mirvela.vodAppleMessage = true;
      enterApp(result);
    },
    errors: {
      8() {
        showError("username", emptyName);
        showError("password", emptyPassword);
      },
      9: () => showError("username", "El nombre de usuario no existe"),
      10: () => showError("password", "La contraseña es incorrecta"),
    },
  });
}

declare module "../app/pages/screens" {
  interface Screens {
    login: Screen;
  }
}

mirvela.pages("login", {
  template,
  config: () => ({
    title: html`Login`,
    header: false,
    headerButtons: false,
    ads: false,
    allowAnonymous: true,
    statusBar: "white",
    navigationBar: "pureBlack",
    reloadable: false,
    reloadablePosition: "top",
    floatTab: false,
  }),
  load() {
    const loginBackgroundImage = `./img/login/cover${mirvela.rand(1, 21)}.jpg`;
    const passwordAddress = `${settings.webAddress}/ucp.php?mode=sendpassword`;
    mirvela.content("login", mirvela.template("login", { loginBackgroundImage, passwordAddress }));
    setWithoutAccount(null);
    actions.formEvents();
    const form = loginForm();
    mirvela.event(form, "submit", logIn);
    followKeyboard(loginInputAlign, loginInputAlignBlur);
    mirvela.event(form?.querySelectorAll("input"), "focus", loginInputAlign);
    mirvela.event(form?.querySelectorAll("input"), "blur", loginInputAlignBlur);
  },
});
