/*
 * Asks for all trailers of one title and fills the page with them, without the one whose id came
 * along as `trailerId`. The answer is looked up against the page index taken at the start, and is
 * dropped if that page has no content any more.
 */
import { ask } from "../../../app/api/ask";
import { mirvela } from "../../../app/mirvela";
import { pageContent } from "../../../app/pages/onPage";
import { html, raw } from "../../../app/templates/markup";
import type { PageScript } from "../../../app/types";
import { rightTrailers } from "./trailerCards";

/** The trailers of a title, but for the one that the user has come from. */
export default {
  load({ id, trailerId }) {
    const { index } = mirvela.currentPageData;
    ask({
      name: "ficha_trailers",
      version: "v1.1",
      params: { fichaId: id, sites: ["all"] },
      vars: { allowAnonymous: true, subject: `trailers ${index}` },
      fillsPage: true,
      done({ result }) {
        // Ids are numbers after `rightTrailers`, so `trailerId` is made one too. Without a
        // `trailerId` it becomes NaN, which equals nothing, and every trailer stays.
        const trailers = rightTrailers(result).filter((trailer) => trailer.id !== Number(trailerId));
        const content = pageContent(index);
        if (!content) return;
        content.innerHTML = trailers.length
          ? html`<div class="moreTrailers">${raw(mirvela.component("trailers", { trailers }, false))}</div>`
          : mirvela.component("empty_content", { message: "No se han encontrado más trailers." }, false);
      },
    });
  },
} satisfies PageScript<"more_trailers">;
