import { type ChatRef, chatTypes } from "../../src/messaging/records.ts";
import type { User } from "../users/users.ts";

/** A message as it was typed; without an author, a notice. */
export interface Line {
  id: number;
  unix: number;
  text: string;
  by?: User;
}

interface Membership {
  since: number;
  seenUpTo: number;
  notifications: boolean;
}

/** One chat. A group's administrator is the member who has been in it longest. */
export class Room implements ChatRef {
  readonly lines: Line[] = [];
  readonly members = new Map<User, Membership>();
  /** Whoever has been in it: who leaves a chat of two is back with the other's next message. */
  readonly pair = new Set<User>();

  constructor(
    readonly type: number,
    readonly id: number,
    public name = "",
  ) {}

  get ref(): ChatRef {
    return { type: this.type, id: this.id };
  }

  get users(): User[] {
    return [...this.members.keys()];
  }

  get admin(): User | undefined {
    return this.type === chatTypes.group ? this.users[0] : undefined;
  }

  /** What was said before is nothing that he has still to read. */
  join(user: User, since: number): void {
    this.pair.add(user);
    this.members.set(user, { since, seenUpTo: this.lines.at(-1)?.id ?? 0, notifications: true });
  }

  add(line: Line): Line {
    this.lines.push(line);
    if (line.by) this.see(line.by, line.id);
    return line;
  }

  /** Answers whether he has caught up with it just now. */
  see(user: User, upTo: number): boolean {
    const membership = this.members.get(user);
    if (!membership) return false;
    const before = this.unread(user);
    membership.seenUpTo = Math.max(membership.seenUpTo, Math.min(upTo, this.lines.at(-1)?.id ?? 0));
    return before > 0 && this.unread(user) === 0;
  }

  unread(user: User): number {
    const seenUpTo = this.members.get(user)?.seenUpTo ?? Number.POSITIVE_INFINITY;
    return this.after(seenUpTo).filter((line) => line.by && line.by !== user).length;
  }

  after(id: number): Line[] {
    return this.lines.slice(this.lines.findLastIndex((line) => line.id <= id) + 1);
  }
}
