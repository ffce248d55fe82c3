import type { Ficha } from "../../../titles/records";

export interface Trailer {
  id: number;
  title: string;
  description: string;
  /** A still of the video. */
  image: string;
  /** Its page on the video site. */
  url: string;
  /** "youtube", "dailymotion" or another. */
  site: string;
  /** The video's id on that site. */
  externalId: string;
  /** Only in the feed of all trailers. */
  ficha?: Ficha;
}
