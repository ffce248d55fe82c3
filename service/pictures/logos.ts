/*
 * Draws the logos of sites and channels and the flags of countries as SVG text. Most functions
 * look up a record by id or code and return undefined when there is none; `drawLinkLogo` needs
 * just a name. They lay a mark, lettering or shapes on a coloured ground, and `frame` wraps the
 * result with a view box in drawing units and a size in pixels. Flags are put together from a line
 * of text by `drawStripes` and `drawShape`.
 */
import { channels } from "../catalogue/channels.ts";
import { countries } from "../catalogue/countries.ts";
import { siteWithId } from "../catalogue/sites.ts";
import { letter } from "./lettering.ts";

interface SiteLogo {
  ground: string;
  /** On a field of 24 x 24. */
  mark: string;
}

/**
 * Lettered once when the module loads, then used as a fixed mark like the others.
 */
const three = letter("S3", {
  box: { x: 5, y: 6, width: 14, height: 12 },
  style: "condensed",
  color: "#fff",
  align: "center",
  maxHeight: 12,
});

/**
 * Keyed by site id. `drawLinkLogo` borrows the grounds of the five lowest ids, so changing those
 * recolours link logos too.
 */
const siteLogos: Record<number, SiteLogo> = {
  1: {
    ground: "#16324f",
    mark: '<path d="M5 10h14v8a1.5 1.5 0 0 1-1.5 1.5h-11A1.5 1.5 0 0 1 5 18z" fill="#fff"/><path d="M4.6 7.6l13.6-3.2.7 2.8-13.6 3.2z" fill="#ffd166"/>',
  },
  2: {
    ground: "#b3203a",
    mark: '<path d="M7 13V8a5 5 0 0 1 10 0v5M4.8 12v5.6h14.4V12" stroke="#fff" stroke-width="2.6" fill="none" stroke-linecap="round" stroke-linejoin="round"/>',
  },
  3: { ground: "#2f7d5b", mark: '<path d="M4 12l16-7v14z" fill="#ffe9a8"/><circle cx="6" cy="12" r="3" fill="#fff"/>' },
  4: {
    ground: "#1c1c1c",
    mark: '<circle cx="12" cy="12" r="7" fill="none" stroke="#f2a65a" stroke-width="2.4"/><circle cx="12" cy="12" r="2.2" fill="#f2a65a"/>',
  },
  5: { ground: "#5b3fa8", mark: three },
  6: {
    ground: "#f2b632",
    mark: '<path d="M6 11h12l-1.6 8.5H7.6z" fill="#c8242c"/><g fill="#fffaf0"><circle cx="8" cy="9.5" r="2.6"/><circle cx="12" cy="7.6" r="3"/><circle cx="16" cy="9.5" r="2.6"/><path d="M10.6 11h2.8l-.4 8.5h-2z"/></g>',
  },
  7: {
    ground: "#7a1638",
    mark: '<path d="M4 5h16v2H4z" fill="#ffd166"/><path d="M5 7h6q0 8-5 12H5zm14 0h-6q0 8 5 12h1z" fill="#ff9aa8"/>',
  },
  8: {
    ground: "#0f6f8c",
    mark: '<path d="M4 6h12v3a1.6 1.6 0 0 0 0 3v3H4z" fill="#9fe0e8"/><path d="M8 10h12v3a1.6 1.6 0 0 0 0 3v3H8z" fill="#fff"/>',
  },
  9: {
    ground: "#12405c",
    mark: '<circle cx="12" cy="12" r="7.4" fill="#f4e3c8"/><circle cx="12" cy="12" r="5" fill="#3fa7c0"/><path d="M7 12.5q2.5-2 5 0t5 0A5 5 0 0 1 7 12.5z" fill="#12405c"/>',
  },
  10: {
    ground: "#c2551d",
    mark: '<path fill-rule="evenodd" fill="#fff3e0" d="M12 4a8 8 0 0 1 0 16 8 8 0 0 1 0-16zm0 2.4a2 2 0 1 0 0 4 2 2 0 0 0 0-4zm0 7.200a2 2 0 1 0 0 4 2 2 0 0 0 0-4zM8.4 10a2 2 0 1 0 0 4 2 2 0 0 0 0-4zm7.2 0a2 2 0 1 0 0 4 2 2 0 0 0 0-4z"/>',
  },
  145: {
    ground: "#30363d",
    mark: '<circle cx="12" cy="12" r="8" fill="#cfd8e3"/><path d="M12 12L6 6.700A8 8 0 0 1 12 4z" fill="#8fd0ff"/><circle cx="12" cy="12" r="2.6" fill="#30363d"/>',
  },
};

/**
 * `scale` is pixels per drawing unit: 24 x 24 at 4 becomes 96 x 96.
 */
