/*
 * Has the service refresh a title or look for its new episodes. Each operation runs twice: the
 * first call explains the update in a dialog, whose button calls it again with `confirmed`, and
 * only then is a request sent. The page's index is taken before the request, so that a late answer
 * reloads that page only if it is still in front.
 */
import { type Action, action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { toNumber } from "../../app/api/door";
import { dialogSize } from "../../app/frame/dialogSize";
import { mirvela } from "../../app/mirvela";
import { html, type Markup, raw } from "../../app/templates/markup";
import { askToConfirm } from "../../ui/overlays/confirm";
import { discard, tell } from "../../ui/overlays/tell";
import { reloadIfShown, shownTitle } from "./shownTitle";
import { findEpisodesText, foundEpisodesText, refusalText, type Source, sourceNamed, updateDataText } from "./updateTexts";

const noSource = html`No se han podido buscar capitulos, ya que todavía no hay una fuente de información en la ficha`;

/**
 * The text is already markup, hence `raw`. The heights go to `dialogSize` with the window's width
 * at the time of opening, and the size is spread last.
 */
function explain(header: string, text: Markup, heights: [number, number, number], update: Action): void {
  const size = { ...dialogSize(innerWidth, heights), newHeight: true };
  askToConfirm({ header, text: raw(text), verb: "Actualizar", confirmed: update, ...size });
}

/** Has the service look for new episodes in the database that the series takes them from. */
function fichaFindEpisodes(fichaId: number, confirmed = false): void {
  // Checked on both calls, as the second one comes later from a button.
  if (mirvela.requiresAccount(true)) return;
  const { episodesSource, externalLinks } = shownTitle();
  const source = sourceNamed(episodesSource, externalLinks);
  // The source is looked up again on the confirmed call, so this message can end either step.
  if (!source) tell("findEpisodes", noSource, 8, { bottom: true });
  else if (confirmed) findEpisodes(fichaId, source);
  else {
    const find = action("fichaFindEpisodes", fichaId, true);
    explain(`Actualizar capítulos desde ${source.name}`, findEpisodesText(source), [224, 252, 276], find);
  }
}

function findEpisodes(fichaId: number, { name, link }: Source): void {
  const { index } = mirvela.currentPageData;
  // Two actions for one button: it opens the source and then closes the message that holds it.
  const goThere = steps(action("mirvela.openUrl", link), action("actions.closeSnackbar"));
  const toSource = { text: html`Ir a ${name}`, function: goThere, bottom: true, right: 100 };
  ask({
    name: "find_episodes",
    version: "v1",
    vars: { type: "set" },
    params: { fichaId },
    bar: true,
    done({ result }) {
      const count = toNumber(result?.newEpisodes);
      reloadIfShown(index);
      // With nothing found, the user gets a way to the source, where the missing episode can be
      // added. With a count such as 3, the message can only be dismissed.
      const buttons = count ? [discard(true)] : [toSource, discard(true)];
      tell("reportFicha", foundEpisodesText(count, name), 16, { buttons });
    },
  });
}

/** Has the service read the title anew from the databases that it is linked to. */
function fichaUpdateData(fichaId: number, confirmed = false): void {
  if (mirvela.requiresAccount(true)) return;
  // The dialog names just those sources that the title on screen has links to.
  if (!confirmed) {
    const update = action("fichaUpdateData", fichaId, true);
    explain("Actualizar datos de la ficha", updateDataText(shownTitle().externalLinks), [296, 320, 372], update);
    return;
  }
  const { index } = mirvela.currentPageData;
  ask({
    name: "ficha_update_data",
    version: "v1",
    vars: { type: "set" },
    params: { fichaId },
    bar: true,
    done({ result }) {
      // Less than a second ago is 0, and a refusal too.
      if (result?.ago || result?.ago === 0) tell("updateData", refusalText(result), 16, { bottom: true });
      else reloadIfShown(index);
    },
  });
}

const operations = { fichaFindEpisodes, fichaUpdateData };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
