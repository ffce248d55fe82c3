/*
 * Lets the user choose the kind of ads. Loading the page marks the stored kind in the list;
 * `setAdType` stores a new one and updates the subtitles that name it.
 */
import { escape } from "../app/markup";
import { mirvela } from "../app/mirvela";
import { actions } from "../ui/actions";
import { type AdKind, adKinds } from "./adRules";

const members = {
  /** The user's choice of ads, which holds from the next start on. */
  setAdType(kind: AdKind = 0): void {
    actions.radioClick(document.querySelector<HTMLElement>(`.mainPage .setAdType--${kind} .radio`), false);
    mirvela.setData("adTypeNew", kind);
    for (const subtitle of document.querySelectorAll(".settingsSubtitle--adType")) subtitle.textContent = adKinds[kind];
  },
};

mirvela.pages("settings_ads", {
  config: () => ({
    title: escape("Configurar tipo de anuncios"),
    header: "goBack",
    reloadable: false,
    bottomNavigation: false,
  }),
  load() {
    // The comparison below is strict, so the value must be a number. A stored 2 marks
    // "Intersticiales", the third kind.
    const chosen = Number(mirvela.getData("adTypeNew", 0));
    const kinds = adKinds.map((name, value) => ({ name, value, active: value === chosen }));
    mirvela.content("settings_ads", mirvela.template("settings_ads", { kinds }));
    // Comes after the content, so that the new radio buttons are already handed over.
    actions.radioEvents();
  },
});

export type AdSettings = typeof members;
Object.assign(mirvela, members);