const frame = (width: number, height: number, scale: number, drawing: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width * scale}" height="${height * scale}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`;

const field = (width: number, height: number, color: string): string => `<path fill="${color}" d="M0 0h${width}v${height}H0z"/>`;

export function drawSiteLogo(id: number): string | undefined {
  // An id that is no number arrives as NaN, finds no entry and gives undefined.
  const logo = siteLogos[id];
  return logo && frame(24, 24, 4, field(24, 24, logo.ground) + logo.mark);
}

/** The logo with the site's name beside it. */
export function drawSiteCover(id: number): string | undefined {
  const logo = siteLogos[id];
  const site = siteWithId(id);
  if (!logo || !site) return undefined;
  // The mark, moved by 5 and 9, fills x 5 to 29 and y 9 to 33. The name starts at 31, and both
  // have their middle at y = 21.
  const box = { x: 31, y: 12, width: 33, height: 18 };
  const name = letter(site.name, { box, style: "plain", color: "#fff", align: "left", maxHeight: 6.5 });
  return frame(70, 42, 6, `${field(70, 42, logo.ground)}<g transform="translate(5 9)">${logo.mark}</g>${name}`);
}

/** Another site about titles, by its name on a plain ground. */
export function drawLinkLogo(name: string): string {
  // Six units for each character and 16 besides: a name of 4 gets a width of 40 and a box of 28.
  const width = 16 + name.length * 6;
  const box = { x: 6, y: 4, width: width - 12, height: 12 };
  // Number keys are listed in rising order, so a name of 7 characters gets index 2, the ground of
  // site 3. Names of equal length share a colour.
  const ground = Object.values(siteLogos)[name.length % 5]!.ground;
  return frame(
    width,
    20,
    4,
    field(width, 20, ground) + letter(name, { box, style: "plain", color: "#fff", align: "center", maxHeight: 8 }),
  );
}

export function drawChannelLogo(id: number): string | undefined {
  const channel = channels.find((channel) => channel.id === id);
  if (!channel) return undefined;
  const box = { x: 4, y: 6, width: 16, height: 12 };
  const letters = letter(channel.letters, { box, style: "condensed", color: "#fff", align: "center", maxHeight: 11 });
  return frame(24, 24, 4, `<rect width="24" height="24" rx="5" fill="${channel.color}"/>${letters}`);
}

/**
 * Draws a flag of 24 x 16 from its short description: stripes across ("h") or upright ("v"), then what lies on them: a
 * rectangle ("r"), a disc ("o") or its upper half ("u"), a cross in the middle ("+") or to the left ("n"), a saltire ("x") or a diamond ("d").
 */
export function drawFlag(iso: string): string | undefined {
  const country = countries.find((country) => country.iso === iso);
  if (!country) return undefined;
  // "v 0a0 fff 0a0; o 12 8 3 f00" is three upright stripes with a disc of radius 3 in the middle.
  // Later shapes are painted over earlier ones.
  const [stripes = "", ...shapes] = country.flag.split("; ");
  return frame(24, 16, 4, drawStripes(stripes) + shapes.map(drawShape).join(""));
}

function drawStripes(text: string): string {
  const [direction, ...colors] = text.split(" ");
  // Stripes share the side equally: three upright ones are 24 / 3 = 8 wide and start at 0, 8 and
  // 16. Naming a colour twice in a row makes its stripe twice as wide.
  const size = (direction === "h" ? 16 : 24) / colors.length;
  return colors
    .map((color, i) => {
      const [x, y, width, height] = direction === "h" ? [0, i * size, 24, size] : [i * size, 0, size, 16];
      return `<path fill="#${color}" d="M${x} ${y}h${width}v${height}h-${width}z"/>`;
    })
    .join("");
}

function drawShape(text: string): string {
  const [kind, ...values] = text.split(" ");
  // The values stay text and their meaning depends on the kind: the colour is fifth for "r",
  // fourth for "o" and "u", and first for the rest.
  const [one, two, three, four, five] = values;
  if (kind === "r") return `<path fill="#${five}" d="M${one} ${two}h${three}v${four}h-${three}z"/>`;
  if (kind === "o") return `<circle cx="${one}" cy="${two}" r="${three}" fill="#${four}"/>`;
  // Starts at the left end of the disc's width and arcs over the top to the right end: radius 3
  // moves 3 to the left, then spans 6.
  if (kind === "u")
    return `<path fill="#${four}" d="M${one} ${two}m-${three} 0a${three} ${three} 0 0 1 ${Number(three) * 2} 0z"/>`;
  // Takes a colour and nothing else; its place and size are fixed.
  if (kind === "d") return `<path fill="#${one}" d="M12 1.600L22 8l-10 6.400L2 8z"/>`;
  // The crosses and the saltire are stroked lines of a given width, so a narrower one after a
  // wider one leaves a border in the first colour.
  const lines: Record<string, string> = { "+": "M12 0v16M0 8h24", n: "M9 0v16M0 8h24", x: "M0 0l24 16M24 0L0 16" };
  return `<path stroke="#${one}" stroke-width="${two}" d="${lines[kind!]}"/>`;
}
