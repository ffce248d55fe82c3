/*
 * Shares a title, a season or an episode through the texts of `shareTexts`. Titles and episodes
 * already in `fichasJs` get a short address built from the title's id; otherwise the data of the
 * page in front supplies the address, and nothing is shared while that is missing.
 */
import { addToScope } from "../../app/actions/scope";
import { share } from "../../app/media/share";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { fichasJs } from "../../titles/fichasJs";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { partShare, titleShare } from "./shareTexts";

const shortAddress = (titleId: number): string => `${mirvela.mainDomain}/s-f${titleId}`;

/** Without an id it is the title on screen, once its answer has told its address. */
function fichaShare(titleId?: number): void {
  const { title = "", url, urlShort } = pageData("ficha") ?? {};
  if (titleId) share(titleShare(fichasJs.fichasData[titleId]?.title ?? title, shortAddress(titleId)));
  else if (urlShort) share(titleShare(title, url || urlShort));
}

/**
 * The link goes to `share` as its own argument, apart from the message and the subject.
 */
function sharePart(...texts: Parameters<typeof partShare>): void {
  const { link, ...content } = partShare(...texts);
  share(content, link);
}

/** The season or the episode on screen, once its answer has told its address. */
function seasonShare(): void {
  const { fichaTitle = "", label = "", name = "", url } = pageData(["season", "episode"]) ?? {};
  if (url) sharePart(fichaTitle, label, name, url);
}

/**
 * Needs both the episode and its title in `fichasJs`; if either is missing, what is on screen is
 * shared instead.
 */
function episodeShare(episodeId?: number): void {
  const episode = fichasJs.episodeData[episodeId ?? 0];
  const title = fichasJs.fichasData[episode?.fichaId ?? 0];
  if (episode && title) sharePart(title.title, episodeLabel(episode), episode.name, shortAddress(title.id));
  else seasonShare();
}

const operations = { fichaShare, seasonShare, episodeShare };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
