/** The tabs of a profile that are fetched when they are first chosen. */
import { ask } from "../../../app/api/ask";
import { required } from "../../../app/api/door";
import { loadList } from "../../../app/api/pagedList";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { userListsHtml } from "../../../collections/lists/listCards";
import { type LazyTab, loadLazyTab } from "../../../ui/tabs/lazyTabs";
import { activityForm, showActivity } from "../../activity/activityCards";
import { commentSections, type UserRef } from "../../records";
import { commentBody, loadUserComments } from "../../threads/thread";
import { PRIVATE, privateText, shownMember } from "./member";

/**
 * The keys are the names that the tab list in user.ts passes to `userTab`; a new fetched tab needs
 * an entry in both places.
 */
const loaders = { activity: userActivityApi, comments: userLoadComments, lists: userLoadLists };

/**
 * Does nothing while no member is shown. The loader gets the tab to report to, through `show` or
 * `failed`.
 */
export function userTab(name: keyof typeof loaders): void {
  const user = shownMember();
  if (user) loadLazyTab(name, (tab) => loaders[name](user, tab));
}

function userLoadLists({ id }: UserRef, tab: LazyTab): void {
  ask({
    name: "user_lists",
    version: "v1",
    params: { userId: id },
    vars: { allowAnonymous: true, brings: ["list"] },
    // Private lists use the same view, with false in place of the lists.
    done: ({ result }) => tab.show(userListsHtml(required(result))),
    errors: { [PRIVATE]: () => tab.show(userListsHtml(false)) },
    // A private refusal has its own handler above and must not be marked as a failure as well. A
    // failure without a code still is.
    failed: (failure) => failure?.responseJSON?.error?.code !== PRIVATE && tab.failed(),
  });
}

function userLoadComments({ id }: UserRef, tab: LazyTab): void {
  // A refusal, if one is given, means that the comments are private; without one the loading
  // itself has failed.
  loadUserComments(
    { section: commentSections.member, pageId: id, form: true, notTextarea: true, notAffinity: true, more: true },
    (config) => tab.show(commentBody(config)),
    (refusal) => (refusal ? tab.show(privateText("los comentarios")) : tab.failed()),
  );
}

/** Without a tab to fill it asks for what follows the shown items. */
function userActivityApi(user: UserRef, tab?: LazyTab): void {
  // The refusal's handler only sets this flag, and `failed` then picks the text, so it counts on
  // the handler having run before it.
  let isPrivate = false;
  loadList(
    {
      name: "user_activity",
      version: "v1.2",
      key: "activity",
      trigger: ".infiniteScroll--activity",
      params: { userId: user.id },
      vars: { allowAnonymous: true, brings: ["activity", "comment"] },
      show({ result }, { index, more }) {
        // On the first load this draws the frame that holds `.userActivityContent`, so it must
        // precede the lookup. When more is loaded there is no tab, and the items go into the
        // holder already there.
        tab?.show(mirvela.component("user_activity", { form: activityForm(user) }, false));
        const holder = onPage(index, ".userActivityContent");
        if (holder) showActivity(holder, result, more);
      },
      errors: {
        [PRIVATE]() {
          isPrivate = true;
        },
      },
      failed: () => (isPrivate ? tab?.show(privateText("la actividad")) : tab?.failed()),
    },
    !tab,
  );
}

/**
 * Leaves out the tab, which makes `userActivityApi` pass true as the last argument of `loadList`.
 */
export function userActivityApiMore(): void {
  const user = shownMember();
  if (user) userActivityApi(user);
}
