/*
 * Draws the frame of the activity page on a first load and then fills its list through the shared
 * list loader. `load` and the operation added to the scope both end in `activityApi`, which
 * differs only in whether it asks for a further page.
 */
import { addToScope } from "../../app/actions/scope";
import { loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import type { PageScript } from "../../app/types";
import { notePageUse } from "../../shell/entry/pageUse";
import { cardsShown } from "../comments/cards";
import template from "./activity.page.hbs";
import { activityForm, showActivity } from "./activityCards";

/** What the user and his friends did, under the box for his own wall. A reload leaves that box as it is. */
export default {
  template,

  load(_parameters, reload = false) {
    if (!reload) {
      notePageUse("activity", "Actividad", "view_agenda");
      mirvela.content("activity", mirvela.template("activity", { form: activityForm(mirvela.user!) }, false));
      cardsShown();
    }
    activityApi();
  },
} satisfies PageScript<"activity">;

function activityApi(more = false): void {
  loadList(
    {
      name: "activity",
      version: "v1.2",
      vars: { brings: ["activity", "comment"] },
      show({ result }, place) {
        // The holder is looked up by the index that comes with the answer's place, not by the
        // current page; an answer whose holder isn't found draws nothing.
        const holder = onPage(place.index, ".activityItems");
        if (holder) showActivity(holder, result, place.more);
      },
    },
    more,
  );
}

const operations = { activityApiMore: (): void => activityApi(true) };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
