export interface Widths {
  screenWidth: number;
  /** Of the content's column; the stylesheet lays it out by the same rule. */
  availableWidth: number;
}

export const calcAvailableWidth = (screenWidth: number): Widths => ({
  screenWidth,
  availableWidth: Math.min(screenWidth - (screenWidth > 1140 ? 100 : 36), 1400),
});

/** Three charts of genres, topics and countries stand side by side from 700 px on. */
export function tallyWidth({ screenWidth, availableWidth }: Widths): number {
  if (screenWidth < 700) return Math.floor(availableWidth / 2 - 10);
  return screenWidth < 1000 ? Math.floor(availableWidth / 3 - 120) : 200;
}

/** What the boxes of the average leave; above 1000 px the best rated titles stand in that row too. */
export function spreadSize({ screenWidth, availableWidth }: Widths): { width: number; height: number } {
  if (screenWidth <= 540) return { width: availableWidth - 160, height: 212 };
  if (screenWidth >= 1250) return { width: 344, height: 344 };
  return { width: availableWidth - (screenWidth > 1000 ? 806 : 260), height: 344 };
}
