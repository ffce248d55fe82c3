export interface RangeEntry {
  /** Some lists write their numbers as texts. */
  key: number | string;
  value: string;
}

/** Two points; one point that is a lower bound; one that is an upper bound. */
export type RangeKind = "double" | "inverted" | "maxIsNull";

/** What a range's change handler gets; false when the range holds nothing back. */
export type RangeValue = false | RangeEntry | { from: RangeEntry; to: RangeEntry };

/** A value that a point can stand on, with its place on the track in percent. */
export interface RangeStep {
  entry: RangeEntry;
  place: number;
}

export interface RangeChoice {
  value: RangeValue;
  /** The chosen value in words. */
  label: string;
}

/** Keys map linearly onto the track, between the smallest and the largest of `ends`. */
export function rangeSteps(entries: RangeEntry[], ends = entries): RangeStep[] {
  const keys = ends.map(({ key }) => Number(key));
  const least = Math.min(...keys);
  const span = Math.max(...keys) - least;
  return entries.map((entry) => ({ entry, place: span ? ((Number(entry.key) - least) / span) * 100 : 0 }));
}

/** The first step that is nearest to a place, which may lie outside the track. */
export function nearestStep(steps: RangeStep[], place: number): RangeStep {
  return steps.reduce((best, step) => (Math.abs(step.place - place) < Math.abs(best.place - place) ? step : best));
}

/** The nearest step to the right (1) or to the left (-1); at the track's end the same step. */
export function neighbourStep(steps: RangeStep[], place: number, direction: 1 | -1): RangeStep {
  const beyond = steps.filter((step) => (step.place - place) * direction > 0);
  return nearestStep(beyond.length ? beyond : steps, place);
}

/** Where the line begins and ends. */
export function rangeLine(kind: RangeKind, places: number[]): [from: number, to: number] {
  return [kind === "maxIsNull" ? 0 : Math.min(...places), kind === "inverted" ? 100 : Math.max(...places)];
}

const UP_TO = " - ";

export function rangeChoice(kind: RangeKind, points: RangeStep[]): RangeChoice {
  const [from, to] = [...points].sort((a, b) => a.place - b.place) as [RangeStep, RangeStep?];
  const [start, end] = rangeLine(
    kind,
    points.map(({ place }) => place),
  );
  if (start === 0 && end === 100) return { value: false, label: "" };
  if (!to) return { value: from.entry, label: from.entry.value };
  return { value: { from: from.entry, to: to.entry }, label: from.entry.value + UP_TO + to.entry.value };
}

/** What a screen reader says of each point, given the range's name and label. Points that cross trade their names. */
export function spokenPoints(name: string, places: number[], label: string): { name: string; value: string }[] {
  const [from, to = from] = (label || "Sin límite").split(UP_TO) as [string, string?];
  if (places.length === 1) return [{ name, value: from }];
  const points = [
    { name: `${name}, desde`, value: from },
    { name: `${name}, hasta`, value: to },
  ];
  return places[0]! > places[1]! ? points.reverse() : points;
}
