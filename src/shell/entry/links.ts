import { mirvela } from "../../app/mirvela";
import { platform } from "../../platform";
import { settings } from "../../settings";
import { linkAction, linkRoutes } from "./linkTargets";

const members = {
  /** Opens addresses of the service's web site, which the phone hands to the app, on their screens. */
  universalLinks(): void {
    for (const route of linkRoutes) {
      platform.links?.on(route, (address) => {
        const target = linkAction(route, address, settings.webAddress);
        if (target) mirvela.startPage(target);
      });
    }
  },
};

export type Links = typeof members;
Object.assign(mirvela, members);
