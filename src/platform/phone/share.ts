import { Directory, Filesystem } from "@capacitor/filesystem";
import { Share } from "@capacitor/share";
import type { Platform } from "../platform";

export const share: Platform["share"] = {
  async send({ message, subject, url, files = [] }) {
    const written = await Promise.all(files.map(writePicture));
    await Share.share({ title: subject, text: message, url, files: written.length ? written : undefined });
  },
};

/** The system shares files only. */
async function writePicture(dataAddress: string, i: number): Promise<string> {
  const [head = "", data = ""] = dataAddress.split(",");
  const ending = /image\/(\w+)/.exec(head)?.[1] ?? "png";
  const file = await Filesystem.writeFile({ path: `mirvela-${i + 1}.${ending}`, data, directory: Directory.Cache });
  return file.uri;
}
