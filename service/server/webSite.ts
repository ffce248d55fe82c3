import { removeDiacritics } from "../../src/app/values/diacritics.ts";

/** Where the service's web site would be. */
export const WEB = "https://www.mirvela.example";

/** The address there of a title ("f12"), a list ("l12") or an on-demand site ("s12"), which the app opens on its own screen. */
export function webPage(name: string, id: `${"f" | "l" | "s"}${number}`): string {
  const words =
    removeDiacritics(name)
      .toLowerCase()
      .match(/[a-z\d]+/g) ?? [];
  return `${WEB}/${words.join("-")}-${id}`;
}
