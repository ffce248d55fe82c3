/*
 * Lets the user choose an image through a file input that never enters the page. Both exports
 * share that dialogue and pass on null when nothing was chosen; one redraws the picture, the other
 * gives an address for the untouched file.
 */
import type { PictureOptions } from "./platform";

/** Lets the user choose a picture and answers it as a JPEG in base64, scaled to fit. */
export async function pickPicture({ quality, width, height }: PictureOptions): Promise<string | null> {
  const file = await chooseFile();
  if (!file) return null;
  const picture = await createImageBitmap(file);
  // An absent limit counts as Infinity, and the 1 prevents enlarging: 4000 by 3000 within 1000 by
  // 1000 gives 0.25, so 1000 by 750.
  const scale = Math.min(1, (width ?? Infinity) / picture.width, (height ?? Infinity) / picture.height);
  const canvas = document.createElement("canvas");
  canvas.width = Math.round(picture.width * scale);
  canvas.height = Math.round(picture.height * scale);
  canvas.getContext("2d")!.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL("image/jpeg", quality / 100).split(",")[1]!;
}

export async function pickFile(): Promise<string | null> {
  const file = await chooseFile();
  return file && URL.createObjectURL(file);
}

function chooseFile(): Promise<File | null> {
  const input = document.createElement("input");
  input.type = "file";
  input.accept = "image/*";
  return new Promise((resolve) => {
    input.addEventListener("change", () => resolve(input.files?.[0] ?? null));
    // Without this, a closed dialogue would leave the caller waiting forever.
    input.addEventListener("cancel", () => resolve(null));
    input.click();
  });
}
