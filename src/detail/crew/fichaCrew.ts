/*
 * Fills the ficha_crew page with the photos of one group. The persons come with the parameters or
 * from a request, and both ways end in showCrew.
 */
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import type { PageIndex, PageScript } from "../../app/types";
import { fitToWidth } from "../info/fitToWidth";
import { columnsFor } from "../info/infoRules";
import { keepPersons, photoCards } from "./crewPersons";
import template from "./ficha_crew.page.hbs";
import type { CrewPerson } from "./records";

/** One group of a crew, as a grid of photos. */
export default {
  template,

  load(parameters, reload = false) {
    const { index } = mirvela.currentPageData;
    // A reload keeps the frame and its columns; only the grid is filled again.
    if (!reload) {
      mirvela.content("ficha_crew", mirvela.template("ficha_crew", { columns: columnsFor(innerWidth - 20, 140) }, false));
      fitToWidth(index);
    }
    // Whoever opens the page with the persons at hand saves the request, so the loading line is
    // turned off here.
    if ("crew" in parameters) {
      mirvela.linearLoading(false, index);
      showCrew(parameters.crew, index);
      return;
    }
    // Error 6 is treated as an empty group and shows the message for no results.
    ask({
      name: "ficha_crew",
      version: "v1",
      params: { fichaId: parameters.fichaId, groupId: parameters.groupId },
      vars: { allowAnonymous: true, subject: `crew ${index}` },
      fillsPage: true,
      done: ({ result }) => showCrew(result, index),
      errors: { 6: () => showCrew([], index) },
    });
  },
} satisfies PageScript<"ficha_crew">;

/**
 * The persons are kept even if the page has no grid by the time the answer arrives; only the
 * drawing is skipped.
 */
function showCrew(given: CrewPerson[], index: PageIndex): void {
  const persons = keepPersons(given);
  const grid = onPage(index, ".fichaCrewBigVertical");
  if (!grid) return;
  grid.innerHTML = persons.length
    ? photoCards(persons)
    : mirvela.component("empty_content", { message: "No hay ningún resultado." }, false);
}
