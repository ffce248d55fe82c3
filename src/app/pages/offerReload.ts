import { type Action, action } from "../actions/action";
import { mirvela } from "../mirvela";
import { html } from "../templates/markup";
import type { PageIndex } from "../types";
import { onPage } from "./onPage";

const reloadPage = action("mirvela.haveNetworkConnection");

/**
 * Gives a page whose first answer has failed a way on in the place of its spinner: the first one, or the one `within` a part
 * of the page, which `reload` may ask for alone. Answers whether there was a spinner.
 */
export function offerReload(index: PageIndex, within = "", reload: Action = reloadPage): boolean {
  const spinner = onPage(index, `${within} .loadingContent`);
  if (spinner)
    spinner.innerHTML = html`<button type="button" class="button outlined touchEffect" data-onclick="${reload}">Recargar</button>`;
  return Boolean(spinner);
}

/** Lets the spinners turn again in whose place that has been offered. */
export function spinAgain(within: Element | null | undefined, offered: Action = reloadPage): void {
  for (const button of within?.querySelectorAll<HTMLElement>(".loadingContent > .button") ?? []) {
    if (button.dataset.onclick === offered) button.parentElement!.innerHTML = mirvela.component("loader", { large: true }, false);
  }
}
