const term = /\s*([-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?)\s*([-+*/%]?)/iy;

/** The value of an arithmetic text of decimal numbers with + - * / %; a text of any other form gives NaN. */
export function calculate(text: string): number {
  const source = text.trimEnd();
  let sum = 0;
  let product = 0;
  let operator = "+";
  term.lastIndex = 0;
  while (operator) {
    const [, number, next] = term.exec(source) ?? [];
    if (number === undefined) return Number.NaN;
    const value = Number(number);
    if (operator === "*") product *= value;
    else if (operator === "/") product /= value;
    else if (operator === "%") product %= value;
    else {
      sum += product;
      product = operator === "-" ? -value : value;
    }
    operator = next!;
    if (!operator && term.lastIndex !== source.length) return Number.NaN;
  }
  return sum + product;
}
