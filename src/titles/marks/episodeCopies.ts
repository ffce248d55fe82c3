import { action } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";
import type { Season } from "../records";
import { episodePicture } from "./episodeRules";
import "./episodeToggle.css";
import { markImage } from "./markKinds";
import { holdNextEpisode } from "./ownChanges";

/** Markers in the views of TV broadcasts; they also tell which episode is the next to see. */
const tvMarkers = ["tvBroadcastsMarkEpisode", "tvBroadcastMarkEpisode", "tvFichasMarkEpisode"];

/** One look through the document finds the copies of any number of episodes by the id in their class. */
const copies = [
  ...tvMarkers.map((name) => `.${name}`),
  ".fichaEpisodeSeen",
  ...["markEpisodeHeader", "markEpisodeList", "ficha--opacitViewedEpisode"].map((name) => `[class*="${name}--"]`),
].join();
const idInClass = /(?:MarkEpisode|markEpisodeHeader|markEpisodeList|opacitViewedEpisode)--(\d+)/;

const episodeOf = (copy: Element): number => Number(copy.getAttribute("episode") ?? copy.className.match(idInClass)?.[1]);

interface Shown {
  /** Also the pictures on cards and the buttons of big rows. */
  pictures: boolean;
}

/** Shows on every page whether the user has seen these episodes. */
export function showViewed(episodeIds: Set<number>, viewed: boolean, { pictures }: Shown): void {
  for (const copy of document.querySelectorAll<HTMLElement>(copies)) {
    const id = episodeOf(copy);
    if (!episodeIds.has(id)) continue;
    if (copy.className.includes("markEpisodeList--")) {
      if (pictures) setListButton(copy, id, viewed);
    } else if (copy.className.includes("opacitViewedEpisode--")) {
      copy.classList.toggle("opacitViewedEpisode", viewed);
      if (pictures) setCardPicture(copy, viewed);
    } else {
      copy.classList.toggle("viewed", viewed);
      if (copy.ariaPressed) copy.ariaPressed = String(viewed);
      if (viewed) copy.classList.remove("pending");
    }
  }
}

/** The big row's button takes back what it has just done. */
function setListButton(button: HTMLElement, episodeId: number, viewed: boolean): void {
  setTap(button, action("fichasJs.markEpisode", false, episodeId, !viewed, true));
  const picture = button.querySelector("span");
  if (!picture) return;
  picture.dataset.icon = episodePicture(viewed, mirvela.inDarkTheme());
  picture.style.backgroundImage = `url("./img/${picture.dataset.icon}")`;
}

function setCardPicture(card: HTMLElement, viewed: boolean): void {
  const picture = card.querySelector<HTMLImageElement>(".markEpisode");
  if (picture) picture.src = viewed ? markImage("viewed") : "./img/mark_viewed_elevated_blue.svg";
}

/** Moves the sign of the next episode to see among a title's broadcasts, and in its seasons tab. */
export function showNextEpisode(titleId: number, episodeId: number): void {
  const titles = [`.tvBroadcastsFichaId--${titleId}`, `.tvBroadcastFichaId--${titleId}`, `.tvFichas--${titleId}`];
  const markers = titles.map((title, i) => `${title} .${tvMarkers[i]}`).join();
  const next = tvMarkers.map((name) => `.${name}--${episodeId}`).join();
  for (const marker of document.querySelectorAll(markers)) marker.classList.toggle("pending", marker.matches(next));
  for (const toggle of document.querySelectorAll(`.tabFicha--${titleId} .fichaEpisodeSeen`)) {
    toggle.classList.toggle("pending", episodeOf(toggle) === episodeId);
  }
  fichasJs.nextEpisodes[titleId] = episodeId;
  holdNextEpisode(titleId, episodeId);
}

/** Sets the buttons that mark whole seasons in the title's seasons tab. */
export function showSeasonsViewed(titleId: number, seasons: Season[]): void {
  const isViewed = new Map(seasons.map(({ season, user }) => [String(season), Boolean(user?.viewed)]));
  for (const button of document.querySelectorAll(`.tabFicha--${titleId} .fichaSeasonMark`)) {
    const viewed = isViewed.get(button.getAttribute("season") ?? "");
    if (viewed === undefined || viewed === button.classList.contains("viewed")) continue;
    button.classList.toggle("viewed", viewed);
    button.querySelector("span")?.replaceChildren(viewed ? "Desmarcar temporada" : "Marcar temporada");
  }
}
