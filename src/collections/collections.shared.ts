import { addToScope } from "../app/actions/scope";
import { mirvela } from "../app/mirvela";
import type { UserRef } from "../community/records";
import { myFichasCurrent } from "../titles/marks/ownTitles";
import type { Mark } from "../titles/records";
import { actions } from "../ui/actions";
import type { CollectionTab } from "./records";

/** Opens a section of the current page in full, once it has come. Each `source` has its own choice of rows or cards. */
export function myFichasExpand(section: CollectionTab, mark: Mark, source: "myFichas" | "home" = "myFichas"): void {
  const { index } = mirvela.currentPageData;
  if (!myFichasCurrent[index]?.[section]?.[mark]) return;
  mirvela.loadPage("my_fichas_expand", `my_fichas_expand--${section}--${mark}`, { section, mark, source, index });
}

/** Opens the titles of a member in the cache of users; without an id, of the one whose profile is in front. */
function userMyFichas(userId?: number | string): void {
  const id = Number(userId ?? (mirvela.currentPageData.parameters || {}).id);
  const { name = "", avatar = "" } = actions.usersData[id] ?? {};
  const user: UserRef = { id, name, avatar };
  mirvela.loadPage("user_my_fichas", `user_my_fichas--${id}`, { user });
}

const operations = { myFichasExpand, userMyFichas };
addToScope(operations);
type Own = typeof operations;
declare module "../app/actions/scope" {
  interface Scope extends Own {}
}
