let lastTap = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
/** Since the last tap something has come over the page, or gone from it. */
let hasChanged = false;
/** The last tap has opened a page. */
let hasOpened = false;

export function noteOverlayChange(): void {
  hasChanged = true;
}

export function notePageOpened(): void {
  hasOpened = true;
}

/** Whoever steps on quickly, such as from episode to episode, finds the same button in the new page's header. */
const isOnNewContent = ({ target }: Event) => hasOpened && Boolean((target as Element).closest(".mainPage > .content"));

/** The second tap of a quick pair isn't meant for what the first one has brought under the finger. */
function dropSecondTap(event: MouseEvent): void {
  // Neither the keyboard nor a script taps.
  if (!event.isTrusted || !event.detail) return;
  const { timeStamp: time, clientX: x, clientY: y } = event;
  const isSecond = time - lastTap.time < 400 && Math.hypot(x - lastTap.x, y - lastTap.y) < 40;
  if (isSecond && (hasChanged || isOnNewContent(event))) {
    event.preventDefault();
    event.stopPropagation();
    return;
  }
  lastTap = { time, x, y };
  hasChanged = false;
  hasOpened = false;
}

addEventListener("click", dropSecondTap, true);
