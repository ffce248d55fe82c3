/** Turns all colours of a drawing by the same angle; light and dark stay where they are, so what could be read still can. */
export function turnColors(drawing: string, degrees: number): string {
  // Finds colours of three or six digits only; the word boundary keeps it from cutting a piece out
  // of a longer one.
  return degrees ? drawing.replace(/#([0-9a-f]{6}|[0-9a-f]{3})\b/gi, (color) => turnColor(color, degrees)) : drawing;
}

/**
 * Drawings repeat few colours, so each pair of colour and angle is worked out once and kept as
 * long as the process runs.
 */
const known = new Map<string, string>();

export function turnColor(color: string, degrees: number): string {
  const key = color + degrees;
  let turned = known.get(key);
  if (!turned) {
    turned = turn(color, (degrees * Math.PI) / 180);
    known.set(key, turned);
  }
  return turned;
}

/** Works in a space in which equal lightness looks equally light. */
function turn(color: string, angle: number): string {
  // Doubles the digits of a short colour, #abc to #aabbcc; the # is no word character and stays
  // single.
  const digits = color.length === 4 ? color.replace(/\w/g, "$&$&") : color;
  const [r, g, b] = [1, 3, 5].map((i) => toLinear(Number.parseInt(digits.slice(i, i + 2), 16) / 255)) as [number, number, number];
  const l = Math.cbrt(0.4122 * r + 0.5363 * g + 0.0514 * b);
  const m = Math.cbrt(0.2119 * r + 0.6807 * g + 0.1074 * b);
  const s = Math.cbrt(0.0883 * r + 0.2817 * g + 0.63 * b);
  const light = 0.2105 * l + 0.7936 * m - 0.0041 * s;
  const first = 1.978 * l - 2.4286 * m + 0.4506 * s;
  const second = 0.0259 * l + 0.7828 * m - 0.8087 * s;
  // Only the two colour axes are rotated. For a grey both are close to 0, so it stays grey at any
  // angle.
  return toHex(light, first * Math.cos(angle) - second * Math.sin(angle), first * Math.sin(angle) + second * Math.cos(angle));
}

function toHex(light: number, first: number, second: number): string {
  // Cubing undoes the cube roots taken in turn.
  const l = (light + 0.3963 * first + 0.2158 * second) ** 3;
  const m = (light - 0.1056 * first - 0.0639 * second) ** 3;
  const s = (light - 0.0895 * first - 1.2915 * second) ** 3;
  const channels = [
    4.0767 * l - 3.3077 * m + 0.231 * s,
    -1.2684 * l + 2.6098 * m - 0.3413 * s,
    -0.0042 * l - 0.7034 * m + 1.7076 * s,
  ];
  return `#${channels.map((value) => toByte(value).toString(16).padStart(2, "0")).join("")}`;
}

const toLinear = (value: number): number => (value > 0.04045 ? ((value + 0.055) / 1.055) ** 2.4 : value / 12.92);

function toByte(linear: number): number {
  // Negative values take the straight branch, since a fractional power of them would be NaN.
  const value = linear > 0.0031308 ? 1.055 * linear ** (1 / 2.4) - 0.055 : linear * 12.92;
  // A turned colour can lie outside what a screen shows, so it is cut to 0 to 255.
  return Math.round(Math.min(1, Math.max(0, value)) * 255);
}
