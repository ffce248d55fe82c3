/** A card as the stylesheet draws it takes this much of a row; on wide screens it gets more. */
const CARD = 142;
const WIDE_CARD = 174;
/** Space on each side of a card. */
const MARGIN = 13;
const TITLE_LINE = 32;

/** Width of a container: a share in percent, a fixed width, or the whole width less a margin. */
export function containerWidth(value: number, base: number): number {
  if (value <= 0) return base + value;
  return value > 100 ? value : (base * value) / 100;
}

export interface CardSizes {
  columns: number;
  width: number;
  posterHeight: number;
  /** Between two cards, each has this much. */
  margin: number;
}

/** As many columns as come nearest to the usual card, which then grows or shrinks to fill the row. */
export function cardSizes(container: number): CardSizes {
  const narrow = Math.max(Math.round(container / CARD), 1);
  const columns = narrow > 4 ? Math.round(container / WIDE_CARD) : narrow;
  const width = Math.floor(container / columns - 2 * MARGIN);
  const left = container - columns * (width + 2 * MARGIN);
  const margin = columns > 1 ? left / (2 * (columns - 1)) + MARGIN : MARGIN;
  return { columns, width, posterHeight: Math.floor(1.5 * width), margin };
}

export function sizeRules(container: string, { columns, width, posterHeight, margin }: CardSizes): string {
  const cards = `${container} .fichas`;
  const offers = width < 106 ? narrowOffers(cards) : "";
  return (
    `${cards}{width:${width}px;height:${posterHeight + TITLE_LINE}px}` +
    `${cards}>.title{width:${width + 10}px}${offers}` +
    marginRules(cards, columns, margin, MARGIN)
  );
}

/** Only one offer fits beside the mark; a second one becomes the dot that stands for more. */
const narrowOffers = (cards: string): string =>
  `${cards} .available>:nth-child(n+2){display:none}${cards} .available--2::after{display:block}`;

/** Cards know their column by their place among the others; the first and the last one of a row stand at its ends. */
function marginRules(cards: string, columns: number, margin: number, first: number): string {
  return (
    `${cards}{margin-left:${margin}px;margin-right:${margin}px}` +
    `${cards}:nth-child(${columns}n+1){margin-left:${first}px}` +
    `${cards}:nth-child(${columns}n){margin-right:0}`
  );
}

/** Keeps the cards at their usual size and spreads what is left of the row between them. */
export function alignment(container: number): { columns: number; margin: number; first: number } {
  const columns = Math.floor(container / CARD);
  if (columns > 3) {
    return { columns, margin: (container - CARD * columns) / (2 * (columns - 1)) + MARGIN, first: MARGIN };
  }
  const step = columns === 3 ? CARD : CARD - 10;
  const fitting = Math.max(Math.floor(container / step), 1);
  const margin = (container - step * fitting) / (2 * fitting) + (step - 116) / 2;
  return { columns: fitting, margin, first: margin };
}

export function alignRules(container: string, { columns, margin, first }: ReturnType<typeof alignment>): string {
  return marginRules(`${container} .fichas`, columns, margin, first);
}
