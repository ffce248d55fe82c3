/** A long touch on a group shows all its posters, large, with a menu under them. */
import { action, steps } from "../../app/actions/action";
import { reducedMotion } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { focusOverlay, leaveOverlay } from "../../ui/overlays/overlayFocus";
import { frameOf, posterOf } from "./bubble";
import { bubble, highlight, takenBelow } from "./bubblePlace";
import { floatTab } from "./floatTab";
import { isOwn } from "./tabModel";
import { endingRows, localTitles, row } from "./tabSharing";
import { floatTabs, type Tab } from "./tabState";

/**
 * Width and height in pixels that the centring, the menu's place and the shrinking to a group
 * reckon with.
 */
const SIZE = 310;
/** A window no higher than this has no room for the menu. */
const LOW_WINDOW = 460;

/**
 * With reduced motion the duration is 0 rather than the animation left out, so onfinish still
 * fires and removes the preview.
 */
const growth = () => ({ duration: reducedMotion() ? 0 : 600, easing: "cubic-bezier(0.1, 1, 0.2, 1)" });

let menuTimer: ReturnType<typeof setTimeout> | undefined;
/**
 * Tells a turned phone from a change of height alone, which leaves the preview open.
 */
let openedAtWidth = 0;

const members = {
  contextMenuActive: false,
  contextMenuTabIndex: false as number | false,

  // Does nothing for an unknown tab or while another preview is open, so there is one at a time.
  contextMenu(tabIndex: number): void {
    const tab = floatTabs.get(tabIndex);
    if (!tab || floatTab.contextMenuActive) return;
    const place = placeOf(tab);
    const titles = localTitles(tab).map(({ id, title }) => ({ id, title, poster: posterOf(id) }));
    bubble.insertAdjacentHTML("afterend", mirvela.component("float_tab_preview", { ...place, titles }, false));
    const preview = bubble.nextElementSibling as HTMLElement;
    // Starts at the size and place of the group and grows to the preview's own.
    preview.animate([asGroup(preview, tabIndex), { transform: "none" }], growth());
    focusOverlay(preview);
    bubble.classList.add("previewed");
    mirvela.darkenApp(true, steps(action("floatTab.contextMenuOff"), action("mirvela.vibration", "longTouch")), false, 7);
    Object.assign(floatTab, { contextMenuActive: true, contextMenuTabIndex: tabIndex });
    openedAtWidth = innerWidth;
    if (innerHeight > LOW_WINDOW) menuTimer = setTimeout(() => openMenu(tab, place), 150);
  },

  // May be called at any time: without an open preview it returns early. The index is compared
  // with false because 0 could be a group's index too.
  contextMenuOff(animate = true): void {
    const tabIndex = floatTab.contextMenuTabIndex;
    // One that is still shrinking no longer counts as open.
    const preview = document.querySelector<HTMLElement>(".floatTabPreview:not(.hide)");
    if (tabIndex === false || !preview) return;
    Object.assign(floatTab, { contextMenuActive: false, contextMenuTabIndex: false });
    // Closed within the first 150 ms, the preview must not have its menu open after it.
    clearTimeout(menuTimer);
    actions.hideDropdownMenu({ zIndex: 8 });
    mirvela.darkenApp(false);
    leaveOverlay(preview);
    bubble.classList.remove("previewed");
    highlight();
    preview.classList.add("hide");
    // A single keyframe is the end of the movement; it starts from whatever the preview looks like
    // now, even half grown.
    if (animate) preview.animate([asGroup(preview, tabIndex)], growth()).onfinish = () => preview.remove();
    else preview.remove();
  },
};

export type Preview = typeof members;
Object.assign(floatTab, members);

// Whatever opens a page or turns the phone takes the preview's ground away.
mirvela.onLoadPage.floatTabPreview = () => floatTab.contextMenuOff();
addEventListener("resize", () => innerWidth !== openedAtWidth && floatTab.contextMenuOff(false));

/** In the middle of the window, together with its menu. */
function placeOf(tab: Tab): { top: number; left: number } {
  const { top, left, right } = mirvela.safeArea;
  // Moved up from the middle of the free height to leave room for the menu. With a height of 800,
  // no inset above and 100 taken below, an own tab gives 350 - 80 = 270, so the top is 270 - 155 =
  // 115.
  const middle = innerHeight > LOW_WINDOW ? (innerHeight + top - takenBelow()) / 2 - (isOwn(tab) ? 80 : 56) : innerHeight / 2;
  return { top: Math.max(0, Math.round(middle - SIZE / 2)), left: Math.round((innerWidth + left - right - SIZE) / 2) };
}

/** The preview at the size and in the place of its group. */
function asGroup(preview: HTMLElement, tabIndex: number): Keyframe {
  // The offsets ignore transforms, so this also holds in mid-animation. A group 62 px wide gives a
  // scale of 0.2; one that is gone gives 0, and the preview shrinks to nothing.
  const { left = 0, top = 0, width = 0 } = frameOf(tabIndex)?.getBoundingClientRect() ?? {};
  return { transform: `translate(${left - preview.offsetLeft}px, ${top - preview.offsetTop}px) scale(${width / SIZE})` };
}

function openMenu(tab: Tab, { top, left }: { top: number; left: number }): void {
  const rows = [row("Compartir", "share", action("tabsFichasShareSheet", tab.index)), ...endingRows(tab)];
  // Each row closes the preview before it does its own work.
  const closing = rows.map((each) => ({ ...each, function: steps(action("floatTab.contextMenuOff"), each.function) }));
  // Starts 20 px under the preview and is inset by 24 px on both sides, which leaves a width of
  // 262.
  const place = { top: top + SIZE + 20, left: left + 24, width: SIZE - 48 };
  actions.dropdownMenu(false, closing, false, true, false, {
    ...place,
    class: "dropdownMenu--floatTab",
    zIndex: 9,
    notDarkenApp: true,
  });
}
