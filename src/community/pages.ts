/*
 * Registers the community's pages by name, each with a function for its configuration and one that
 * imports its script. The import runs only when that function is called, so registering a page
 * doesn't load its code. The merged interface gives the same names their parameter types.
 */
import type { OperationName } from "../app/actions/operations";
import { mirvela } from "../app/mirvela";
import { searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { PageConfig } from "../app/types";
import type { GifPicker } from "./gifs/gifRules";
import type { UserRef } from "./records";

/**
 * A name here must match the one given to `mirvela.pages`; the first type argument holds the
 * parameters, as `search_user` shows by reading `userFriends` from them.
 */
declare module "../app/pages/screens" {
  interface Screens {
    activity: Screen;
    comment: Screen<{ id: number | string; focusForm?: boolean }>;
    giphy: Screen<{ defaultText: string }, GifPicker>;
    only_activity: Screen<{ id: number; commentId?: number }>;
    preview_markdown: Screen<{ text: string }>;
    search_user: Screen<{ userFriends?: boolean; onclick: OperationName }, { onclick: OperationName; friends: UserRef[] }>;
  }
}

/** A step aside from another page, to which its close button leads back. */
const aside: PageConfig = { header: "close", reloadable: false, allowAnonymous: true };

mirvela.pages("activity", {
  config: () => ({
    title: html`Actividad`,
    header: "normal",
    reloadable: true,
    reloadablePosition: "top",
    bottomNavigation: true,
    headerButtons: searchAndBell,
  }),
  script: () => import("./activity/activity"),
});

mirvela.pages("only_activity", {
  // Doesn't build on `aside`, so `allowAnonymous` isn't set here.
  config: () => ({ title: html`Actividad`, header: "close", reloadable: true }),
  script: () => import("./activity/onlyActivity"),
});

mirvela.pages("comment", {
  // `reloadable` stands after the spread and so overrides the false in `aside`; placed before it,
  // the page would lose its reload.
  config: () => ({ ...aside, title: html`Comentario`, reloadable: true }),
  script: () => import("./threads/comment"),
});

mirvela.pages("preview_markdown", {
  config: () => ({ ...aside, title: html`Vista previa` }),
  script: () => import("./text/previewMarkdown"),
});

mirvela.pages("search_user", {
  // The title depends on the parameters, which is why the configuration is a function of them.
  config: ({ userFriends }) => ({
    ...aside,
    title: userFriends ? html`Buscar usuarios y filtrar amigos` : html`Buscar usuarios`,
    headerInput: true,
  }),
  script: () => import("./picker/searchUser"),
});

mirvela.pages("giphy", {
  config: () => ({
    ...aside,
    title: html`Buscar GIF en GIPHY`,
    headerInput: true,
    headerNotShadow: true,
    reloadablePosition: "top",
  }),
  script: () => import("./gifs/giphy"),
});
