import type { UserRef } from "../community/records";
import type { FilteredTitles } from "../filters/endpoints";
import type { ServerOrder } from "../filters/lists/orderSheet";
import type { ShortcutChip } from "../filters/records";
import type { AddedFicha, Ficha, Folder, Mark } from "../titles/records";

/** A named collection of titles that a user has made. */
export interface List {
  id: number;
  name: string;
  /** 0 when nobody has rated it. */
  rating: number;
  votes: number;
  fichasInList: number;
  followers: number;
  /** Up to four posters. */
  images: string[];
  /** `permissionToAdd` comes only with the lists that titles are to be added to. */
  user: { following: boolean; rating?: number; permissionToAdd?: boolean };
  /** The owner. */
  by: UserRef;
  /** Whether it holds the title that was asked about. */
  fichaInList?: boolean;
}

/** 1 or 0 each. */
export type Permissions = [add: number, removeOwn: number, removeAll: number];

export interface ListCollaborator extends UserRef {
  permissions: Permissions;
}

export interface ListDetail extends List, FilteredTitles {
  description: string;
  collaborators: ListCollaborator[];
  /** 1 or 0 each; `notifications` tell the owner of comments. */
  config?: { private: number; notifications: number };
  fichas: AddedFicha[];
  orders: ServerOrder[];
  defaultOrder: string | number;
}

/** The lists that a member has made, collaborates on and follows. */
export type ListGroups = Record<"userLists" | "userCollaborateLists" | "userFollowsLists", List[]>;

export type TitleKind = "series" | "movie" | "documentary";
export type CollectionTab = "episode" | TitleKind;
export type Entry = Ficha | Folder;

/** A member's section as others get it. */
export interface VisitedSection {
  fichas: Entry[];
  isPrivate: boolean;
}

export interface UserSettings {
  /** What the service orders by when a request names no order. */
  defaultOrder: string | number;
  orders: ServerOrder[];
}

/** A member's marked titles; only the sections that were asked for are filled. */
export interface CollectionAnswer<Section = Entry[]> {
  sections: Partial<Record<CollectionTab, Partial<Record<Mark, Section>>>>;
  shortcutsFilters: ShortcutChip[];
  userSettings: UserSettings;
}
