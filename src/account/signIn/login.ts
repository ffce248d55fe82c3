/*
 * Registers the login screen and signs the user in. `load` draws the form over a random picture
 * and binds `logIn` to it; `logIn` checks the fields, sends them and passes the session to
 * `enterApp`, which opens the first page. Errors found here and errors from the service are shown
 * at the same fields, and only while this form is still on the current page.
 */
import { isSending, sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { setWithoutAccount } from "../../app/start/session";
import { html } from "../../app/templates/markup";
import { isIos } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { bindCoverForm, currentForm, randomCover } from "./coverForm";
import { enterApp } from "./enterApp";
import template from "./login.page.hbs";

const emptyName = "El nombre de usuario no puede estar vacío.";
const emptyPassword = "La contraseña no puede estar vacía.";

/**
 * Narrower than `currentForm`, which the registration's form would satisfy too.
 */
const loginForm = () => document.querySelector<HTMLFormElement>(".mainPage .login form");

/** An answer may come when another screen, perhaps with fields of the same names, has taken this one's place. */
function showError(field: "username" | "password", text: string): void {
  if (loginForm()) actions.addInputError(field, text);
}

function logIn(event: SubmitEvent): void {
  event.preventDefault();
  // Pressing Enter again while the first request is under way sends nothing more.
  if (isSending("login")) return;
  const fields = new FormData(event.currentTarget as HTMLFormElement);
  const username = String(fields.get("username"));
  const password = String(fields.get("password"));
  // Both fields are checked before leaving, so that two empty ones show both messages at once.
  // Spaces alone count as empty, but what is sent isn't trimmed: " ana " goes out with its spaces.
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
      // Set ahead of `enterApp`, which already opens the next page.
      if (isIos && Number(result?.id) === settings.debuggerId) mirvela.vodAppleMessage = true;
      enterApp(result);
    },
    errors: {
      // This code doesn't say which field was empty, so both are marked.
      8() {
        showError("username", emptyName);
        showError("password", emptyPassword);
      },
      9: () => showError("username", "El nombre de usuario no existe"),
      10: () => showError("password", "La contraseña es incorrecta"),
    },
  });
}

declare module "../../app/pages/screens" {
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
    // With a form already on the page, nothing is drawn or bound a second time.
    if (currentForm()) return;
    const values = { loginBackgroundImage: randomCover(), passwordAddress: settings.webPages.password };
    mirvela.content("login", mirvela.template("login", values));
    setWithoutAccount(null);
    // Comes after the content, because it looks for the form in the document; before that it would
    // find nothing to bind.
    bindCoverForm(logIn);
  },
});
