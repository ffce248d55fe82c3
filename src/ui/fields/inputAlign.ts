import { animateScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { alignField } from "./fieldRules";

type Timer = ReturnType<typeof setTimeout>;

/** The current page's field that is being typed in. A form that moves itself is left alone. */
function focusedField(): HTMLElement | undefined {
  const field = document.activeElement;
  const fits = field?.matches(".mainPage .input input:not([type=submit]), .mainPage .textarea textarea");
  return fits && !field?.closest(".alignsItself") ? (field as HTMLElement) : undefined;
}

/** Takes the header off the screen at once; scrolling leaves it there until the alignment has ended. */
function hideHeader(): void {
  mirvela.currentPageData.headerScrollStatus = 56;
  for (const bar of document.querySelectorAll<HTMLElement>(".mainPage :is(.headerOverflow, .bottomHeader, .tabHeader)")) {
    bar.style.transition = "0s";
    bar.style.transform = "translate(0px, -56px)";
  }
  mirvela.disableHideHeaderScroll = true;
  clearTimeout(actions.inputAlignST);
  actions.inputAlignST = setTimeout(() => {
    mirvela.disableHideHeaderScroll = false;
  }, 350);
}

const members = {
  inputAlignST: undefined as Timer | undefined,
  inputAlignST2: undefined as Timer | undefined,

  /** Scrolls the current page so that its focused field stands in the middle of what the keyboard leaves free. */
  inputAlign(): void {
    // A dialog keeps clear of the keyboard by itself, but its body gets smaller.
    document.querySelector(".dialogText :focus")?.scrollIntoView({ block: "nearest" });
    const field = focusedField();
    const { currentScroll, headerScrollStatus, config } = mirvela.currentPageData;
    if (!field?.parentElement || !currentScroll || !mirvela.keyboardHeight) return;
    // The last field of a page can only rise above the keyboard when there is something below it.
    currentScroll.classList.toggle("keyboardRoom", mirvela.currentKeyboardHeight > 0);

    const box = field.parentElement.getBoundingClientRect();
    // Such as the buttons that send the text.
    const companion = field.closest(".input")?.parentElement?.querySelector(":scope > .staysWithField");
    const below = Math.max(mirvela.currentKeyboardHeight, mirvela.bannerHeight + mirvela.navigationBarMargin.bottom);
    const aligned = alignField({
      scroll: mirvela.fixScroll(currentScroll.scrollTop),
      top: box.top,
      height: Math.max(box.height, 56) + (companion?.clientHeight ?? 0),
      visible: window.innerHeight - below - 40,
      statusBar: mirvela.statusBarHeight || 0,
      hides: Boolean(document.querySelector(".mainPage :is(.bottomHeader, .tabHeader)")),
      hidesFrom: config.startHideHeaderIn ?? 0,
      headerHidden: headerScrollStatus,
    });
    if (aligned.hideHeader) hideHeader();
    animateScroll(currentScroll, { top: aligned.offset }, 300);
    clearTimeout(actions.inputAlignST2);
    actions.inputAlignST2 = setTimeout(() => mirvela.scrollEventsTouchEndCheck(), 350);
  },

  formEventsNativeKeyboardShow(event: { keyboardHeight: number }): void {
    mirvela.setKeyboardHeightShow(event);
    actions.inputAlign();
  },
  formEventsNativeKeyboardHide(): void {
    mirvela.setKeyboardHeightHide();
    for (const scroll of document.querySelectorAll(".keyboardRoom")) scroll.classList.remove("keyboardRoom");
    mirvela.scrollEventsTouchEnd();
  },
};

export type InputAlign = typeof members;
Object.assign(actions, members);
