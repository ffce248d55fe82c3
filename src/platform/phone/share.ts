/*
 * Shares content through the system's sheet or, on Android, as a story through the app's own
 * plugin. Both ways first write the pictures to the cache and pass on the files' addresses.
 */
import { Directory, Filesystem } from "@capacitor/filesystem";
import { Share } from "@capacitor/share";
import { settings } from "../../settings";
import type { Platform, PlatformName, SharedContent, Story } from "../platform";
import { OtherApps } from "./otherApps";

export const createShare = (name: PlatformName): Platform["share"] => ({
  send,
  // Instagram takes no story from an app that doesn't name itself.
  instagramStory: name === "android" && settings.facebookAppId ? instagramStory : undefined,
});

async function send({ message, subject, url, files = [] }: SharedContent): Promise<void> {
  // The index that map hands over keeps the names within one call apart; a later call may write
  // over them.
  const written = await Promise.all(files.map(writePicture));
  await Share.share({ title: subject, text: message, url, files: written.length ? written : undefined });
}

async function instagramStory({ appId, stickerImage, backgroundImage }: Story): Promise<void> {
  // Both are written at once, so different indexes keep them out of one file.
  const [sticker, background] = await Promise.all([writePicture(stickerImage, 0), writePicture(backgroundImage, 1)]);
  await OtherApps.addToStory({ appId, sticker, background });
}

/** The system shares files only. */
async function writePicture(dataAddress: string, i: number): Promise<string> {
  // From "data:image/jpeg;base64,AAAA" come the ending jpeg and the data AAAA, which the plugin
  // decodes because no encoding is given.
  const [head = "", data = ""] = dataAddress.split(",");
  const ending = /image\/(\w+)/.exec(head)?.[1] ?? "png";
  const file = await Filesystem.writeFile({ path: `mirvela-${i + 1}.${ending}`, data, directory: Directory.Cache });
  return file.uri;
}
