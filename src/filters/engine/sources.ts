/*
 * Makes the option tables available through the shared filters object. start puts four fixed lists
 * into mirvela.context, and sources builds the full table from the catalogues.
 */
import { mirvela } from "../../app/mirvela";
import type { FilterOptionTable } from "../../ui/controls/defaultRules";
import { filters } from "../filters";
import { ageRatings, type Option, offerKinds, qualities, titleOptions, versions } from "./optionTables";

const members = {
  start(): void {
    // The lists are fetched through `filters`, so this must run after the members have been merged
    // into it.
    mirvela.context.fichasFilters = {
      availableType: filters.sourcesAvailableType(),
      availableQuality: filters.sourcesAvailableQuality(),
      availableVersion: filters.sourcesAvailableVersion(),
      contentRating: filters.sourcesContentRating(),
    };
  },

  /** The options of every field that lists of titles have, from the catalogues as they are known now. */
  sources(): FilterOptionTable {
    // Built anew on each call, so a catalogue that arrives later shows up the next time a menu
    // asks; callers shouldn't keep the result.
    return titleOptions({
      sites: mirvela.getSource("vod_sites"),
      genres: mirvela.getSource("genres"),
      countries: mirvela.getSource("countries"),
      years: mirvela.getSource("year_range"),
    });
  },

  sourcesAvailableType: (): Option[] => offerKinds,
  sourcesAvailableQuality: (): Option[] => qualities,
  sourcesAvailableVersion: (): Option[] => versions,
  sourcesContentRating: (): Option[] => ageRatings,
};

export type FilterSources = typeof members;
Object.assign(filters, members);
