/*
 * Lets the user choose a picture from the photo library and answers with its Base64 text; other
 * files go through the shared pickFile.
 */
import { Camera, CameraResultType, CameraSource } from "@capacitor/camera";
import { pickFile } from "../pickFile";
import type { PictureOptions, Platform } from "../platform";

export const photos: Platform["photos"] = { pickPicture, pickFile };

async function pickPicture({ quality, width, height, edit }: PictureOptions): Promise<string | null> {
  try {
    const options = { quality, width, height, allowEditing: edit, source: CameraSource.Photos };
    const { base64String } = await Camera.getPhoto({ ...options, resultType: CameraResultType.Base64 });
    return base64String ?? null;
  } catch (error) {
    // Changing one's mind comes as an error, too.
    if (/cancel/i.test(String((error as Error).message))) return null;
    // Any other failure goes on to the caller, so that it isn't taken for a cancelled choice.
    throw error;
  }
}
