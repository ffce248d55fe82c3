import { platform } from "../../platform";
import type { SharedContent } from "../../platform/platform";
import { tell } from "../../ui/overlays/tell";
import { mirvela } from "../mirvela";
import { html } from "../templates/markup";
import { loadReadable } from "./readablePicture";

export interface CaptureOptions {
  scale?: number;
  /** A PNG keeps what is transparent; a JPEG has the highest quality. */
  type?: "image/png" | "image/jpeg";
}

/** Milliseconds that a picture inside the element is waited for. */
const PATIENCE = 4000;

/**
 * Draws an element of the document, which may stand off screen, and answers the picture as a data address. An image that fails
 * or doesn't come is left out. The renderer is fetched with the first picture; rejects when that or the drawing fails.
 */
export async function capture(element: HTMLElement, { scale = 1, type = "image/png" }: CaptureOptions = {}): Promise<string> {
  const images = [...element.querySelectorAll("img")];
  const [{ domToCanvas }] = await Promise.all([import("modern-screenshot"), ...images.map(loadOrDrop)]);
  await document.fonts.ready;
  const canvas = await domToCanvas(element, {
    scale,
    timeout: 2 * PATIENCE,
    includeStyleProperties: styledProperties(element),
    // The renderer takes milliseconds for each element, and a chart has a thousand.
    filter: (node) => !(node instanceof SVGElement && node.ownerSVGElement),
    onCloneEachNode: cutLines,
    onCloneNode: (clone) => copyDrawings(element, clone as Element),
  });
  return canvas.toDataURL(type, 1);
}

/** What the app's styles set in and around the element. Copying all that there is takes several times as long. */
function styledProperties(element: HTMLElement): string[] {
  const inline = [element, ...element.querySelectorAll<HTMLElement>("[style]")].map(({ style }) => style);
  const applies = ({ selectorText }: CSSStyleRule) =>
    selectorText.includes("::") || element.closest(selectorText) || element.querySelector(selectorText);
  const styleRules = (rules: CSSRuleList): CSSStyleRule[] =>
    [...rules].flatMap((rule) =>
      rule instanceof CSSStyleRule ? rule : rule instanceof CSSGroupingRule ? styleRules(rule.cssRules) : [],
    );
  // Those of another origin can't be read, and are not the app's.
  const sheets = [...document.styleSheets].filter(({ href }) => !href || href.startsWith(location.origin));
  const rules = sheets.flatMap((sheet) => styleRules(sheet.cssRules)).filter(applies);
  const names = new Set([...inline, ...rules.map(({ style }) => style)].flatMap((style) => [...style]));
  return [...names].filter((name) => !name.startsWith("--"));
}

/** Where lines are cut after so many, browsers tell another display than the one that cuts them. */
function cutLines(clone: Node): void {
  const { style } = clone as HTMLElement;
  if (Number(style?.webkitLineClamp)) style.display = "-webkit-box";
}

const paint = ["fill", "stroke", "opacity"];
const lettering = [...paint, "font", "letter-spacing", "dominant-baseline"];

/** Fills the clone's empty drawings with the shapes of the originals, each painted as the stylesheets have it. */
function copyDrawings(element: Element, clone: Element): void {
  const targets = clone.querySelectorAll("svg");
  element.querySelectorAll("svg").forEach((drawing, i) => {
    const copy = drawing.cloneNode(true) as Element;
    const shapes = copy.querySelectorAll<SVGElement>("*");
    drawing.querySelectorAll("*").forEach((shape, n) => {
      const style = getComputedStyle(shape);
      for (const name of shape.matches("text") ? lettering : paint)
        shapes[n]!.style.setProperty(name, style.getPropertyValue(name));
      shapes[n]!.removeAttribute("data-text");
    });
    targets[i]!.append(...copy.children);
  });
}

async function loadOrDrop(image: HTMLImageElement): Promise<void> {
  await Promise.race([loadReadable(image).catch(() => {}), mirvela.sleep(PATIENCE)]);
  if (!image.complete || !image.naturalWidth) image.remove();
}

/** Hands pictures and their text to the system's share sheet. A browser without one saves the pictures and copies the text. */
export async function sharePicture(content: SharedContent): Promise<void> {
  try {
    if (platform.share) return await platform.share.send(content);
  } catch (error) {
    // Closing the sheet comes as an error too. A browser refuses to open it when drawing took too long after the tap.
    if ((error as Error).name !== "NotAllowedError") return;
  }
  const { message, files = [] } = content;
  for (const file of files) savePicture(file);
  const done = files.length ? html`Se ha guardado la imagen y se ha copiado el texto al portapapeles.` : undefined;
  const copying = mirvela.copyToClipboard(message, done);
  await copying.catch(() => files.length && tell("copy", html`Se ha guardado la imagen.`, 6));
}

function savePicture(dataAddress: string): void {
  const link = document.createElement("a");
  link.href = dataAddress;
  link.download = `mirvela.${dataAddress.startsWith("data:image/png") ? "png" : "jpg"}`;
  link.click();
}
