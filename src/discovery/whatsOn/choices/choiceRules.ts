import type { TvChannel, VodSite } from "../../../filters/records";

/** A site as its tile shows it. */
export interface SiteChoice {
  id: number;
  hide: boolean;
  notifications: boolean;
}

/** The catalogue in the order of the tiles, with their choices. A site that came after they were drawn follows them, switched on. */
export function chosenSites(sites: VodSite[], tiles: SiteChoice[]): VodSite[] {
  const place = ({ id }: VodSite): number => (tiles.findIndex((tile) => tile.id === id) + 1 || tiles.length + 1) - 1;
  return [...sites]
    .sort((one, other) => place(one) - place(other))
    .map((site) => {
      const { hide = false, notifications = true } = tiles[place(site)] ?? {};
      return { ...site, user: { ...site.user, hide, notifications } };
    });
}

const NAMED = 6;

function summary(chosen: { name: string }[], none: string): string {
  const names = chosen.slice(0, NAMED).map(({ name }) => name);
  return names.length ? names.join(", ") + (chosen.length > NAMED ? "..." : "") : none;
}

/** What the settings screen says under its row "vod". */
export const sitesSummary = (sites: VodSite[]): string =>
  summary(
    sites.filter(({ user }) => !user.hide),
    "No tiene ningún sitio bajo demanda",
  );

/** What the settings screen says under its row "tvChannels". */
export const channelsSummary = (channels: TvChannel[]): string =>
  summary(
    channels.filter(({ userChannel }) => userChannel),
    "No tiene ningún canal",
  );
