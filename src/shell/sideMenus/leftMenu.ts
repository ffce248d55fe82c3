import { action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { BarePage } from "../../app/pages/screens";
import { settings } from "../../settings";
import type { IconName } from "../../ui/styles/icons";
import { reopenConsentForm } from "../ads/consent";
import { destinations } from "../bottomBar/destinations";
import { SidePanel } from "./sidePanel";
import "./leftMenu.css";

/** The app's main navigation. */
export const leftPanel = new SidePanel("left", 320);

const members = {
  leftMenuActive: false,

  /** Opens or closes the menu; without argument, the one or the other. */
  leftMenu(open?: boolean): void {
    const opens = open ?? !mirvela.leftMenuActive;
    mirvela.leftMenuActive = opens;
    if (opens) leftPanel.open(action("mirvela.leftMenu"));
    else leftPanel.close();
  },

  leftMenuWidth(): void {
    leftPanel.fitWindow();
  },

  /** Lets the user change what he has allowed the advertising service. */
  async privacySettings(): Promise<void> {
    mirvela.leftMenu(false);
    if (!(await reopenConsentForm())) alert("This function only for users from European Economic Area (EEA)");
  },
};

export type LeftMenu = typeof members;
Object.assign(mirvela, members);

/** Fills the menu, once; from then on other parts of the app change single rows of it. */
export function drawLeftMenu(): void {
  const values = {
    accountPages: [row("register", "Registrarse"), row("login", "Iniciar sesión")],
    screens: Object.values(destinations).map(({ key, name, icon }) => row(key, fullNames[key] ?? name, icon)),
    settings: row("settings", "Ajustes", "settings"),
    dark: mirvela.inDarkTheme(),
    socialAddress: settings.socialAddress,
    boardAddress: settings.boardAddress,
  };
  document.querySelector(".leftMenu")!.innerHTML = mirvela.component("left_menu", values, false);
  mirvela.showUserData();
  void leftPanel.layOutAhead();
}

/** Where the bottom bar's list has a shorter name. */
const fullNames: Record<string, string> = { recommendations: "Recomendaciones" };

const row = (page: BarePage, text: string, icon?: IconName) => ({
  name: page,
  text,
  icon,
  tap: steps(action("mirvela.leftMenu", false), action("mirvela.loadPage", page)),
});
