import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { writeSubtitle } from "../settingsSubtitle";
import { type AdKind, adKinds } from "./adRules";

const members = {
  /** The user's choice of ads, which holds from the next start on. */
  setAdType(kind: AdKind = 0): void {
    actions.radioClick(document.querySelector<HTMLElement>(`.mainPage .setAdType--${kind} .radio`), false);
    mirvela.setData("adTypeNew", kind);
    writeSubtitle("adType", adKinds[kind]);
  },
};

export type AdType = typeof members;
Object.assign(mirvela, members);
