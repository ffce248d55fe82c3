/*
 * Registers the screens for a profile, the badges and the latest reviews, and declares what each
 * is opened with and keeps as data. The registrations run when the module is imported, but each
 * page's script comes through a dynamic import once `script` is called.
 */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { listFrame, searchAndBell } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";
import { applyWith } from "../../filters/lists/applyWith";
import { actions } from "../../ui/actions";
import type { UserRef } from "../records";
import type { Badge, BadgeKey, Relation } from "./records";

export interface ProfileData {
  user: UserRef;
  /** Known once the profile has come. */
  relation: Relation;
  /**
   * Has the same name as the list of the `badges` screen, because `showBadgeDetails` reads either
   * one.
   */
  badges: Badge[];
}

interface ReviewsData {
  hasAskedForMore: boolean;
}

declare module "../../app/pages/screens" {
  interface Screens {
    user: Screen<{ id: number | string }, ProfileData>;
    /** Opened with a badge, it shows that one first. */
    badges: Screen<Partial<BadgeKey> | false, { badges: Badge[] }>;
    latest_reviews: Screen<false, ReviewsData>;
  }
}

mirvela.pages("user", {
  // The id may be a text, hence `Number`; for a member missing from `usersData` the title is
  // undefined.
  config: ({ id }) => ({
    titleFB: actions.usersData[Number(id)]?.name,
    header: "goBack",
    reloadable: false,
    allowAnonymous: true,
    headerImmersive: true,
    hideHeaderScroll: true,
    startHideHeaderIn: 123,
    reloadablePosition: "top",
    headerButtons: { more: action("userMenu"), ...searchAndBell },
  }),
  script: () => import("./profile/user"),
});

mirvela.pages("badges", {
  config: () => ({ title: html`Insignias`, header: "goBack", reloadable: true }),
  script: () => import("./badges/badges"),
});

mirvela.pages("latest_reviews", {
  // What follows the spread wins over the same keys in `listFrame`.
  config: () => ({
    ...listFrame,
    title: html`Últimas críticas`,
    allowAnonymous: true,
    rightMenuOnclick: applyWith("getApiLatestReviews"),
  }),
  script: () => import("./reviews/latestReviews"),
});
