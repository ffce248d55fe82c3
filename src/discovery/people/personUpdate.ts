/*
 * Offers to have a person's data refreshed, and does so after a confirmation. `personUpdateData`
 * runs twice: the first call opens a dialog whose button calls it again with `confirmed` true, and
 * only that second call sends the request.
 */
import { action } from "../../app/actions/action";
import { sendForm } from "../../app/api/sendForm";
import { dialogSize } from "../../app/frame/dialogSize";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html, raw } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";

const SOURCE = "TheMovieDB";
const UPDATE = "Actualizar datos de la persona";

export function personMenu(): void {
  const update = action("personUpdateData", Number((mirvela.currentPageData.parameters || {}).id));
  actions.dropdownMenu(".mainPage .headerButtonMore", [{ text: html`${UPDATE}`, materialIcon: "update", function: update }]);
}

/** Has the service read a person's data anew from their source. */
export function personUpdateData(personId: number, confirmed = false): void {
  // Stands before the branch, so the account is checked on both calls.
  if (mirvela.requiresAccount(true)) return;
  if (confirmed) {
    const { index } = mirvela.currentPageData;
    sendForm({
      name: "person_update_data",
      version: "v1",
      vars: { method: "GET" },
      params: { personId },
      // Reloads only if the page that asked is still in front; otherwise some other page would be
      // reloaded.
      done: () => void (mirvela.currentPageData.index === index && mirvela.reloadPage()),
    });
    return;
  }
  // The address comes from the external links of the person in front, matched by the exact name in
  // `SOURCE`.
  const address = pageData("person")?.person?.externalLinks.find(({ name }) => name === SOURCE)?.link ?? "";
  const link = raw(html`<a href="${address}">${SOURCE}</a>`);
  const { width, height } = dialogSize(innerWidth, [296, 320, 372]);
  actions.hideDropdownMenu();
  const text = html`Esto actualizará los datos de la ficha mediante los datos de ${link}.<br>Es posible que algunos datos recientes tarden en actualizarse si ${link} los mantiene en caché.`;
  askToConfirm({
    header: UPDATE,
    text: raw(text),
    verb: "Actualizar",
    confirmed: action("personUpdateData", personId, true),
    width,
    ...actions.dialogHeight(height, true),
  });
}
