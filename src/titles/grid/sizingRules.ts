/** A card as the stylesheet draws it takes this much of a row; on wide screens it gets more. */
const CARD = 142;
const WIDE_CARD = 174;
const CARD_WIDTH = 116;
/** Least space on each side of a card. */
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
}

/** As many columns as come nearest to the usual card, which then grows or shrinks to fill the row. */
export function cardSizes(container: number): CardSizes {
  const narrow = Math.max(Math.round(container / CARD), 1);
  const columns = narrow > 4 ? Math.round(container / WIDE_CARD) : narrow;
  const width = Math.floor(container / columns - 2 * MARGIN);
  return { columns, width, posterHeight: Math.floor(1.5 * width) };
}

export function sizeRules(container: string, containerWidth: number, { columns, width, posterHeight }: CardSizes): string {
  const cards = `${container} .fichas`;
  return (
    `${cards}{width:${width}px;height:${posterHeight + TITLE_LINE}px;${margins(containerWidth, columns, width)}}` +
    `${cards} .img>img{width:${width}px;height:${posterHeight}px}` +
    `${cards}>.title{width:${width + 10}px}` +
    (width < 106 ? oneOffer(cards) : "")
  );
}

/** Only one offer fits beside the mark; a second one becomes the dot that stands for more. */
const oneOffer = (cards: string): string =>
  `${cards} .available>img~img{display:none}${cards} .available--2::after{display:block}`;

/**
 * Spreads what is left of a row behind its cards. All have the same margins: rules that go by a card's place in its row would
 * make the browser look at thousands of cards anew whenever some are added.
 */
function margins(container: number, columns: number, cardWidth: number): string {
  const left = container - columns * (cardWidth + 2 * MARGIN);
  // Browsers place things to a 64th of a pixel; rounded up, the last card would not fit.
  return `margin-left:${MARGIN}px;margin-right:${MARGIN + Math.floor((64 * left) / columns) / 64}px`;
}

/** How many cards of the usual size fit in a row; small screens take them a little closer together. */
export const columnsOf = (container: number): number =>
  Math.max(Math.floor(container / CARD), container < 3 * CARD ? Math.floor(container / (CARD - 10)) : 0, 1);

export const alignRules = (container: string, containerWidth: number): string =>
  `${container} .fichas{${margins(containerWidth, columnsOf(containerWidth), CARD_WIDTH)}}`;
