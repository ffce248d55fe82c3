import { type Action, action } from "../actions/action";
import { html } from "../templates/markup";
import type { PageIndex } from "../types";
import { onPage } from "./onPage";

/**
 * Gives a page whose first answer has failed a way on in the place of its spinner: the first one, or the one `within` a part
 * of the page, which `reload` may ask for alone. Answers whether there was a spinner.
 */
export function offerReload(index: PageIndex, within = "", reload: Action = action("mirvela.haveNetworkConnection")): boolean {
  const spinner = onPage(index, `${within} .loadingContent`);
  if (spinner)
    spinner.innerHTML = html`<button type="button" class="button outlined touchEffect" data-onclick="${reload}">Recargar</button>`;
  return Boolean(spinner);
}
