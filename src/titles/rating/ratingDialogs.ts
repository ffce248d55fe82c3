/*
 * Opens the dialogs in which a title, a season or an episode is rated. Each method reads the
 * cached record, and opens nothing without one, then builds a bar from its scores and two actions.
 * `openDialog` renders that bar and binds its events; using the bar later runs one of the actions.
 */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, type Markup, raw } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { closeButton } from "../../ui/overlays/dialog";
import { fichasJs } from "../fichasJs";
import type { RatingBar } from "./ratingRules";

const members = {
  ratingFichaPopup(titleId: number): void {
    const title = fichasJs.fichasData[titleId];
    if (!title) return;
    // The action carries only the id. The score is left out, so `ratingFicha` takes the one last
    // picked on the bar.
    const rate = action("fichasJs.ratingFicha", titleId);
    const remove = action("fichasJs.deleteRatingFicha", titleId);
    // The two `true` turn on `halves` and `valueText`, which seasons and episodes leave off.
    const bar = fichasJs.generateBigRatingValues(title.rating, title.user.rating, rate, remove, true, true);
    openDialog(html`Valorar ficha`, 200, bar);
  },

  ratingSeasonPopup(seasonId: number): void {
    const season = fichasJs.seasonData[seasonId];
    if (!season) return;
    const rate = action("fichasJs.ratingSeason", seasonId);
    const remove = action("fichasJs.deleteRatingSeason", seasonId);
    openDialog(html`Valorar temporada`, 220, fichasJs.generateBigRatingValues(season.rating, season.user?.rating, rate, remove));
  },

  ratingEpisodePopup(episodeId: number): void {
    const episode = fichasJs.episodeData[episodeId];
    if (!episode) return;
    const rate = action("fichasJs.ratingEpisode", episodeId);
    const remove = action("fichasJs.deleteRatingEpisode", episodeId);
    openDialog(html`Valorar capítulo`, 200, fichasJs.generateBigRatingValues(episode.rating, episode.user?.rating, rate, remove));
  },
};

export type RatingDialogs = typeof members;
Object.assign(fichasJs, members);

function openDialog(header: Markup, width: number, rating: RatingBar): void {
  actions.dialog({
    header,
    text: html`<div class="dialogRating">${raw(mirvela.component("rating", { rating }))}</div>`,
    buttons: [closeButton],
    width,
    height: 136,
  });
  // Has to follow the dialog, since `ratingEvents` searches the document for bars, and this one is
  // not there before.
  fichasJs.ratingEvents();
}
