import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { actions } from "../../ui/actions";
import { writeSubtitle } from "../settingsSubtitle";
import { type AdKind, adKinds } from "./adRules";
import template from "./settings_ads.page.hbs";

const members = {
  /** The user's choice of ads, which holds from the next start on. */
  setAdType(kind: AdKind = 0): void {
    actions.radioClick(document.querySelector<HTMLElement>(`.mainPage .setAdType--${kind} .radio`), false);
    mirvela.setData("adTypeNew", kind);
    writeSubtitle("adType", adKinds[kind]);
  },
};

export default {
  template,
  load() {
    const chosen = Number(mirvela.getData("adTypeNew", 0));
    const kinds = adKinds.map((name, value) => ({ name, value, active: value === chosen }));
    mirvela.content("settings_ads", mirvela.template("settings_ads", { kinds }));
    actions.radioEvents();
  },
} satisfies PageScript;

export type AdSettings = typeof members;
Object.assign(mirvela, members);
