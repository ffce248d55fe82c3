import { round } from "../../../app/values/numbers";
import type { Badge, BadgeKey } from "../records";

/** The rarer a badge, the more decimals its share needs. */
export function holdersText({ users, percent }: Pick<Badge, "users" | "percent">): string {
  const decimals = percent < 0.1 ? 3 : percent < 1 ? 2 : 1;
  return `${users} usuarios tienen esta insignia (${round(percent, decimals)}%)`;
}

const TILE = 40;

/** As many tiles as fill that width from edge to edge with at most 16 pixels between them. */
export function tileRow(width: number): { perRow: number; gap: number } {
  const perRow = Math.ceil((width + 16) / (TILE + 16));
  return { perRow, gap: (width - TILE * perRow) / (perRow - 1) };
}

export const findBadge = <Found extends BadgeKey>(badges: Found[] | undefined, key: Partial<BadgeKey>): Found | undefined =>
  badges?.find(({ groupId, value }) => groupId === Number(key.groupId) && value === Number(key.value));
