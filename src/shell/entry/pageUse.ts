import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { BarePage } from "../../app/pages/screens";
import type { IconName } from "../../ui/styles/icons";

/** Counts a visit of a page towards the shortcuts of the phone's home screen. */
export function notePageUse(page: BarePage, title: string, icon: IconName): void {
  mirvela.shortcutAction({ id: page, category: "pages", title, icon, action: action("mirvela.loadPage", page) });
}
