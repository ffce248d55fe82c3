/** Why the service has not read a title anew: how long ago it last did, and how long the user has to wait. */
export interface UpdateRefusal {
  ago?: string | number;
  remains?: string | number;
  /** The limit is the one between any two titles; its times are bare seconds. */
  otherRecentlyUpdated?: boolean;
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    serie_status: Put<"v1.1", { fichaId: number; status: number; endStatus: number }>;
    ficha_note: Put<"v1", { note: string }, { htmlText: string }, { query: { fichaId: number } }>;
    delete_ficha_note: Put<"v1", { fichaId: number }>;
    find_episodes: Put<"v1", { fichaId: number }, { newEpisodes: number }>;
    ficha_update_data: Put<"v1", { fichaId: number }, UpdateRefusal>;
    report_ficha: Put<"v1", { message: string }, unknown, { query: { fichaId: number; reportType: string } }>;
    report_trailer: Put<"v1", { message: string }, unknown, { query: { trailerId: number | string; reportType: string } }>;
  }
}
