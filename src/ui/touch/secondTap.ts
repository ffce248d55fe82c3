let lastTap = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
/** Since the last tap something has come over the page, or gone from it. */
let hasChanged = false;

export function noteOverlayChange(): void {
  hasChanged = true;
}

/** The second tap of a quick pair isn't meant for what the first one has brought under the finger. */
function dropSecondTap(event: MouseEvent): void {
  // Neither the keyboard nor a script taps.
  if (!event.isTrusted || !event.detail) return;
  const { timeStamp: time, clientX: x, clientY: y } = event;
  if (hasChanged && time - lastTap.time < 400 && Math.hypot(x - lastTap.x, y - lastTap.y) < 40) {
    event.preventDefault();
    event.stopPropagation();
    return;
  }
  lastTap = { time, x, y };
  hasChanged = false;
}

addEventListener("click", dropSecondTap, true);
