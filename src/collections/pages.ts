/*
 * Registers the screens of marked titles, folders and lists, and declares what each is opened with
 * and keeps. A page's `config` gives its header from the parameters alone, while its `script` is
 * imported on demand, so the code that fills the page isn't part of this module. Pages for the
 * user and for another member share a script, which tells them apart by the `user` parameter. The
 * header buttons name their functions by string, and those exist once the script has added them to
 * the scope.
 */
import { action } from "../app/actions/action";
import { mirvela } from "../app/mirvela";
import { innerListFrame, listFrame, searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { HeaderButtons, PageConfig, PageIndex } from "../app/types";
import type { UserRef } from "../community/records";
import type { FilterChanges } from "../filters/engine/filterRecord";
import { applyWith } from "../filters/lists/applyWith";
import type { ServerOrder } from "../filters/lists/orderSheet";
import { picturedTitle } from "../shell/scrolling/pinnedTabs";
import { fichasJs } from "../titles/fichasJs";
import type { Folder, Mark } from "../titles/records";
import { actions } from "../ui/actions";
import { viewButton, viewOfExpanded, viewOfMyTitles } from "./myTitles/episodeView";
import { defaultMyFichasOrder, defaultUserMyFichasOrder, sectionName } from "./myTitles/sectionOrder";
import type { CollectionTab, ListDetail, Permissions } from "./records";

/** One section of the page with that index. */
export type Expansion = { section: CollectionTab; mark: Mark; index: PageIndex };

/**
 * Says where the folder is kept: `false` means among the user's folders in general, an index means
 * among those that came with that page's titles.
 */
type FolderPlace = { id: number; filtered: PageIndex | false };

interface SectionsData {
  /** Pending episodes are shown as big rows. */
  rows: boolean;
  /** Absent until an answer has named them. */
  orders: ServerOrder[];
}

interface MyTitlesData extends SectionsData {
  tab: CollectionTab;
  /** The filters of each tab's last request, unless that has failed. */
  asked: Partial<Record<CollectionTab, FilterChanges>>;
  /** The order in which the sections are drawn. */
  sectionOrder: string;
}

interface ExpandedData extends SectionsData {
  /** The page that has asked for the titles. */
  source: PageIndex;
  /** The first title that isn't drawn yet. */
  next: number;
}

interface ListData {
  /** Absent until the first answer, like the titles. */
  list: Pick<ListDetail, "id" | "name" | "by" | "description" | "collaborators" | "config" | "orders">;
  titles: ListDetail["fichas"];
  isUnfolded: boolean;
  /** It has changed since its last answer. */
  isStale: boolean;
  /** What the dialog that adds collaborators holds; it outlasts the way through the member picker. */
  invitation: { users: UserRef[]; permissions: Permissions; isPicking: boolean };
}

/**
 * Ties each page's name to its parameters and data for the type checker. The names are those
 * passed to `mirvela.pages` below, so a new page wants an entry in both places.
 */
declare module "../app/pages/screens" {
  interface Screens {
    my_fichas: Screen<false, MyTitlesData>;
    user_my_fichas: Screen<{ user: UserRef }, MyTitlesData>;
    /**
     * `source` also selects the stored view: opened from "home", pending episodes start as rows,
     * and from "myFichas" as cards, until the user chooses otherwise.
     */
    my_fichas_expand: Screen<Expansion & { source: "myFichas" | "home" }, ExpandedData>;
    user_my_fichas_expand: Screen<Expansion & { user: UserRef }, ExpandedData>;
    folder: Screen<FolderPlace>;
    settings_my_fichas_order: Screen;
    /** The panel's groups are kept as the ids of their lists. Of a stale page, the shown section has changed elsewhere. */
    lists: Screen<false, { myLists: number[][]; myListsFailed: boolean; isStale: boolean }>;
    list: Screen<{ id: number | string; created?: boolean }, ListData>;
    add_to_lists: Screen<{ id: number } | { fichasId: number[] }>;
  }
}

/**
 * Spread after the common frame, so that these values win over the frame's.
 */
const sections: PageConfig = { contentSafeArea: false, rightMenuOnclick: applyWith("myFichasApiCurrentSection") };

mirvela.pages("my_fichas", {
  config: () => ({
    ...listFrame,
    ...sections,
    title: html`Tus fichas`,
    headerButtons: { ...searchAndBell, view: viewButton(viewOfMyTitles, action("setMyFichasListEpisodes")) },
  }),
  script: () => import("./myTitles/myTitles"),
});

// There is no view button here, as another member's page has no pending episodes to switch between
// rows and cards.
mirvela.pages("user_my_fichas", {
  config: ({ user }) => ({
    ...innerListFrame,
    ...sections,
    title: picturedTitle(`${user.name} - Sus fichas`, user.avatar, "avatar"),
  }),
  script: () => import("./myTitles/myTitles"),
});

/**
 * `more` may be `false`, which spreads to nothing. That lets a caller write a condition with `&&`
 * in its place and get just the filter and order buttons when it doesn't hold.
 */
const expanded = (more?: HeaderButtons | false): PageConfig => ({
  header: "goBack",
  reloadable: true,
  reloadablePosition: "top",
  rightMenu: true,
  rightMenuOnclick: applyWith("myFichasExpandApi"),
  headerButtons: {
    filter: {
      html: html`filter_alt<span class="filtersBadge"></span>`,
      label: "Filtrar",
      function: action("myFichasExpandFilter"),
    },
    order: { html: html`sort<span class="orderBadge"></span>`, label: "Ordenar", function: action("myFichasExpandOrder") },
    ...more,
  },
});

// The view button appears for episodes only. Its icon comes from the choice stored for this
// `source`, the same one that the script reads for its first drawing.
mirvela.pages("my_fichas_expand", {
  config: ({ section, mark, source }) => ({
    ...expanded(section === "episode" && { view: viewButton(viewOfExpanded(source), action("setMyFichasExpandListEpisodes")) }),
    title: html`${sectionName(defaultMyFichasOrder, section, mark)}`,
  }),
  script: () => import("./myTitles/expanded"),
});

// The section's name comes from the order worded for another member, so the title reads "Series
// que sigue" after his name and not "Series que sigues".
mirvela.pages("user_my_fichas_expand", {
  config: ({ section, mark, user }) => ({
    ...expanded(),
    title: picturedTitle(`${user.name} - ${sectionName(defaultUserMyFichasOrder, section, mark)}`, user.avatar, "avatar"),
  }),
  script: () => import("./myTitles/expanded"),
});

/**
 * Compared with `false` itself, because an index of 0 would be falsy too and must still lead to
 * that page's folders. If the page has none, or the folder isn't among them, the result is
 * undefined, and both callers cope with that: the title is empty and so is the list.
 */
export const cachedFolder = ({ id, filtered }: FolderPlace): Folder | undefined =>
  (filtered === false ? fichasJs.foldersData : fichasJs.foldersDataFiltered[filtered])?.[id];

mirvela.pages("folder", {
  config: (place) => ({ title: html`${cachedFolder(place)?.title ?? ""}`, header: "goBack", reloadable: false }),
  script: () => import("./myTitles/folder"),
});

// Not reloadable: its script draws the stored order and asks for nothing.
mirvela.pages("settings_my_fichas_order", {
  config: () => ({ title: html`Orden de las secciones en Tus fichas`, header: "goBack", reloadable: false }),
  script: () => import("./myTitles/sectionOrderSettings"),
});

mirvela.pages("lists", {
  config: () => ({
    ...listFrame,
    title: html`Listas`,
    allowAnonymous: true,
    headerButtons: { more: action("listsMenu"), ...searchAndBell },
  }),
  script: () => import("./lists/lists"),
});

// The id may come as a string, hence the conversion before the lookup. A list that isn't in
// `listsData` yet leaves the title empty.
mirvela.pages("list", {
  config: ({ id }) => ({
    ...innerListFrame,
    title: html`${actions.listsData[Number(id)]?.name ?? ""}`,
    allowAnonymous: true,
    rightMenuOnclick: applyWith("getApiList"),
    headerButtons: { more: action("listMenu"), ...searchAndBell },
  }),
  script: () => import("./list/list"),
});

mirvela.pages("add_to_lists", {
  config: () => ({
    title: html`Filtrar listas`,
    header: "close",
    headerInput: true,
    actionSheetStandar: true,
    reloadable: false,
  }),
  script: () => import("./addToLists/addToLists"),
});
