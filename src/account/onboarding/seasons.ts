/** The last step: how far the user has seen each series. */

import { ask } from "../../app/api/ask";
import { listOf, required } from "../../app/api/door";
import { spinner } from "../../app/frame/spinner";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { html, type Markup } from "../../app/templates/markup";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { hexColor } from "../../ui/content/picture";
import type { Onboarding } from "./data";
import type { SeriesEpisodes } from "./endpoints";
import { showStep } from "./pager";
import { afterTap, availableSeasons, rightSeries, seenEpisodes } from "./seasonRules";

/**
 * Asks for the seasons of the selected series and draws a row for each. The step can be ended only
 * after data.episodes is set, which happens once the answer has been read and drawn; a failure
 * leaves it absent, so a later load asks again.
 */
export function onboardingGetEpisodes(page: Onboarding): void {
  const { data, index } = page;
  // Compared by identity when the answer comes, so a change of selection has to put a new array in
  // the data; altering this one in place would go unnoticed.
  const fichas = data.selectFichas;
  const pane = page.part(".onboarding--episodes");
  pane.innerHTML = spinner();
  ask({
    name: "fichas_episodes",
    version: "v1",
    params: { fichas },
    vars: { index, method: "POST", subject: "onboarding seasons" },
    done({ result }) {
      // The user has gone back and changed his selection.
      if (data.selectFichas !== fichas) return;
      const episodes = listOf(rightSeries)(required(result));
      // Seasons chosen earlier are still in selectSeasons, so a row drawn again shows them as
      // seen.
      const onboardingEpisodes = episodes.map((series) => rowOf(series, data.selectSeasons[series.id]));
      pane.innerHTML = mirvela.component("onboarding_episodes", { onboardingEpisodes }, false);
      data.episodes = episodes;
      showStep(page);
    },
    // An aborted request offers no reload; a failure without details does.
    failed: (failure) => failure?.statusText !== "abort" && offerReload(index, ".onboarding--episodes"),
  });
}

/**
 * Every season up to the last seen one is active: with 2, the chips of seasons 1 and 2.
 */
const rowOf = (series: SeriesEpisodes, lastSeen = 0) => ({
  ...series,
  posterColor: hexColor(series.posterColor),
  seen: seenLine(series, lastSeen),
  seasons: availableSeasons(series).map((each) => ({ ...each, active: each.season <= lastSeen })),
});

function seenLine(series: SeriesEpisodes, lastSeen: number): Markup {
  // Nothing seen gives an empty list, whose last item is undefined, and so the second text.
  const last = seenEpisodes(series, lastSeen).at(-1);
  return last ? html`Visto hasta el capítulo <b>${episodeLabel(last)}</b>` : html`Ningún capítulo visto`;
}

/**
 * With season 2 as the last seen, a tap on 3 makes it 3, a tap on 1 makes it 1, and a tap on 2
 * makes it 0. The choice is stored, and then only this series' row is changed.
 */
export function chooseSeason({ data, part }: Onboarding, id: number, season: number): void {
  const series = data.episodes?.find((each) => each.id === id);
  if (!series) return;
  const lastSeen = afterTap(season, data.selectSeasons[id]);
  data.selectSeasons[id] = lastSeen;
  const row = part(`.onboardingFicha--${id}`);
  row.querySelector(".listSubtitle")!.innerHTML = seenLine(series, lastSeen);
  // Toggle answers the state it has set, so the class and the pressed state can't disagree.
  for (const chip of row.querySelectorAll(".chip")) {
    chip.ariaPressed = String(chip.classList.toggle("active", Number(chip.getAttribute("season")) <= lastSeen));
  }
}
