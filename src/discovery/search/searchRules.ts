/** The titles opened from searches, the latest first. */
export const withHit = (ids: number[], id: number): number[] => [id, ...ids.filter((other) => other !== id)].slice(0, 20);
