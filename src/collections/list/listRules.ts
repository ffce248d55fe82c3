import { empty } from "../../app/values/values";
import type { ListDetail } from "../records";

/** Whether a user may take a title out of a list that `addedBy` has put in. */
export function mayRemove(list: Pick<ListDetail, "by" | "collaborators">, userId: number | undefined, addedBy: number): boolean {
  if (userId === list.by.id) return true;
  const [, own, all] = list.collaborators.find(({ id }) => id === userId)?.permissions ?? [];
  return Boolean(all || (own && addedBy === userId));
}

export function nameFault(typed: string): "missing" | "short" | undefined {
  const name = typed.trim();
  if (empty(name)) return "missing";
  return name.length < 3 ? "short" : undefined;
}
