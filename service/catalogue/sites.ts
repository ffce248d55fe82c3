import type { OfferFilter } from "../../src/filters/records.ts";

export interface SiteEntry {
  id: number;
  name: string;
  /** What the site does with its titles; the first is the usual one. */
  kinds: OfferFilter[];
  /** Share of the titles that it has. */
  reach: number;
  aboutToExpire: boolean;
}

/** In the order in which a new user finds them. */
export const sites: SiteEntry[] = [
  { id: 1, name: "Claqueta", kinds: ["sub"], reach: 0.3, aboutToExpire: true },
  { id: 2, name: "Butaca+", kinds: ["sub", "rent"], reach: 0.24, aboutToExpire: true },
  { id: 3, name: "Linterna", kinds: ["rent", "buy"], reach: 0.3, aboutToExpire: false },
  { id: 4, name: "Nitrato", kinds: ["sub", "rent"], reach: 0.16, aboutToExpire: true },
  { id: 5, name: "Sala 3", kinds: ["sub"], reach: 0.18, aboutToExpire: true },
  { id: 6, name: "Palomita", kinds: ["ads", "free"], reach: 0.14, aboutToExpire: false },
  { id: 7, name: "Entreacto", kinds: ["reg"], reach: 0.08, aboutToExpire: false },
  { id: 8, name: "Sesión Doble", kinds: ["buy", "rent"], reach: 0.16, aboutToExpire: false },
  { id: 9, name: "Ojo de Buey", kinds: ["sub"], reach: 0.1, aboutToExpire: true },
  { id: 10, name: "Cineclub", kinds: ["free", "reg"], reach: 0.07, aboutToExpire: false },
];

/** The shop for discs: it stands among a title's offers, not among the sites to choose from. */
export const discShop: SiteEntry = {
  id: 145,
  name: "DVD / Blu-ray",

  kinds: ["phy_buy"],
  reach: 0.2,
  aboutToExpire: false,
};

export const siteWithId = (id: number): SiteEntry | undefined => [...sites, discShop].find((site) => site.id === id);
