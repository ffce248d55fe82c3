import { mirvela } from "../mirvela";
import { html, type Markup, raw } from "../templates/markup";

/** Stands in the place of what is on its way; `offerReload` turns it into a button. */
export const spinner = (): Markup =>
  html`<div class="loadingContent">${raw(mirvela.component("loader", { large: true }, false))}</div>`;
