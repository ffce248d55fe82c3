/*
 * Converts a title's disc sections to their proper types and derives what the tab shows: the
 * editions that hold a season, a section's format name and an edition's details. `rightSections`
 * has to come first, because the comparisons in the other functions, such as `start === end`,
 * count on numbers.
 */
import { listOf, optional, recordOf, toFlag, toNumber } from "../../app/api/door";
import type { DateRecord } from "../../titles/records";
import type { DvdEdition, DvdSection } from "./records";

export const rightSections = listOf(
  recordOf<DvdSection>({
    section: toNumber,
    dvd: listOf(
      recordOf<DvdEdition>({
        seasons: recordOf({ all: toFlag, start: toNumber, end: toNumber }),
        steelbook: toFlag,
        in3d: toFlag,
        goesOnSale: optional(recordOf<DateRecord>({ unix: toNumber, reached: toFlag })),
      }),
    ),
  }),
);

/** The editions that hold a season, without the formats that have none. One that names no seasons holds none. */
export function editionsOf(sections: DvdSection[], season: number): DvdSection[] {
  // Both bounds are inclusive, so 1 to 3 holds 3 but not 4. Without `end > 0`, an edition with no
  // bounds would hold season 0, as both default to 0.
  const holds = ({ seasons: { all, start = 0, end = 0 } }: DvdEdition) => all || (end > 0 && start <= season && season <= end);
  return sections.map((section) => ({ ...section, dvd: section.dvd.filter(holds) })).filter(({ dvd }) => dvd.length);
}

export const formatName = (section: number): string => ({ 1: "DVD", 2: "Blu-ray" })[section] ?? "Blu-ray 4K";

export function detailsOf({ format, seasons, steelbook, quality, in3d }: DvdEdition): string[] {
  const { all, start, end } = seasons;
  // Bounds 1 and 3 give "Temporadas 1 - 3", 2 and 2 give "Temporada 2". A missing or zero start
  // gives a falsy value, which the filter below drops.
  const held = all ? "Serie completa" : start && (start === end ? `Temporada ${start}` : `Temporadas ${start} - ${end}`);
  return [format, held, steelbook && "Steelbook", quality, in3d && "3D"].filter((detail): detail is string => Boolean(detail));
}
