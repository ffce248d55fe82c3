/*
 * Registers the two pages that open from a title's counters: its users and the lists that hold it.
 * Each page's frame is built from the cached title, while the code that fills it is imported
 * separately when `script` is called.
 */
import { type Action, action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { innerListFrame } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";
import type { HeaderButton, HeaderButtons, PageConfig } from "../../app/types";
import { applyWith } from "../../filters/lists/applyWith";
import "../../filters/lists/typeTabs.css";
import { picturedTitle } from "../../shell/scrolling/pinnedTabs";
import { fichasJs } from "../../titles/fichasJs";

/**
 * What the caller of `mirvela.loadPage` passes along. The information tab gives `section` for a
 * mark, the ratings or the reviews, and leaves it out for friends and lists.
 */
interface Opening {
  fichaId: number;
  onlyFriends?: boolean;
  /** The tab that is chosen at first. */
  section?: string | false;
}

/**
 * Ties each page's name to its parameters, so that `config` below knows the type of `fichaId`.
 */
declare module "../../app/pages/screens" {
  interface Screens {
    ficha_users: Screen<Opening>;
    ficha_lists: Screen<Opening>;
  }
}

/**
 * What both pages have in common; the action that applies the choices and the header's buttons are
 * what differs.
 */
function frame(titleId: number, apply: Action, headerButtons: HeaderButtons): PageConfig {
  // The title may not be in the cache, for example when the page is opened directly. Name and
  // poster are then empty strings, and the frame can still be built.
  const { title = "", poster = "" } = fichasJs.fichasData[titleId] ?? {};
  return {
    ...innerListFrame,
    title: picturedTitle(title, poster),
    titleFB: title,
    allowAnonymous: true,
    rightMenuOnclick: apply,
    headerButtons,
  };
}

/**
 * The badge starts out empty; `open` is the one thing that differs between the two pages.
 */
const sort = (open: Action): HeaderButton => ({
  materialIcon: "sort",
  html: html`<span class="orderBadge"></span>`,
  label: "Ordenar",
  function: open,
});

mirvela.pages("ficha_users", {
  config: ({ fichaId }) =>
    frame(fichaId, applyWith("fichaUsersApi"), {
      filter: {
        materialIcon: "filter_alt",
        html: html`<span class="filtersBadge"></span>`,
        label: "Filtrar",
        function: action("fichaUsersFilter"),
      },
      sort: sort(action("fichaUsersOrder")),
    }),
  // The dynamic import keeps the module from being loaded together with this registration.
  script: () => import("./titleUsers"),
});

mirvela.pages("ficha_lists", {
  // The lists can be sorted but have no filter button.
  config: ({ fichaId }) => frame(fichaId, applyWith("fichaListsApi"), { sort: sort(action("fichaListsOrder")) }),
  script: () => import("./titleLists"),
});
