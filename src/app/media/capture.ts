import { platform } from "../../platform";
import type { SharedContent } from "../../platform/platform";
import { mirvela } from "../mirvela";

export interface CaptureOptions {
  scale?: number;
  /** A PNG keeps what is transparent; a JPEG has the highest quality, and `background` behind everything. */
  type?: "image/png" | "image/jpeg";
  background?: string;
}

/** Milliseconds that a picture inside the element is waited for. */
const PATIENCE = 4000;

/**
 * Draws an element of the document, which may stand off screen, and answers the picture as a data address. An image that fails
 * or doesn't come is left out. The renderer is fetched with the first picture; rejects when that or the drawing fails.
 */
export async function capture(
  element: HTMLElement,
  { scale = 1, type = "image/png", background }: CaptureOptions = {},
): Promise<string> {
  const images = [...element.querySelectorAll("img")];
  const [{ domToCanvas }] = await Promise.all([import("modern-screenshot"), ...images.map(loadOrDrop)]);
  await document.fonts.ready;
  const canvas = await domToCanvas(element, { scale, backgroundColor: background, timeout: 2 * PATIENCE });
  return canvas.toDataURL(type, 1);
}

async function loadOrDrop(image: HTMLImageElement): Promise<void> {
  // The renderer may read only what the other origin allows it to.
  image.crossOrigin = "anonymous";
  await Promise.race([image.decode().catch(() => {}), mirvela.sleep(PATIENCE)]);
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
  for (const file of content.files ?? []) savePicture(file);
  await mirvela.copyToClipboard(content.message).catch(() => {});
}

function savePicture(dataAddress: string): void {
  const link = document.createElement("a");
  link.href = dataAddress;
  link.download = `mirvela.${dataAddress.startsWith("data:image/png") ? "png" : "jpg"}`;
  link.click();
}
