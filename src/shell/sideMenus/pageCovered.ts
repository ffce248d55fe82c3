import { actions } from "../../ui/actions";

const consentForm = ".cl-consent, .fc-consent-root";

/** Something lies over the page that a swipe must not reach through: an overlay, or the consent form of the ad service. */
export const isPageCovered = (): boolean =>
  actions.dialogActived || actions.dropdownMenuActived || actions.actionSheetActived || hasConsentForm();

/** Forms stand beside the pages, which may hold thousands of titles and are not searched. */
function hasConsentForm(): boolean {
  const besidePages = [...document.body.children].filter((element) => !element.matches(".pages"));
  return besidePages.some((element) => element.matches(consentForm) || element.querySelector(consentForm));
}
