/**
 * Loads a picture with its origin's permission to read it, without which a canvas that holds it can't be read either. Some
 * origins give that only when asked, so the copy that the cache kept from showing the picture may lack it.
 */
export async function loadReadable(picture: HTMLImageElement): Promise<void> {
  picture.crossOrigin = "anonymous";
  try {
    await picture.decode();
  } catch {
    const { src } = picture;
    await fetch(src, { cache: "reload" });
    picture.src = src;
    await picture.decode();
  }
}
