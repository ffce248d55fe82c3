import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { empty } from "../../app/values/values";
import { fichasJs } from "../fichasJs";
import type { Mark } from "../records";
import { markClasses, markImage, markName, marks } from "./markKinds";
import "./markPictures.css";
import { holdChange } from "./ownChanges";

const members = {
  /** What the service calls each mark. It tells "no mark" by another field. */
  markValue: { ...Object.fromEntries(marks.map(({ kind, code }) => [kind, code])), "": 5 } as Record<Mark | "", number>,

  /** Gives a title its mark; choosing the one that it has takes it away. */
  markFicha(titleId: number, chosen: Mark): void {
    if (mirvela.requiresAccount(true)) return;
    const title = fichasJs.fichasData[titleId];
    const kind = title?.user.marked === chosen ? "" : chosen;
    const params = { fichaId: titleId, mark: fichasJs.markValue[kind], forceMark: kind ? 1 : 0 };
    const vars = { type: "set", subject: `mark ${titleId}`, untilAnswered: true } as const;
    ask({ name: "mark_ficha", version: "v1", vars, params });
    if (title) title.user.marked = kind;
    holdChange("ficha", [titleId], { user: { marked: kind } });
    showMark(titleId, kind);
  },
};

export type Marks = typeof members;
Object.assign(fichasJs, members);

/** Changes every copy of a title's mark, on all pages. */
export function showMark(titleId: number, kind: Mark | ""): void {
  const places = [
    `.ficha--${titleId} .marked`,
    `.fichaSubHeader--${titleId} .fichaMark`,
    `.tvFichas--${titleId} .tvFichasMark`,
    `.tvBroadcastMark--${titleId}`,
    `.trailerFichaMark--${titleId} > *`,
  ];
  for (const element of document.querySelectorAll<HTMLElement>(places.join())) {
    if (element.matches(".marked")) showCardMark(element as HTMLImageElement, kind);
    else if (element.matches(".fichaMark")) showButtonMark(element, "fichaMark", kind);
    else if (element.matches(".tvFichasMark")) showButtonMark(element, "tvFichasMark", kind);
    else if (element.matches(`.tvBroadcastMark--${titleId}`)) showButtonMark(element, "tvBroadcastMark", kind);
    else element.ariaPressed = String(element.classList.toggle("active", element.matches(`.trailerFichaMark--${kind}`)));
  }
}

/** Lists of one mark do not show it on their cards, and dim those that no longer have it. */
function showCardMark(image: HTMLImageElement, kind: Mark | ""): void {
  const isSet = (attribute: string): boolean => !empty(image.getAttribute(attribute));
  const isOfList = (image.getAttribute("current") ?? "") === kind;
  const shown = isOfList && isSet("hide_current_marked") ? "" : kind;
  image.src = markImage(shown);
  image.alt = markName(kind);
  if (isSet("opacity_change_marked")) image.closest(".fichas")?.classList.toggle("opacityChangeMarked", !isOfList);
}

function showButtonMark(button: HTMLElement, name: string, kind: Mark | ""): void {
  for (const each of markClasses) button.classList.toggle(`${name}--${each}`, each === (kind || "null"));
  button.ariaLabel = markName(kind);
}
