/*
 * Shows the user's private and public chats under two tabs, and offers a menu to start a chat or a
 * group. Loading draws the tabs first and asks for the rows afterwards; the answer goes into the
 * chat cache and then into the lists. What the socket tells in between is collected and applied
 * again once the rows are there. The menu's functions are put in the scope so that actions can
 * call them by name, and two of them run twice: first to ask, then with the answer.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf, required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { fetchAhead } from "../../app/pages/laterPage";
import { offerReload } from "../../app/pages/offerReload";
import { currentPageElement } from "../../app/pages/onPage";
import { html } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import type { UserRef } from "../../community/records";
import { notePageUse } from "../../shell/entry/pageUse";
import { actions } from "../../ui/actions";
import { keptForm } from "../../ui/overlays/keptForms";
import { newChatGroup, newChatUser, newGroupForm } from "../chat/requests";
import "../messagingTabs.css";
import type { ListedChat } from "../records";
import { setChatsData, toListedChat } from "./chatCache";
import "./chats.css";
import template from "./chats.page.hbs";
import { askGroupName, takeGroupName } from "./groupName";
import { awaitRows, freshenDates, processChats } from "./rows";

const tabs = [
  { tab: "private", name: "Chats privados", empty: "No tienes ningún chat." },
  { tab: "public", name: "Chats públicos", empty: "No participas en ningún chat público." },
] as const;

/** The user's chats. They are asked for once; then the socket keeps the rows up to date. */
export default {
  template,

  load() {
    // "Recargar" stays on its tab.
    const current = currentPageElement()?.querySelector(".chatsPage .tab--public.active") ? "public" : "private";
    // `current` has been read before the new content is made. Where no chats page was in front,
    // nothing matches the selector and the private tab is the active one.
    const shownTabs = tabs.map((it) => ({ ...it, active: it.tab === current }));
    const content = mirvela.content("chats", mirvela.template("chats", { tabs: shownTabs }, false))!;
    notePageUse("chats", "Chats", "chat");
    loadChats(content.querySelector(".chatsPage")!);
    actions.tabEvents();
    actions.tabPosition();
    void fetchAhead(["chat"]);
  },

  // The rows have followed the socket meanwhile, so coming back asks for nothing; it is only the
  // passing of time that makes their dates stale.
  goBack({ windowSizeChanged }) {
    freshenDates();
    if (windowSizeChanged) actions.tabPosition();
  },
} satisfies PageScript<"chats">;

function loadChats(page: Element): void {
  // Taken now, because the user may be on another page by the time the request fails.
  const { index } = mirvela.currentPageData;
  // This has to come before the request. A chat renamed while the answer is on its way may arrive
  // with its old name, and `catchUp` then puts the new one back.
  const catchUp = awaitRows(page);
  ask({
    name: "chats",
    version: "v1.1",
    fillsPage: true,
    done({ result }) {
      // A page that has left the document gets no rows, but `catchUp` still runs, or its list of
      // changes would go on growing with each frame.
      if (page.isConnected) show(page, required(result));
      catchUp();
    },
    failed() {
      // Ends the collecting after a failure too.
      catchUp();
      offerReload(index, ".tab--public");
    },
  });
}

function show(page: Element, lists: Record<"private" | "public", ListedChat[]>): void {
  for (const { tab } of tabs) {
    const chats = listOf(toListedChat)(lists[tab]);
    // The cache takes these names even if they are older than a rename just heard; the changes
    // that `catchUp` repeats set them right again.
    setChatsData(chats);
    page.querySelector(`.tab--${tab} .loadingContent`)?.remove();
    // Replaces whatever the list holds, including a row that a new chat has put there during the
    // wait; `catchUp` adds that one again if the answer lacks it.
    page.querySelector(`.chatsContent--${tab}`)!.innerHTML = processChats(chats);
  }
}

function chatsMenu(): void {
  const rows = [
    { text: html`Nuevo chat`, function: action("chatsNewUser") },
    { text: html`Nuevo grupo`, function: action("chatsNewGroup") },
  ];
  actions.dropdownMenu(".mainPage .headerButtonMore", rows, false, true);
}

/** Without a user it lets one be picked, and is called again with him. */
function chatsNewUser(user?: UserRef): void {
  if (user) newChatUser(user.id);
  else actions.loadSearchUser({ userFriends: true, onclick: "chatsNewUser" });
}

/**
 * The menu calls this without an argument, which opens the dialog; the dialog's button calls it
 * with true, which reads the name and sends it.
 */
function chatsNewGroup(confirmed = false): void {
  if (!confirmed) {
    askGroupName(html`Crear grupo`, { text: "Crear", function: action("chatsNewGroup", true) }, keptForm(newGroupForm));
    return;
  }
  const name = takeGroupName(html`No puede crear un grupo sin nombre.`);
  // Without a usable name nothing is sent, and the complaint has been made by `takeGroupName`.
  if (name) newChatGroup(name);
}

const operations = { chatsMenu, chatsNewUser, chatsNewGroup };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
