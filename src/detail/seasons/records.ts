import type { Episode, Season } from "../../titles/records";

/** A season as the title screen's answer lists it: with its whole episodes. One without a record of its own has the id 0. */
export interface ListedSeason extends Omit<Season, "episodes"> {
  episodes: Episode[];
}
