import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { SidePanel } from "./sidePanel";

/** The host of the current screen's filters. */
export const rightPanel = new SidePanel("right", 520);

const members = {
  rightMenuActive: false,
  /** What the last opening wants to be run when the user closes the panel. */
  rightMenuOnclick: false as Action | false,

  /** `closeAction` runs when the user closes the panel by a tap beside it or by a swipe. */
  rightMenu(open = false, closeAction: Action | false = false): void {
    mirvela.rightMenuActive = open;
    if (open) {
      rightPanel.open(steps(action("mirvela.rightMenu"), closeAction));
      mirvela.rightMenuOnclick = closeAction;
    } else {
      rightPanel.close();
    }
  },

  rightMenuWidth(): void {
    rightPanel.fitWindow();
  },
};

export type RightMenu = typeof members;
Object.assign(mirvela, members);

// It still holds the filters, or the lists, of the page that filled it last.
mirvela.onLogout.rightMenu = () => document.querySelector(".rightMenu > div")!.replaceChildren();
