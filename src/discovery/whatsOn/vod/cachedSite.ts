import { mirvela } from "../../../app/mirvela";
import type { VodSite } from "../../../filters/records";

/** Links give the id as a text. */
export const cachedSite = (id: number | string): VodSite | undefined =>
  mirvela.getSource("vod_sites")?.find((site) => site.id === Number(id));
