/** The third step: which series the user has seen. */

import { action } from "../../app/actions/action";
import { required } from "../../app/api/door";
import { loadList } from "../../app/api/pagedList";
import { offerReload } from "../../app/pages/offerReload";
import { appendTitles, showTitles } from "../../filters/lists/titleList";
import { fichasJs } from "../../titles/fichasJs";
import { layOutTitles } from "../../titles/grid/layOut";
import type { Ficha } from "../../titles/records";
import type { Onboarding } from "./data";
import { showStep } from "./pager";
import { keepToPick, toPick } from "./pickedCards";

const POPULAR_NOW = 9;

/**
 * Asks for the list through `loadList` and gives it both endings: cards on success, the offer to
 * reload on failure. `more` is handed on unchanged and comes back as `place.more`, which decides
 * between adding to the grid and drawing it anew.
 */
export function loadPopular(page: Onboarding, more = false): void {
  loadList(
    {
      name: "explore",
      version: "v1.1",
      params: { order: POPULAR_NOW, fichaType: [1] },
      show({ result }, place) {
        const titles = keepToPick(required(result).fichas, "onboardingSelectFicha");
        (place.more ? appendTitles : showTitles)(page.index, titles, { more: action("onboardingFichas") });
        // Has to follow the drawing, because `markCards` finds the cards by class in the document.
        // Without it, titles already chosen would lose their mark whenever the list is drawn
        // again.
        markSelected(page);
      },
      failed: ({ index }) => offerReload(index, ".onboarding--fichas"),
    },
    more,
  );
}

/** Selects a title or takes it back; with `force` it ends selected either way. */
export function selectFicha(page: Onboarding, id: number, force = false): void {
  const { data } = page;
  const others = data.selectFichas.filter((other) => other !== id);
  // With [4, 7] chosen, id 7 leaves `others` as [4], which is shorter, so 7 is taken out; id 9
  // leaves both, so the result is [4, 7, 9]. With `force`, 7 is put back at the end and never
  // doubled.
  data.selectFichas = force || others.length === data.selectFichas.length ? [...others, id] : others;
  data.episodes = undefined;
  markCards(page, id);
  showStep(page);
}

export function addSearched(page: Onboarding, id: number): void {
  const title = fichasJs.fichasData[id] as Ficha | undefined;
  // A title goes into `searchFichas` and gets its card once; choosing it again only selects it. An
  // id missing from `fichasData` gets no card here, yet is still selected below.
  if (title && !page.data.searchFichas.includes(id)) {
    page.data.searchFichas.push(id);
    page.part(".onboardingSearchFichas").hidden = false;
    const card = fichasJs.fichasToHtml([toPick(title, "onboardingSelectFicha")]);
    page.part(".onboardingFichas--search .cb").insertAdjacentHTML("beforebegin", card);
    layOutTitles(page.index);
  }
  selectFicha(page, id, true);
}

function markSelected(page: Onboarding): void {
  for (const id of page.data.selectFichas) markCards(page, id);
}

/**
 * One title can have a card among the popular ones and another among the searched ones, so every
 * match under the page's root is brought into line with `selectFichas`.
 */
function markCards({ root, data }: Onboarding, id: number): void {
  const isSelected = data.selectFichas.includes(id);
  for (const card of root.querySelectorAll(`.ficha--${id}`)) {
    card.classList.toggle("active", isSelected);
    card.querySelector(".img")?.setAttribute("aria-checked", String(isSelected));
  }
}
