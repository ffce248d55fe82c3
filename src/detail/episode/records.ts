import type { Comment } from "../../community/records";
import type { TvBroadcastDay } from "../../discovery/whatsOn/tv/records";
import type { PublicChatSummary } from "../../messaging/records";
import type { AvailabilityGroup } from "../../titles/records";
import type { CrewGroup } from "../crew/records";
import type { AirDate, Link } from "../info/records";

/** What the service tells of a part of a series: a season or an episode. */
export interface PartDetail {
  id: number;
  fichaId: number;
  fichaTitle: string;
  name: string;
  season: number;
  sinopsis: string;
  urlShort: string;
  disableAds: boolean;
  rating: number;
  votes: number;
  availableIn: AvailabilityGroup[];
  /** How many editions on disc, and how many comments, there are. */
  dvd: number;
  comments: number;
  featuredComments: Comment[];
  crew: CrewGroup[];
}

export interface SeasonDetail extends PartDetail {
  episodes: number;
  /** `upToDate`: the user has seen all of it that is out. */
  user: { rating?: number; upToDate: boolean };
}

export interface EpisodeDetail extends PartDetail {
  episodeText: string;
  externalLinks: Link[];
  user: { viewed: boolean; marked?: string; rating?: number; pendingEpisode?: number };
  tvBroadcasts: TvBroadcastDay[];
  airDates: AirDate[];
  chat: PublicChatSummary;
}

/** What the page of a season or an episode keeps. It knows its `id` from the start, the rest from its own answer. */
export interface PartScreenData extends Pick<PartDetail, "id" | "fichaId" | "fichaTitle" | "name" | "season"> {
  isSerie: true;
  /** When, by `performance.now()`, the page last asked for its answer. */
  asked: number;
  /** "T2" or "2X05". */
  label: string;
  url: string;
  disableAds: boolean;
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    season: Get<"v1", { seasonId: number }, SeasonDetail>;
    episode: Get<"v1.3", { episodeId: number }, EpisodeDetail>;
  }
}
