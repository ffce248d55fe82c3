import { action } from "../actions/action";
import { mirvela } from "../mirvela";
import { html } from "../templates/markup";
import type { PageIndex } from "../types";

/** Gives a page whose first answer has failed a way on in the place of its spinner. */
export function offerReload(index: PageIndex): void {
  const spinner = document.querySelector(`${mirvela.pageSelect(index)} .loadingContent`);
  const reload = action("mirvela.haveNetworkConnection");
  if (spinner)
    spinner.innerHTML = html`<button type="button" class="button outlined touchEffect" data-onclick="${reload}">Recargar</button>`;
}
