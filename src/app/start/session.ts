import { ws } from "../../messaging/ws";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { type Action, action, steps } from "../actions/action";
import { setTap } from "../actions/dispatch";
import { ask } from "../api/ask";
import { dialogSize } from "../frame/dialogSize";
import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import { html } from "../templates/markup";
import type { UserSession } from "../types";

const members = {
  user: null as UserSession | null,
  /** The user chose to go on without an account. */
  withoutAccount: null as boolean | null,
  /** Whatever keeps something of the signed-in user registers here, under its name, how it forgets it at logout. */
  onLogout: {} as Record<string, () => void>,

  /** Nobody is signed in, by choice or because the login was left; on the login and register screens only the choice counts. */
  isAnonymous(): boolean {
    if (mirvela.withoutAccount) return true;
    return !mirvela.user && !["login", "register"].includes(mirvela.currentPageData.page || "");
  },

  /** True when the caller must not go on, for want of an account. */
  requiresAccount(showDialog = false): boolean {
    if (!mirvela.isAnonymous()) return false;
    if (showDialog) {
      actions.dialog({
        header: html`Requiere una cuenta`,
        text: html`Es necesario tener una cuenta y estar identificado para utilizar esta función.`,
        buttons: [
          { text: "Registrarse", function: closeAndOpen("register") },
          { text: "Iniciar Sesión", function: closeAndOpen("login") },
        ],
        ...dialogSize(innerWidth, [180, 180, 204]),
      });
      actions.hideDropdownMenu();
    }
    return true;
  },

  loadLogin(): void {
    if (!document.querySelector(".mainPage .login form")) mirvela.loadPage("login");
  },

  continueWithoutAccount(): void {
    setWithoutAccount(true);
    mirvela.showUserData();
    mirvela.loadPage("explore");
  },

  /** Makes the service's record of a successful login or registration the signed-in user. */
  signIn(session: UserSession): void {
    session.dateOffset = 0;
    setUser(session);
    mirvela.restartApiSources();
    setWithoutAccount(null);
    mirvela.showUserData();
  },

  /** Signs out here whatever the service answers; it isn't told when it refused the session itself. */
  logout(callService = true): void {
    ws.not.closeConnection();
    ws.chat.closeConnection();
    if (callService) ask({ name: "logout", version: "v1" });
    setUser(null);
    mirvela.showUserData();
    mirvela.restartApiSources();
    mirvela.leftMenu(false);
    // A refused session ends under whatever is open.
    mirvela.rightMenu(false);
    actions.actionSheetHide();
    mirvela.deleteSessionTokenFCM();
    mirvela.loadLogin();
    mirvela.cleanHistory();
    for (const forget of Object.values(mirvela.onLogout)) attempt(forget);
  },

  /** Fills the left menu's user header, or shows the offer to register or sign in in its place. */
  showUserData(): void {
    const user = !mirvela.withoutAccount && mirvela.user;
    if (user) {
      all(".leftMenuUserAvatar", ({ style }) => {
        style.backgroundImage = `url(${JSON.stringify(user.avatar)})`;
      });
      all(".leftMenuUserName", (name) => name.replaceChildren(user.name));
      all(".leftMenuUserEmail", (email) => email.replaceChildren(user.email));
      actions.setUsersData([{ ...user }]);
    }
    all(".leftMenuUserBackground", (header) => setTap(header, user ? action("actions.loadUser", user.id) : false));
    show(".leftMenuUserBackground, .leftMenu--logout", Boolean(user));
    show(".leftMenuUserAnonymous, .leftMenu--anonymous", !user);
  },

  isAdmin(): boolean {
    return Boolean(mirvela.user) && userId() === settings.administratorId;
  },

  isDebugger(): boolean {
    return mirvela.isAdmin() || (Boolean(mirvela.user) && userId() === settings.debuggerId);
  },

  /** Keeps how far the user's clock, as the service sees it, is ahead of the device's. */
  setUserDateOffset(offset: number): void {
    const { user } = mirvela;
    if (!user?.id || user.dateOffset === offset) return;
    user.dateOffset = offset;
    mirvela.setData("user", user);
  },
};

export type Session = typeof members;
Object.assign(mirvela, members);

/** Remembers the choice to go on without an account, or forgets it. */
export function setWithoutAccount(choice: true | null): void {
  mirvela.setData("withoutAccount", choice);
  mirvela.withoutAccount = choice;
}

/** The page that the app begins with, unless something from outside has launched it. */
export const usualPage = () => (mirvela.isAnonymous() ? "explore" : mirvela.user ? "home" : "login");

/** What begins for a user at every start and after every login. */
export function connectUser({ id }: UserSession): void {
  mirvela.firebaseSetUser(id);
  ws.not.createConnection();
  ws.chat.createConnection();
  mirvela.userTokenFCM(true);
  setTimeout(() => mirvela.startNotifications(), 2000);
}

function setUser(user: UserSession | null): void {
  mirvela.setData("user", user);
  mirvela.user = user;
  mirvela.context.user = user;
  mirvela.context.debugger = mirvela.isDebugger();
}

const userId = (): number => Number(mirvela.user?.id);
const closeAndOpen = (page: "register" | "login"): Action =>
  steps(action("actions.closeDialog"), action("mirvela.loadPage", page));

function all(selector: string, change: (element: HTMLElement) => void): void {
  document.querySelectorAll<HTMLElement>(selector).forEach(change);
}

function show(selector: string, on: boolean): void {
  all(selector, ({ style }) => {
    style.display = on ? "block" : "none";
  });
}
