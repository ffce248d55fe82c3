import { dropList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { html } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { withdraw } from "../overlays/snackbar";
import { tell } from "../overlays/tell";
import { readTyped, type Typed } from "./fieldRules";

/** How long the keys rest before the service is asked. */
const PAUSE = 300;

interface Search {
  /** A question is about to be asked. */
  wait(): void;
  /** Asks with `loadList`. */
  ask(): void;
  /** The field holds no question. */
  idle(why: Typed): void;
}

export const searchField = (index: PageIndex): HTMLInputElement | undefined => onPage(index, ".headerTitle input");

/**
 * Gives the field in the current page's header the focus, and searches while the user types into it. Answers whether it holds a
 * question already, which is asked again: the page loads anew, such as after a lost connection.
 */
export function followSearchField(search: Search): boolean {
  const { index } = mirvela.currentPageData;
  const field = searchField(index)!;
  let pause: ReturnType<typeof setTimeout> | undefined;
  const typed = (isSent: boolean) => {
    clearTimeout(pause);
    dropList(index);
    const next = readTyped(field.value, isSent);
    if (next !== "tooShort") withdraw("characters2");
    if (next === "search") {
      search.wait();
      pause = setTimeout(search.ask, isSent ? 0 : PAUSE);
      return;
    }
    search.idle(next);
    if (next === "tooShort")
      tell("characters2", html`Tiene que haber como mínimo una palabra de 2 caracteres.`, 6, { bottom: true });
  };
  // Phone keyboards send no key codes for letters.
  field.oninput = () => typed(false);
  field.onkeydown = ({ key }) => void (key === "Enter" && typed(true));
  field.enterKeyHint = "search";
  field.focus({ preventScroll: true });
  mirvela.cleanUpWithPage(index, () => clearTimeout(pause));
  const isAsking = readTyped(field.value, true) === "search";
  if (isAsking) typed(true);
  return isAsking;
}

export function cleanSearchField(): void {
  const field = searchField(mirvela.currentPageData.index);
  if (!field) return;
  field.value = "";
  field.focus();
  field.dispatchEvent(new Event("input"));
}
