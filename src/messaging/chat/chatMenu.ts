/*
 * Builds the dropdown menu of the open chat and carries out what its rows ask for. Rows refer to
 * their handlers by name through `action`, and the same functions are put into the shared scope at
 * the end. Handlers take the chat from the current copy when they run, so rows pass flags at most.
 * Leaving and renaming take two passes: the first opens a dialog whose button calls the same
 * function with true, the second sends the request.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import type { UserRef } from "../../community/records";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { keptForm } from "../../ui/overlays/keptForms";
import { chatJs } from "../chatJs";
import { askGroupName, takeGroupName } from "../chats/groupName";
import { sendChat } from "../live/channel";
import { chatKey, chatTypes, isPublic } from "../records";
import { currentCopy } from "./copies";
import { addToGroup, editNameChatGroup, exitFromTheChat, groupNameForm } from "./requests";

/**
 * Needs a chat page to be the current one; elsewhere there is no copy and this throws.
 */
const stateOnScreen = () => currentCopy()!.state;

function chatMenu(): void {
  const { chat, admin, notifications } = stateOnScreen();
  const isGroup = chat.type === chatTypes.group;
  // A row whose condition fails stands here as false and is filtered out before the menu opens. A
  // new copy has `admin` false and `notifications` absent, so until they are set the admin rows
  // are missing and the notification row offers to activate.
  const rows = [
    isGroup && admin && { text: html`Editar nombre`, function: action("chatEditName") },
    isGroup && admin && { text: html`Añadir usuario al grupo`, function: action("addUserToGroup") },
    isGroup && admin && { text: html`Expulsar usuario del grupo`, function: action("chatRemoveUser") },
    isGroup && { text: html`Usuarios en el grupo`, function: action("chatUsers") },
    isPublic(chat) && { text: html`Usuarios en el chat`, function: action("chatUsers", true) },
    {
      text: notifications ? html`Desactivar notificaciones` : html`Activar notificaciones`,
      function: action("chatNotifications", !notifications),
    },
    { text: isGroup ? html`Salir del grupo` : html`Salir del chat`, function: action("chatExit") },
  ];
  actions.dropdownMenu(
    ".mainPage .headerButtonMore",
    rows.filter((row) => row !== false),
    false,
    true,
  );
}

function chatNotifications(on = true): void {
  const state = stateOnScreen();
  // Set without waiting for an answer, so the menu offers the opposite the next time it opens.
  state.notifications = on;
  sendChat({ type: on ? "activate_notifications" : "disable_notifications", chat: state.chat });
}

function chatExit(confirmed = false): void {
  const { chat } = stateOnScreen();
  if (confirmed) {
    exitFromTheChat(chat);
    return;
  }
  const what = chat.type === chatTypes.group ? "grupo" : "chat";
  // Only a one-to-one chat gets the extra warning, and with it the taller dialog.
  const comesBack = chat.type === chatTypes.oneToOne;
  const warning = comesBack
    ? " Tenga en cuenta que si el usuario le vuelve ha enviar un mensaje, el chat volverá a aparecer."
    : "";
  askToConfirm({
    header: `Salir del ${what}`,
    text: `¿Seguro que quiere salir del  ${what}?${warning}`,
    verb: "Salir",
    confirmed: action("chatExit", true),
    height: comesBack ? 252 : 180,
  });
}

function chatEditName(confirmed = false): void {
  const { chat } = stateOnScreen();
  if (!confirmed) {
    // The field starts with a name that failed to get through earlier, if one was kept, and
    // otherwise with the chat's stored name.
    const button = { text: "Renombrar", function: action("chatEditName", true) };
    askGroupName(html`Renombrar grupo`, button, keptForm(groupNameForm(chat.id)) ?? chatJs.chatsData.get(chatKey(chat))?.name);
    return;
  }
  const name = takeGroupName(html`No puede dejar el campo vacío.`);
  // Without a name nothing is sent.
  if (name) editNameChatGroup(chat.id, name);
}

function chatUsers(onlyConnected = false): void {
  const { chat } = stateOnScreen();
  mirvela.loadPage("chat_users", `chat_users--${chatKey(chat)}`, { ...chat, onlyConnected });
}

function chatRemoveUser(): void {
  const { chat } = stateOnScreen();
  mirvela.loadPage("remove_chat_user", `remove_chat_user--${chatKey(chat)}`, chat);
}

/** Without a user it lets one be picked, and is called again with him. */
function addUserToGroup(user?: UserRef): void {
  if (user) addToGroup(stateOnScreen().chat.id, user.id);
  else actions.loadSearchUser({ userFriends: true, onclick: "addUserToGroup" });
}

const operations = { chatMenu, chatNotifications, chatExit, chatEditName, chatUsers, chatRemoveUser, addUserToGroup };
addToScope(operations);
/**
 * A function added to `operations` is registered and also typed in `Scope`, through the merged
 * interface below.
 */
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
