/** The bytes of a Base64 text, which may still be the data address of an image. */
export function base64ToBlob(data: string, type = ""): Blob {
  return stringToBlob(atob(data.replace(/^data:image\/[a-z]+;base64,/, "")), type);
}

/** One byte for each character of the text. */
export function stringToBlob(bytes: string, type = ""): Blob {
  return new Blob([Uint8Array.from(bytes, (character) => character.charCodeAt(0))], { type });
}

export function uuidv4(): string {
  // The browser's own `randomUUID` is missing on pages that did not come over a secure connection.
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, "$1-$2-$3-$4-");
}
