/*
 * Runs the action text held by trigger elements once they come near the screen. A scroll of a row,
 * or a check of all rows on the main page, collects the due triggers, which are then removed and
 * evaluated.
 */
import { mirvela } from "../../app/mirvela";

const members = {
  /** Binds the current page's rows whose triggers run once, when they come into view. */
  beingOnScreen(): void {
    mirvela.event(rows, "scroll", rowScrolled, { passive: true });
  },

  beingOnScreenCheck(): void {
    mirvela.beingOnScreen();
    // A row that is never scrolled sends no event, so those already in view are checked at once.
    runTriggers([...document.querySelectorAll(rows)].flatMap(dueTriggers));
  },

  beingOnScreenScroll(container: Element): void {
    runTriggers(dueTriggers(container));
  },
};

const rows = ".mainPage .beingOnScreenScroll";
const rowScrolled = ({ currentTarget }: Event) => mirvela.beingOnScreenScroll(currentTarget as Element);

/** A container may name the part of it whose triggers count. */
function dueTriggers(container: Element): Element[] {
  const part = container.getAttribute("beingOnScreenQuery") ?? "";
  return [...container.querySelectorAll(`${part} .beingOnScreen`)].filter((trigger) => {
    if (trigger.closest(".removing")) return false;
    const { left, top, width, height } = trigger.getBoundingClientRect();
    // Both sizes zero means not laid out. With a 400 px wide window a left edge of 449 is due and
    // 450 is not; triggers already scrolled past count too.
    return (width > 0 || height > 0) && left - innerWidth < 50 && top - innerHeight < 50;
  });
}

function runTriggers(triggers: Element[]): void {
  for (const trigger of triggers) {
    // Removed before its action runs, so a check started by that action can't find it again.
    trigger.remove();
    const action = trigger.getAttribute("function");
    if (action) mirvela.globalEval(action);
  }
}

export type BeingOnScreen = typeof members;
Object.assign(mirvela, members);
