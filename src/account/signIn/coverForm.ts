/** What the login and the registration share: a form over a picture, which moves itself out of the keyboard's way. */
import { mirvela } from "../../app/mirvela";
import { isIos } from "../../platform";
import { followKeyboard } from "../../shell/device/keyboard";
import { actions } from "../../ui/actions";
import "./coverForm.css";
import { centreField } from "./formPlace";

export const randomCover = (): string => `./img/login/cover${mirvela.rand(1, 21)}.jpg`;

/** The current page's form; "Recargar" must not take away what has been typed into it. */
export const currentForm = () => document.querySelector<HTMLFormElement>(".mainPage .coverForm form");
const headerOver = (form: Element) => form.closest(".page")!.querySelector<HTMLElement>(".header");

let backToRest: ReturnType<typeof setTimeout> | undefined;

/** Takes the focused field to the middle of the free space. */
function alignField(): void {
  const form = currentForm();
  const field = form?.querySelector("input:focus");
  if (!form || !field || !mirvela.keyboardHeight) {
    letGo();
    return;
  }
  clearTimeout(backToRest);
  const distance = centreField({
    windowHeight: innerHeight,
    statusBar: mirvela.statusBarHeight || 0,
    keyboard: mirvela.keyboardHeight,
    top: field.getBoundingClientRect().top,
    // The form may still be on its way to another field.
    moved: new DOMMatrix(getComputedStyle(form).transform).m42,
  });
  moveForm(form, distance);
}

/** The back arrow has no ground that would hide the fields under it, so it goes up with them. */
function moveForm(form: HTMLElement, distance: number): void {
  form.style.transform = `translateY(${distance}px)`;
  const header = headerOver(form);
  if (header) header.style.transform = `translateY(${Math.min(distance, 0)}px)`;
}

/** Not at once: the focus may only be passing on to the next field. */
function letGo(): void {
  clearTimeout(backToRest);
  backToRest = setTimeout(
    () => {
      for (const form of document.querySelectorAll<HTMLElement>(".coverForm form")) moveForm(form, 0);
    },
    isIos ? 500 : 200,
  );
}

/** Enter does what the phone's key says: it goes on to the next field, and sends the form from the last one. */
function goOn(event: KeyboardEvent): void {
  const field = event.currentTarget as HTMLInputElement;
  if (event.key !== "Enter" || event.isComposing || field.enterKeyHint !== "next") return;
  event.preventDefault();
  const fields = [...field.form!.querySelectorAll<HTMLElement>(".input input")];
  fields[fields.indexOf(field) + 1]?.focus();
}

export function bindCoverForm(submit: (event: SubmitEvent) => void): void {
  actions.formEvents();
  const form = currentForm();
  mirvela.event(form, "submit", submit);
  followKeyboard(alignField, letGo);
  mirvela.event(form?.querySelectorAll("input"), "focus", alignField);
  mirvela.event(form?.querySelectorAll("input"), "blur", letGo);
  mirvela.event(form?.querySelectorAll("input"), "keydown", goOn);
  const header = form && headerOver(form);
  if (!header) return;
  const scroller = form.closest(".content")!;
  scroller.addEventListener("scroll", () => {
    header.style.translate = `0 ${-scroller.scrollTop}px`;
  });
}
