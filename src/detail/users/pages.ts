import { mirvela } from "../../app/mirvela";
import { innerListFrame } from "../../app/pages/frames";

type Opening = {
  fichaId: number;
  onlyFriends?: boolean;
  /** The tab that is chosen at first. */
  section?: string | false;
};

declare module "../../app/pages/screens" {
  interface Screens {
    ficha_users: Screen<Opening>;
    ficha_lists: Screen<Opening>;
  }
}

mirvela.pages("ficha_users", { config: () => innerListFrame, script: () => import("../../plainPage") });
mirvela.pages("ficha_lists", { config: () => innerListFrame, script: () => import("../../plainPage") });
