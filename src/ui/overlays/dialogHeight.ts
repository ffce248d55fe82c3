export interface DialogHeight {
  /** Expected height in pixels; without it the dialog stands a little above the middle. */
  height?: number;
  /** The body is a scroll area of fixed height. */
  scroll?: boolean;
  /** The height is the whole dialog's already. */
  newHeight?: boolean;
}

/** Caps an estimated height to the window. Low windows keep only a narrow margin free. */
export function fitDialog(height: number, windowHeight: number, statusBar: number): { height: number; scroll: boolean } {
  const free = windowHeight - statusBar;
  const most = free - (free < 340 ? 32 : 128);
  return { height: Math.min(height, most), scroll: height > most };
}

/** The height of the whole dialog. Estimates leave out some of the space around the body and the buttons. */
export function fullDialog({ height, scroll, newHeight }: DialogHeight, hasButtons: boolean): number | undefined {
  if (!height || newHeight) return height;
  return height + 4 + (hasButtons ? 16 : 0) + (hasButtons && scroll ? 4 : 0);
}
