import { addToScope } from "../app/actions/scope";
import { mirvela } from "../app/mirvela";
import { platform } from "../platform";
import { fichasJs } from "../titles/fichasJs";

/** Shares a title through the system; a browser that can't gets its address on the clipboard. */
function fichaShare(titleId: number): void {
  const subject = `${(fichasJs.fichasData[titleId]?.title ?? "").trim()} en Mirvela`;
  const url = `${mirvela.mainDomain}/s-f${titleId}`;
  if (platform.share) void platform.share.send({ message: `${subject} ${url}`, subject, url }).catch(() => {});
  else void mirvela.copyToClipboard(url);
}

/** An episode is shared by its title's address. */
function episodeShare(episodeId: number): void {
  const titleId = fichasJs.episodeData[episodeId]?.fichaId;
  if (titleId) fichaShare(titleId);
}

const operations = { fichaShare, episodeShare };
addToScope(operations);
type Own = typeof operations;
declare module "../app/actions/scope" {
  interface Scope extends Own {}
}
