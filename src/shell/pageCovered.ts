import { actions } from "../ui/actions";

/** Something lies over the page that takes the touches: a menu, a dialog, a sheet, or the consent form of the ads. */
export const isPageCovered = (): boolean =>
  actions.dialogActived ||
  actions.dropdownMenuActived ||
  actions.actionSheetActived ||
  Boolean(document.querySelector(".cl-consent, .fc-consent-root"));
