import { mirvela } from "../mirvela";
import { isWebAddress } from "../start/launch";
import "./trailers.css";

const members = {
  /** The number that the next inline player gets. */
  trailersIframesKey: 0,
  youtubePlayers: {} as Record<number, HTMLIFrameElement>,

  /** Plays a trailer on its card, or opens it outside the app when its site has no player. */
  openTrailer(id: number | string, site: string, video: string, address: string): void {
    // YouTube refuses pages that it can't tell by their web address, such as the app's on an iPhone.
    if (site === "youtube" && isWebAddress(location.origin)) playYoutube(id, video);
    else if (site === "dailymotion") playDailymotion(id, video);
    else mirvela.openUrl(address);
  },

  removeTrailersIframe(): void {
    for (const area of document.querySelectorAll<HTMLElement>(".mainPage .trailerIframe.active")) {
      area.classList.remove("active");
      area.replaceChildren(document.createElement("div"));
      delete mirvela.youtubePlayers[Number(area.dataset.iframeKey)];
      delete area.dataset.iframeKey;
    }
  },

  pauseTrailersVideos(): void {
    const command = JSON.stringify({ event: "command", func: "pauseVideo", args: [] });
    for (const player of Object.values(mirvela.youtubePlayers)) player.contentWindow?.postMessage(command, youtube);
  },
};

export type Trailers = typeof members;
Object.assign(mirvela, members);

const youtube = "https://www.youtube.com";
const dailymotion = "https://www.dailymotion.com";

/** The places for a player on the current page's cards of this trailer. */
function playerAreas(id: number | string): HTMLElement[] {
  const name = CSS.escape(String(id));
  return [...document.querySelectorAll<HTMLElement>(`.mainPage :is(.trailer--${name}, .trailerPage--${name}) .trailerIframe`)];
}

function playYoutube(id: number | string, video: string): void {
  const area = playerAreas(id)[0];
  if (!area?.firstElementChild) return;
  const key = mirvela.trailersIframesKey++;
  const player = createPlayer(`${youtube}/embed/${encodeURIComponent(video)}?autoplay=1&playsinline=1&enablejsapi=1`);
  area.dataset.iframeKey = String(key);
  mirvela.youtubePlayers[key] = player;
  showPlayer(area, player);
}

function playDailymotion(id: number | string, video: string): void {
  const address = `${dailymotion}/embed/video/${encodeURIComponent(video)}?autoplay=1&api=postMessage&playsinline=1`;
  for (const area of playerAreas(id)) showPlayer(area, createPlayer(address));
}

function createPlayer(address: string): HTMLIFrameElement {
  const player = document.createElement("iframe");
  player.src = address;
  player.title = "Tráiler";
  player.allow = "autoplay; picture-in-picture";
  player.allowFullscreen = true;
  return player;
}

function showPlayer(area: HTMLElement, player: HTMLIFrameElement): void {
  area.replaceChildren(player);
  area.classList.add("active");
}
