import type { HeaderButtons, PageConfig } from "../types";

export const searchAndBell: HeaderButtons = { search: true, not: true };

/** A main screen whose own bar stands under a header that hides on scroll. */
export const listFrame: PageConfig = {
  header: "immersive",
  headerNotShadow: true,
  hideHeaderScroll: true,
  reloadable: true,
  reloadablePosition: "top",
  rightMenu: true,
  bottomNavigation: true,
  headerButtons: searchAndBell,
};

/** The same for a list that is opened from another page, and leads back to it. */
export const innerListFrame: PageConfig = { ...listFrame, header: "goBack", headerImmersive: true, bottomNavigation: false };
