/** Pictures from the phone's library. Each has a tile beside its form's buttons, and enters the text once the service has it. */
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import { base64ToBlob } from "../../app/values/bytes";
import { platform } from "../../platform";
import { background } from "../../ui/content/picture";
import { tell } from "../../ui/overlays/tell";
import { onSite } from "../text/links";
import { insertion } from "./transforms";
import { rewrite } from "./write";

/**
 * Returns a function and shows nothing yet, so the same notice can wait in the `errors` table or
 * be called directly, as `uploadGif` does with `unreadable`.
 */
const complain = (text: string) => (): void => tell("uploadImageError", escape(text), 8, { bottom: true });

const errors = {
  37: complain("Ha ocurrido un error mientras se subía la imagen."),
  38: complain("La imagen ha excedido la resolución máxima de 25MP."),
  39: complain("La imagen no es de un formato compatible, los formatos compatibles son JPG, PNG y GIF."),
};
const unreadable = complain("Ha ocurrido un error mientras se procesaba la imagen.");

export async function uploadPhoto(field: HTMLTextAreaElement): Promise<void> {
  // Asked before the picker opens, so that nobody chooses a picture that could not be sent.
  if (mirvela.requiresAccount(true)) return;
  // A rejected pick becomes null and ends here silently, before there is a tile.
  const picture = await platform.photos!.pickPicture({ quality: 80, edit: true }).catch(() => null);
  if (picture) upload(field, addTile(field), base64ToBlob(picture, "image/jpeg"));
}

/** The file goes as it is, so that it still moves. */
export async function uploadGif(field: HTMLTextAreaElement): Promise<void> {
  if (mirvela.requiresAccount(true)) return;
  const address = await platform.photos!.pickFile().catch(() => null);
  if (!address) return;
  // The tile stands before the file is read. From here on each path has to end in `upload` or
  // `fail`, or the tile would stay unfinished.
  const tile = addTile(field);
  // A failed fetch and a refused answer both give undefined, so one branch below deals with them.
  const image = await read(address).catch(() => undefined);
  // Revoked only after the whole blob has been read, and before the branch, so that success and
  // failure both release it.
  URL.revokeObjectURL(address);
  if (image) return upload(field, tile, image);
  fail(tile);
  unreadable();
}

async function read(address: string): Promise<Blob | undefined> {
  const response = await fetch(address);
  return response.ok ? response.blob() : undefined;
}

function addTile(field: HTMLTextAreaElement): HTMLButtonElement {
  // The field has to stand inside a `.composer` that holds a `.commentsImages`; without either
  // this throws.
  const strip = field.closest(".composer")!.querySelector(".commentsImages")!;
  strip.insertAdjacentHTML("beforeend", mirvela.component("upload_image", false));
  strip.scrollLeft = strip.scrollWidth;
  return strip.lastElementChild as HTMLButtonElement;
}

function upload(field: HTMLTextAreaElement, tile: HTMLButtonElement, image: Blob): void {
  ask({
    name: "upload_comment_image",
    version: "v1",
    params: { image },
    vars: { type: "set" },
    errors,
    progress: (fraction) => tile.style.setProperty("--sent", String(fraction)),
    failed: () => fail(tile),
    done({ result }) {
      const address = onSite(String(required(result)), mirvela.domain);
      // Used twice: once by itself on arrival, then at each tap, which enters the image again at
      // the selection of that moment.
      const insert = () => rewrite(field, insertion(` ![](${address}) `));
      tile.classList.add("finalized");
      // Replaces the whole inline style, so `--sent` goes with it.
      tile.style.cssText = background(address);
      tile.setAttribute("aria-label", "Insertar la imagen");
      tile.disabled = false;
      tile.onclick = insert;
      insert();
    },
  });
}

function fail(tile: HTMLButtonElement): void {
  tile.classList.add("finalized", "failed");
  tile.setAttribute("aria-label", "No se ha podido subir la imagen");
}
