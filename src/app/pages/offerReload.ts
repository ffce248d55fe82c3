import { type Action, action } from "../actions/action";
import { mirvela } from "../mirvela";
import { html } from "../templates/markup";
import type { PageIndex } from "../types";

/**
 * Gives a page whose first answer has failed a way on in the place of its spinner: the first one, or the one `within` a part
 * of the page, which `reload` may ask for alone.
 */
export function offerReload(index: PageIndex, within = "", reload: Action = action("mirvela.haveNetworkConnection")): void {
  const spinner = document.querySelector(`${mirvela.pageSelect(index)} ${within} .loadingContent`);
  if (spinner)
    spinner.innerHTML = html`<button type="button" class="button outlined touchEffect" data-onclick="${reload}">Recargar</button>`;
}
