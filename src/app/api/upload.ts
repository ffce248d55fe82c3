/*
 * Builds the request variables for a multipart upload when at least one top-level parameter is a
 * `Blob` (a `File` is one too), and otherwise returns undefined.
 */
import type { MirvelaVars } from "../types";
import { encodeParameters } from "./requestText";

/** The variables that send parameters as a multipart form, if there is a file among them. */
export function asUpload(params: object, progress?: (fraction: number) => void): MirvelaVars | undefined {
  const entries = Object.entries(params);
  const files = entries.filter(([, value]) => value instanceof Blob);
  if (!files.length) return undefined;
  const fields = Object.fromEntries(entries.filter((entry) => !files.includes(entry)));
  const formData = new FormData();
  // `encodeParameters` writes the other fields as text and `URLSearchParams` splits that into
  // pairs again, since a form takes single names and values.
  for (const [name, value] of [...new URLSearchParams(encodeParameters(fields)), ...files]) formData.append(name, value);
  const xhr = () => {
    const request = new XMLHttpRequest();
    // `total` is 0 while the length is unknown; such events are skipped, which avoids a division
    // by zero.
    if (progress) request.upload.addEventListener("progress", ({ loaded, total }) => total && progress(loaded / total));
    return request;
  };
  return { method: "POST", upload: true, formData, xhr };
}
