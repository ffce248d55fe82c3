import type { Trailer } from "./trailers/records";
import type { UpcomingBroadcasts } from "./tv/records";

/** Ids, each with a number. */
type ById = Record<number, number>;

declare module "../../app/api/endpoints" {
  interface Endpoints {
    upcoming_tv_broadcasts: Get<"v1.1", { save?: number; typeMarked?: string[]; daysToAdd?: number }, UpcomingBroadcasts>;
    ficha_trailers: Get<"v1.1", { fichaId: number | string; sites: string[] }, Trailer[]>;
    user_vod_sites: Put<"v1", { hidden: ById; notifications: ById; order: ById }>;
    user_channels: Put<"v1", { channels: ById }>;
  }
}
