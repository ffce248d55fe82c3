import { codes, found, refuse } from "../server/endpoint.ts";
import type { Viewer } from "../titles/fichas.ts";
import type { User } from "./users.ts";

/** The member whose things a request asks for, unless he keeps them from the one who asks. */
export function visited({ state, user }: Viewer, id: number): User {
  const member = found(state.users.withId(id));
  if (!state.relations.maySee(user, member)) throw refuse(codes.private);
  return member;
}
