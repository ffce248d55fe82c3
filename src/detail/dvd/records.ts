import type { DateRecord } from "../../titles/records";

export interface DvdEdition {
  link: string;
  image: string;
  title: string;
  subTitle: string;
  format: string;
  /** The whole series, or its seasons from `start` to `end`; a film has neither. */
  seasons: { all: boolean; start?: number; end?: number };
  steelbook: boolean;
  quality: string;
  in3d: boolean;
  goesOnSale?: DateRecord;
  site: { name: string; image: string };
  price: string;
}

export interface DvdSection {
  /** 1 is DVD, 2 Blu-ray, any other Blu-ray 4K. */
  section: number;
  dvd: DvdEdition[];
}
