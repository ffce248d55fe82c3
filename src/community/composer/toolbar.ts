/** The one toolbar above the keyboard, for whichever composer has the focus. */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { isIos, platform } from "../../platform";
import { settings } from "../../settings";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import "./toolbar.css";
import { insertion, type Split, transforms } from "./transforms";
import { uploadGif, uploadPhoto } from "./uploads";
import { rewrite } from "./write";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** The field that had the toolbar last; it stays the target while a menu or the GIF picker is open. */
let target: HTMLTextAreaElement | undefined;
let toolbar: HTMLElement | undefined;

function editButtons(field: HTMLElement | string): void {
  const element = typeof field === "string" ? document.querySelector(field) : field;
  // The focus may have moved on while this script was on its way.
  if (!(element instanceof HTMLTextAreaElement) || element !== document.activeElement) return;
  clearTimeout(actions.hideEditButtonsST);
  target = element;
  toolbar ??= drawToolbar();
  toolbar.classList.remove("hidden");
  // Without a phone's keyboard nobody else makes room at the page's end. It stays, so that nothing moves under a finger.
  const { currentScroll } = mirvela.currentPageData;
  if (!platform.keyboard && currentScroll && currentScroll.contains(element)) currentScroll.classList.add("keyboardRoom");
}

/** Fields also report as left when their last letter goes. */
function hideEditButtons(): void {
  if (target !== document.activeElement) toolbar?.classList.add("hidden");
}

function drawToolbar(): HTMLElement {
  const host = document.querySelector<HTMLElement>(".id--editButtons")!;
  host.innerHTML = mirvela.component("edit_buttons", { help: settings.markdownHelp }, false);
  const bar = host.firstElementChild as HTMLElement;
  // A button that took the focus would send the keyboard away.
  document.addEventListener("mousedown", (event) => {
    const keepsKeyboard = ".id--editButtons, .editButtonsMenu, .uploadImage";
    if (target === document.activeElement && (event.target as Element).closest(keepsKeyboard)) event.preventDefault();
  });
  if (!platform.keyboard) followBrowserKeyboard(bar);
  return bar;
}

/** A phone's browser tells of its keyboard only by what it leaves visible. */
function followBrowserKeyboard(bar: HTMLElement): void {
  const view = window.visualViewport;
  if (!view) return;
  const follow = () => bar.style.setProperty("--covered", `${innerHeight - view.height - view.offsetTop}px`);
  mirvela.event(view, "resize scroll", follow);
  follow();
}

/** A page that goes out of sight keeps the focus in its field, and with it the keyboard. */
function leaveField(): void {
  if (!target?.closest(".mainPage, .dialog:not(.hide)")) target?.blur();
  hideEditButtons();
}

mirvela.onLoadPage.editButtons = leaveField;
mirvela.onGoBack.editButtons = leaveField;
mirvela.onLogout.editButtons = () => {
  target = undefined;
};

function change(how: (text: Split) => Split): void {
  if (target?.closest(".mainPage, .dialog")) rewrite(target, how);
}

const markdownAdd = (kind: keyof typeof transforms): void => change(transforms[kind]);
export const markdownAddText = (text: string): void => change(insertion(text));
const markdownFocus = (): void => target?.focus({ preventScroll: true });

/** Only the forms of comments have a strip for uploads; notes and private messages don't. */
const takesUploads = (): boolean => Boolean(platform.photos && target?.closest(".composer"));

const getPhoto = (): void => void (target && uploadPhoto(target));
const getGif = (): void => void (target && uploadGif(target));

function openMenu(button: string, rows: (MenuItem | false)[]): void {
  const shown = rows.filter((row) => row !== false);
  const options = { outside: true, width: Math.min(320, innerWidth - 32), zIndex: 121, class: "editButtonsMenu" };
  actions.dropdownMenu(`.id--editButtons ${button}`, shown, false, true, action("actions.markdownFocus"), options);
  markdownFocus();
}

const fromLink = { materialIcon: "insert_link", function: action("actions.markdownAdd", "image") } as const;

function markdownImageDropdown(): void {
  openMenu(".imageButton", [
    takesUploads() && {
      text: html`Subir imagen desde la galeria`,
      materialIcon: "photo_library",
      function: action("actions.getPhoto"),
    },
    { ...fromLink, text: html`Insertar imagen desde un enlace` },
  ]);
}

function markdownGifDropdown(): void {
  const search = action("mirvela.loadPage", "giphy", "giphy", { defaultText: shownTitle() });
  openMenu(".gifButton", [
    { text: html`Buscar GIF en GIPHY`, icon: "giphy-6.svg", function: search },
    takesUploads() &&
      !isIos && { text: html`Subir GIF desde la galeria`, materialIcon: "video_library", function: action("actions.getGif") },
    { ...fromLink, text: html`Insertar GIF desde un enlace` },
  ]);
}

/** The name of the title that the current page is about, if it is a title's or an episode's. */
function shownTitle(): string {
  const { page, parameters } = mirvela.currentPageData;
  const id = Number(parameters && parameters.id);
  const titleId = page === "ficha" ? id : page === "episode" && fichasJs.episodeData[id]?.fichaId;
  const title = titleId ? fichasJs.fichasData[titleId] : undefined;
  return title?.originalTitle || title?.title || "";
}

const members = {
  editButtons,
  hideEditButtons,
  markdownAdd,
  markdownAddText,
  markdownFocus,
  markdownImageDropdown,
  markdownGifDropdown,
  getPhoto,
  getGif,
};
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
