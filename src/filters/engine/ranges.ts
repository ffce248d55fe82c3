/*
 * Supplies the steps of the panel's ranges and writes the chosen positions into the edited filters
 * through filters.setValue. A range reports whole options, of which only the keys are recorded, or
 * false, which clears its fields.
 */
import { mirvela } from "../../app/mirvela";
import { filters } from "../filters";
import { durationSteps, LONGEST, type Option, prices, ratings, UNLIMITED, yearOptions } from "./optionTables";

type Span = { from: Option; to: Option } | false;

/** What the ranges of a panel can be set to, and what they tell while they move. */
const members = {
  fichaYearValues: (): Option[] => yearOptions(mirvela.getSource("year_range")),
  fichaDurationValues: (): Option[] => durationSteps,
  fichaRatingValues: (): Option[] => ratings,
  fichaAvailablePriceValues: (): Option[] => prices,

  fichaYearRange(years: Span): void {
    filters.setValue("fromYear", years ? years.from.key : false);
    filters.setValue("toYear", years ? years.to.key : false);
  },

  fichaDurationRange(minutes: Span): void {
    // The extra step 201 can't be a lower end, so it becomes 200; as an upper end it becomes 999.
    // A span from 90 to 201 is thus recorded as 90 and 999, and false passes through both lines
    // unchanged.
    filters.setValue("fromDuration", minutes && Math.min(Number(minutes.from.key), LONGEST));
    filters.setValue("toDuration", minutes && (Number(minutes.to.key) > LONGEST ? UNLIMITED : minutes.to.key));
  },

  fichaRatingRange(rating: Option | false): void {
    filters.setValue("rating", rating ? rating.key : false);
  },

  fichaAvailablePriceRange(price: Option | false): void {
    filters.setValue("availablePrice", price ? price.key : false);
  },
};

export type FilterRanges = typeof members;
Object.assign(filters, members);
