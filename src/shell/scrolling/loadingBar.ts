import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { indexOrCurrent } from "../../app/pages/pageIndex";
import type { OptionalIndex, PageIndex } from "../../app/types";
import "./loadingBar.css";

type Timer = ReturnType<typeof setTimeout>;

const members = {
  /** When each page's stopped bar goes out of the display. */
  linearLoadingST: {} as Record<PageIndex, Timer>,

  /** Starts or stops the loading bar of a page, the current one unless told. */
  linearLoading(on: boolean, pageIndex: OptionalIndex = false, delayedHide = true): void {
    const index = indexOrCurrent(pageIndex);
    clearTimeout(mirvela.linearLoadingST[index]);
    delete mirvela.linearLoadingST[index];
    const bar = onPage(index, "> .linearLoading");
    if (!bar) return;
    bar.classList.toggle("active", on);
    bar.classList.toggle("hide", !on);
    if (on) {
      bar.style.display = "block";
      return;
    }
    const takeAway = () => {
      bar.style.display = "none";
    };
    if (delayedHide) mirvela.linearLoadingST[index] = setTimeout(takeAway, 1000);
    else takeAway();
  },
};

export type LoadingBar = typeof members;
Object.assign(mirvela, members);
