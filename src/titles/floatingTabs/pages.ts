/*
 * Registers the page that lists the titles of one floating tab, found by its index in floatTabs.
 * The heading comes from the tab's owner, while the code that runs the list is loaded separately
 * when the page asks for its script.
 */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { innerListFrame } from "../../app/pages/frames";
import type { UserRef } from "../../community/records";
import { applyWith } from "../../filters/lists/applyWith";
import { picturedTitle } from "../../shell/scrolling/pinnedTabs";
import { actions } from "../../ui/actions";
import type { AddedFicha } from "../records";
import { floatTabs } from "./tabState";

declare module "../../app/pages/screens" {
  interface Screens {
    /** `currentFichas` are the titles as drawn. */
    tabs_fichas: Screen<{ tabIndex: number }, { currentFichas: AddedFicha[]; sharedUsers: UserRef[] }>;
  }
}

function heading(tabIndex: number) {
  const owner = floatTabs.get(tabIndex)?.owner;
  // A tab that isn't known gets the user's own heading, so the page still has a title when
  // floatTabs has no such index.
  if (owner === undefined || owner === mirvela.user?.id)
    return picturedTitle("Mis pestañas", mirvela.user?.avatar ?? "", "avatar");
  const { name = "", avatar = "" } = actions.usersData[owner] ?? {};
  return picturedTitle(`Pestañas de ${name}`, avatar, "avatar");
}

mirvela.pages("tabs_fichas", {
  config: ({ tabIndex }) => ({
    ...innerListFrame,
    title: heading(tabIndex),
    header: "close",
    allowAnonymous: true,
    rightMenuOnclick: applyWith("loadApiTabsFichas"),
    headerButtons: {
      more: action("tabMenu"),
      share: { materialIcon: "share", label: "Compartir", function: action("tabsFichasShareSheet", tabIndex) },
    },
  }),
  // The dynamic import keeps the screen's code out of this module.
  script: () => import("./tabsScreen"),
});
