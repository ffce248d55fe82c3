/** The size of a short dialog by the width of its window; a narrow one needs more lines, so each width has its height. */
export function dialogSize(
  windowWidth: number,
  [wide, middle, narrow]: [number, number, number],
): { width: number; height: number } {
  if (windowWidth >= 420) return { width: 380, height: wide };
  if (windowWidth >= 360) return { width: 320, height: middle };
  return { width: 280, height: narrow };
}
