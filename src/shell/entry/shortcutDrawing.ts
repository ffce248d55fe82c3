import { loadReadable } from "../../app/media/readablePicture";

/** What a launcher may cut off on each side of an adaptive icon, as a share of the whole. */
const bleed = 0.1666666665;
/** Launchers draw icons on a grid of so many units. */
const grid = 48;

interface Square {
  x: number;
  y: number;
  size: number;
}

export interface IconLayout {
  canvas: number;
  /** The part of the picture that shows, and where it goes. */
  from: Square;
  to: Square;
  /** Outside this circle an icon that is not adaptive stays transparent. */
  clip?: { centre: number; radius: number };
}

/** Fits a picture into an icon: inside the safe zone of an adaptive one, or filling the circle of an older one. */
export function iconLayout(width: number, height: number, adaptive: boolean): IconLayout {
  const margin = adaptive && width !== 176 ? 2 : 0;
  const scale = Math.round(((width - margin) / (1 - 2 * bleed) / grid) * 1000) / 1000;
  const canvas = Math.round(grid * scale);
  const side = Math.min(width, height);
  const from = { x: Math.round((width - side) / 2), y: Math.round((height - side) / 2), size: side };
  if (adaptive) {
    const corner = Math.floor((canvas - side) / 2);
    return { canvas, from, to: { x: corner, y: corner, size: side } };
  }
  const to = { x: 2 * scale, y: 2 * scale, size: 44 * scale };
  return { canvas, from, to, clip: { centre: 24 * scale, radius: 22 * scale } };
}

/** The icon of a screen or a title, as a PNG data address. */
export async function drawIcon(address: string, adaptive: boolean): Promise<string> {
  const picture = await loadPicture(address);
  const { canvas, from, to, clip } = iconLayout(picture.width, picture.height, adaptive);
  return draw(canvas, (pen) => {
    if (clip) {
      pen.arc(clip.centre, clip.centre, clip.radius, 0, 2 * Math.PI);
      pen.clip();
    } else {
      pen.fillStyle = "#f5f5f5";
      pen.fillRect(0, 0, canvas, canvas);
    }
    pen.drawImage(picture, from.x, from.y, from.size, from.size, to.x, to.y, to.size, to.size);
  });
}

/** The icon of an on-demand site: its logo on the app's ground. */
export async function drawSiteIcon(address: string, adaptive: boolean): Promise<string> {
  const size = 288;
  const ground = await loadPicture(`./img/shortcut-background-${adaptive ? "square-" : ""}192.png`);
  const logo = await loadPicture(address);
  const logoSize = size / (adaptive ? 2.3 : 1.7);
  const corner = (size - logoSize) / 2;
  return draw(size, (pen) => {
    pen.drawImage(ground, 0, 0, size, size);
    pen.drawImage(logo, corner, corner, logoSize, logoSize);
  });
}

async function loadPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = address;
  await loadReadable(picture);
  return picture;
}

function draw(size: number, paint: (pen: CanvasRenderingContext2D) => void): string {
  const canvas = document.createElement("canvas");
  canvas.width = size;
  canvas.height = size;
  paint(canvas.getContext("2d")!);
  return canvas.toDataURL("image/png");
}
