import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { degIs, returnDeg } from "../touch/angles";
import { followTouch, SpeedSamples } from "../touch/gesture";
import { between, swipedTab, type TabPlace } from "./tabRules";
import { moveUnderline, placeOf, positionOf, slidePages, underlineFor } from "./tabs";

interface Neighbour {
  button: HTMLElement;
  place: TabPlace;
  page: HTMLElement | null;
}

/** A swipe that the tab pages follow, from the moment when the finger has clearly moved sideways. */
interface Swipe {
  startX: number;
  strip: HTMLElement;
  underline: HTMLElement | null;
  current: Neighbour;
  previous?: Neighbour;
  next?: Neighbour;
  samples: SpeedSamples;
}

function startSwipe(tabContent: HTMLElement, startX: number): Swipe | undefined {
  const parent = tabContent.parentElement!;
  const buttons = [...parent.querySelectorAll<HTMLElement>(".tabButtons [tab]")];
  const position = buttons.findIndex((button) => button.classList.contains("active"));
  const strip = tabContent.firstElementChild as HTMLElement | null;
  if (position < 0 || !strip) return undefined;
  // The end of a slide before this swipe would hide the page that comes in.
  clearTimeout(actions.goTabST);
  const shown = (button: HTMLElement) => button.style.display !== "none";
  const neighbour = (button: HTMLElement | undefined) =>
    button && {
      button,
      place: placeOf(button),
      page: parent.querySelector<HTMLElement>(`.tabItem.tab--${button.getAttribute("tab")}`),
    };
  return {
    startX,
    strip,
    underline: underlineFor(buttons[position]!),
    current: neighbour(buttons[position])!,
    previous: neighbour(buttons.slice(0, position).findLast(shown)),
    next: neighbour(buttons.slice(position + 1).find(shown)),
    samples: new SpeedSamples(),
  };
}

/** Asked for anew each time: a tab may come in meanwhile. */
const placeInStrip = ({ page }: Neighbour): number => (page ? positionOf(page) : 0);

function follow(swipe: Swipe, x: number, event: TouchEvent): void {
  const { current, previous, next, strip } = swipe;
  const finger = x - swipe.startX;
  const target = finger > 0 ? previous : next;
  const moved = target ? finger : 0;
  previous?.page?.classList.toggle("visible", moved > 0);
  next?.page?.classList.toggle("visible", moved < 0);
  moveUnderline(
    swipe.underline,
    target ? between(current.place, target.place, Math.abs(moved) / innerWidth) : current.place,
    false,
  );
  strip.style.willChange = "transform";
  strip.style.transition = "0s";
  strip.style.transform = `translateX(${mirvela.roundDPR(moved - placeInStrip(current) * innerWidth)}px)`;
  swipe.samples.add(x, event);
}

function goBack({ underline, current }: Swipe): void {
  moveUnderline(underline, current.place, true);
  slidePages(placeInStrip(current), true);
}

const members = {
  /**
   * Lets a horizontal touch on the tab pages move them; a vertical one, or one on something that scrolls sideways, is left
   * alone.
   */
  tabEventsTouchStart(tabContent: HTMLElement, start: TouchEvent): void {
    if ((start.target as Element).closest(".scrollX, .scrollAnotherX")) return;
    const startX = mirvela.pageX(start);
    const startY = mirvela.pageY(start);
    let swipe: Swipe | undefined;
    let leftAlone = false;
    let x = startX;

    followTouch(start, {
      move(event) {
        if (leftAlone || mirvela.leftRightMenuPrioritized()) return;
        x = mirvela.pageX(event);
        if (!swipe) {
          leftAlone = !event.cancelable || !degIs("middleHorizontal", returnDeg(startY, startX, mirvela.pageY(event), x));
          if (leftAlone) return;
          const selecting = String(getSelection()) !== "";
          if (!selecting && Math.abs(x - startX) > 28) {
            swipe = startSwipe(tabContent, x);
            // What the finger had pressed is let go, as when it scrolls.
            actions.touchEffectEnd();
          }
        }
        event.preventDefault();
        event.stopPropagation();
        if (swipe) follow(swipe, x, event);
      },
      end(event) {
        if (!swipe) return;
        const target = swipedTab(x - swipe.startX, swipe.samples.speed(event), innerWidth);
        // A tab that asks for an account may not open.
        goBack(swipe);
        (swipe[target] ?? swipe.current).button.click();
      },
      cancel() {
        if (swipe) goBack(swipe);
      },
    });
  },
};

export type TabSwipe = typeof members;
Object.assign(actions, members);
