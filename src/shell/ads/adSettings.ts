/*
 * Supplies the ad settings page as a template and a `load` step that fills it from the stored
 * choice.
 */
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { actions } from "../../ui/actions";
import { adKinds } from "./adRules";
import template from "./settings_ads.page.hbs";

export default {
  template,
  load() {
    // Kinds are stored by their position in `adKinds`, so reordering that list changes what a
    // stored choice means.
    const chosen = Number(mirvela.getData("adTypeNew", 0));
    const kinds = adKinds.map((name, value) => ({ name, value, active: value === chosen }));
    mirvela.content("settings_ads", mirvela.template("settings_ads", { kinds }));
    actions.radioEvents();
  },
} satisfies PageScript<"settings_ads">;
