import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { fadeDelay, ripple } from "./ripple";
import "./touchEffect.css";

type Timer = ReturnType<typeof setTimeout>;

/** The disc that waits in the element for its next press; it is drawn small and clear before it grows. */
function spareDisc(element: HTMLElement): HTMLElement {
  return element.querySelector<HTMLElement>(":scope > .touchEffectItemPressed:not(.actived)") ?? addDisc(element);
}

function addDisc(element: HTMLElement): HTMLElement {
  const number = actions.touchEffectItem++;
  const disc = document.createElement("div");
  disc.className = `touchEffectItem touchEffectItemPressed touchEffectItem${number}`;
  disc.setAttribute("item", String(number));
  element.append(disc);
  return disc;
}

const members = {
  /** The next ripple's number. */
  touchEffectItem: 0,
  /** When each shown ripple was pressed, by its number. */
  touchEffectStatus: {} as Record<number, number>,
  /** The kind of input that drives the ripples, so that a touch never ripples again for the mouse events made from it. */
  prevEventType: false as string | false,
  prevEventTypeST: undefined as Timer | undefined,

  touchEffectStart(element: HTMLElement, event: TouchEvent | MouseEvent): void {
    clearTimeout(actions.prevEventTypeST);
    if (actions.prevEventType && actions.prevEventType !== event.type) return;
    actions.prevEventType = event.type;

    const disc = spareDisc(element);
    const box = element.getBoundingClientRect();
    const centred = element.classList.contains("touchEffectCenter");
    const x = centred ? box.left + box.width / 2 : mirvela.clientX(event);
    const y = centred ? box.top + box.height / 2 : mirvela.clientY(event);
    const { size, left, top, moveX, moveY } = ripple(box, x, y);
    Object.assign(disc.style, {
      width: `${size}px`,
      height: `${size}px`,
      borderRadius: `${size}px`,
      left: `${left}px`,
      top: `${top}px`,
      transform: `translate(${moveX}px, ${moveY}px) scale(1)`,
    });
    disc.classList.add("actived");
    actions.touchEffectStatus[Number(disc.getAttribute("item"))] = Date.now();
    addDisc(element);
  },

  touchEffectEnd(): void {
    for (const disc of document.querySelectorAll<HTMLElement>(".touchEffectItemPressed.actived")) {
      disc.classList.remove("touchEffectItemPressed");
      const number = Number(disc.getAttribute("item"));
      const wait = fadeDelay(Date.now() - (actions.touchEffectStatus[number] ?? 0));
      setTimeout(() => disc.classList.replace("actived", "fading"), wait);
      setTimeout(() => {
        disc.remove();
        delete actions.touchEffectStatus[number];
      }, wait + 500);
    }
    clearTimeout(actions.prevEventTypeST);
    actions.prevEventTypeST = setTimeout(() => {
      actions.prevEventType = false;
    }, 1000);
  },
};

export type TouchEffect = typeof members;
Object.assign(actions, members);
