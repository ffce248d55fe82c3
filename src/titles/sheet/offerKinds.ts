import type { OfferKind } from "../records";

/** Short names for the kinds of offer that the detail screens tell apart. */
export const offerShortNames: Record<OfferKind, string> = {
  empty: "n/a",
  sub: "Sus",
  free: "Gra",
  rent: "Alq",
  buy: "Com",
  phy_buy: "Fís",
  reg: "Reg",
};
