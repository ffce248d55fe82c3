/*
 * Registers the screen `ficha_crew`, opened with a group's id and name plus either a title's id or
 * the persons themselves; its script is imported when `script` is called.
 */
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import type { CrewPerson } from "./records";

declare module "../../app/pages/screens" {
  interface Screens {
    /** Seasons and episodes bring the persons along. */
    ficha_crew: Screen<{ groupId: number; groupName: string } & ({ fichaId: number } | { crew: CrewPerson[] })>;
  }
}

mirvela.pages("ficha_crew", {
  config: ({ groupName }) => ({ title: escape(groupName), header: "goBack", reloadable: true, allowAnonymous: true }),
  script: () => import("./fichaCrew"),
});
