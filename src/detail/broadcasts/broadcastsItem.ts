/*
 * Turns a title's television broadcasts into markup and keeps the drawn timelines up to date.
 * broadcastsItem passes the raw days through rightDays, fichaTvBroadcastsPrepare and withGaps
 * before the template gets them. fichaTvBroadcastsStatus works on the page instead, reading the
 * times back from attributes, so it has an effect only once that markup is in the document.
 * fichaTvBroadcastsShow unfolds what was hidden and then runs the status again.
 */
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { broadcastNotes, broadcastProgress } from "../../discovery/whatsOn/tv/broadcastRules";
import type { TvBroadcastDay } from "../../discovery/whatsOn/tv/records";
import { episodeLabel } from "../../titles/marks/episodeRules";
import "../../titles/marks/episodeToggle.css";
import { infoItem } from "../info/infoItem";
import { fichaTvBroadcastsPrepare, rightDays, type Tile, withGaps } from "./broadcastRules";
import "./broadcasts.css";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

interface Broadcasts {
  tvBroadcasts: TvBroadcastDay[];
  fichaId: number;
  /** The title's name, for broadcasts that are no episode. */
  title: string;
  /** The user's next episode to watch. */
  pendingEpisode?: number;
}

/** "Próximas emisiones en Televisión", where there are any. The page calls `fitToWidth` once it is drawn. */
export function broadcastsItem(broadcasts: Broadcasts): Markup | false {
  // The rest, folded, holds hiddenDays and hiddenChannels, which go to the template beside the
  // days.
  const { days, ...folded } = fichaTvBroadcastsPrepare(rightDays(broadcasts.tvBroadcasts));
  if (!days.length) return false;
  const values = {
    ...folded,
    days: days.map((day) => ({
      ...day,
      fichaId: broadcasts.fichaId,
      channels: day.channels.map((channel) => ({
        ...channel,
        items: withGaps(channel.broadcasts).map((tile) => tileValues(tile, broadcasts)),
      })),
    })),
  };
  const content = mirvela.component("ficha_info_tv_broadcasts", values, false);
  return infoItem({ name: "tvBroadcasts", heading: "Próximas emisiones en Televisión", content });
}

/**
 * Gaps pass through here too: having no episode, they get an empty number and the title as their
 * name.
 */
function tileValues(tile: Tile, { title, pendingEpisode }: Broadcasts) {
  const { episode, premiere = false } = tile;
  const number = episode ? episodeLabel(episode) : "";
  const name = episode ? episode.name : title;
  // Without a pendingEpisode, Number gives NaN, which equals no id, so no tile is marked as
  // pending.
  const pending = Boolean(episode) && episode?.id === Number(pendingEpisode);
  // The trim covers only the number and name, not the notes before them. It drops the leading
  // space that an empty number leaves.
  return { ...tile, number, name, pending, hint: broadcastNotes(premiere, pending) + `${number} ${name}`.trim() };
}

/** Moves the timelines of a title's screen to the present. */
export function fichaTvBroadcastsStatus(): void {
  if (!pageData("ficha")) return;
  const now = mirvela.time();
  // Timelines in folded days are skipped, so they stay as drawn until a later call finds them
  // unfolded.
  for (const line of document.querySelectorAll<HTMLElement>(".mainPage .tvBroadcasts:not(.hidden) .tvBroadcastsTimeline")) {
    // A missing attribute reads as 0, because Number(null) is 0.
    const time = (name: string) => Number(line.getAttribute(name));
    const { percent, finalized } = broadcastProgress({ start: time("start"), end: time("end"), offset: time("offset") }, now);
    line.parentElement!.classList.toggle("finalized", finalized);
    line.classList.toggle("finalized", percent === 0);
    // The cast relies on the template: each timeline needs a child element to serve as its bar.
    (line.firstElementChild as HTMLElement).style.width = `${percent}%`;
  }
}

/**
 * Unfolding channels also opens the days that had none of the user's channels. The list from
 * querySelectorAll is static, so removing a class that the selector matches doesn't disturb the
 * loop.
 */
function fichaTvBroadcastsShow(button: HTMLElement, what: "days" | "channels"): void {
  const folded = what === "days" ? ".tvBroadcasts" : ".tvBroadcastsChannel, .allChannelsHidden";
  for (const element of button.closest(".fichaInfoContent")!.querySelectorAll(folded)) {
    element.classList.remove("hidden");
    if (what === "channels") element.classList.remove("allChannelsHidden");
  }
  // The button goes only after the loop, since closest needs it to be still inside the item. The
  // status follows so that the timelines just unfolded get their present width.
  button.remove();
  fichaTvBroadcastsStatus();
}

const operations = { fichaTvBroadcastsShow };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
