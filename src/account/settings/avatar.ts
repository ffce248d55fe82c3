/*
 * Shows the user's avatar and lets him replace or delete it. Both operations end in `applyAvatar`,
 * which takes the address the service answers with, stores it in the user's data and repaints the
 * places where the avatar is shown. They are put into the action scope, so that markup and the
 * confirmation dialog can call them by name.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import type { ApiAnswer, PageScript } from "../../app/types";
import { base64ToBlob } from "../../app/values/bytes";
import { platform } from "../../platform";
import { background } from "../../ui/content/picture";
import { askToConfirm } from "../../ui/overlays/confirm";
import { tell } from "../../ui/overlays/tell";
import "./settings.css";
import template from "./settings_avatar.page.hbs";

export default {
  template,
  load() {
    const settingsAvatar = background(mirvela.user?.avatar ?? "");
    mirvela.content("settings_avatar", mirvela.template("settings_avatar", { settingsAvatar }, false));
  },
} satisfies PageScript<"settings_avatar">;

/**
 * Returns a function, so the message appears when the service answers with that error and not
 * while the table of errors is being built.
 */
const refusal = (text: string) => () => tell("uploadAvatarError", escape(text), 8, { bottom: true });

async function uploadAvatar(): Promise<void> {
  const { user, currentPageData } = mirvela;
  // Where the platform has no `photos`, the optional chain yields undefined. A picker that fails
  // is logged, and `console.log` returns undefined as well, so both cases end quietly at the check
  // below.
  const picture = await platform.photos?.pickPicture({ quality: 80, width: 1200, height: 700, edit: true }).catch(console.log);
  // The session may have ended while the picker was open.
  if (!picture || mirvela.user !== user) return;
  ask({
    name: "avatar",
    version: "v1",
    params: { uploadImage: base64ToBlob(picture, "image/jpeg") },
    vars: { type: "set", index: currentPageData.index, subject: "avatar" },
    bar: true,
    done: applyAvatar,
    errors: {
      15: refusal("no se ha subido ninguna imagen. "),
      16: refusal("La imagen ha superado el tamaño máximo permitido de 1 MB."),
      17: refusal("La imagen no es de un formato compatible, los formatos compatibles son JPG y PNG."),
    },
  });
}

/**
 * Runs twice for one deletion. The first call only opens the dialog, whose button calls this again
 * by name with `true`, and that second call sends the request.
 */
function deleteAvatar(confirmed = false): void {
  if (confirmed) {
    const vars = { type: "set", method: "POST", subject: "avatar" } as const;
    ask({ name: "delete_avatar", version: "v1", vars, bar: true, done: applyAvatar });
    return;
  }
  askToConfirm({
    header: "Eliminar avatar",
    text: "¿Seguro que quiere eliminar su avatar?",
    verb: "Eliminar",
    confirmed: action("deleteAvatar", true),
  });
}

/** The client drops the answers to another session, so this one is for the user who is signed in. */
function applyAvatar({ result }: ApiAnswer<{ avatar: string }>): void {
  // The user is read again when the answer comes, since he may have signed out since the request.
  const { user } = mirvela;
  if (!user) return;
  // `required` stands before the first change, so an answer without an avatar leaves the stored
  // user and the screen as they were.
  user.avatar = required(result?.avatar);
  mirvela.setData("user", user);
  mirvela.showUserData();
  for (const shown of document.querySelectorAll(".settingsCurrentAvatar")) shown.setAttribute("style", background(user.avatar));
}

/**
 * "deleteAvatar" must stay among these names, because the dialog's action finds the function by
 * that string.
 */
const operations = { uploadAvatar, deleteAvatar };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
