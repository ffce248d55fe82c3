import type { User, Users } from "./users.ts";

/** Who has been whose friend from the start, by id. */
const friendsAtStart: Record<number, number[]> = {
  7: [2, 11, 12, 13, 14, 15, 21, 22],
  2: [50, 11, 12, 16],
  11: [12, 13, 17, 18, 21],
  12: [14, 16, 19],
  15: [13, 17, 19, 21],
};

/** Pairs of members, the first of whom has done something to the second. */
class Pairs {
  private readonly pairs = new Set<string>();

  has(one: User, other: User): boolean {
    return this.pairs.has(`${one.id} ${other.id}`);
  }

  add(one: User, other: User): void {
    this.pairs.add(`${one.id} ${other.id}`);
  }

  delete(one: User, other: User): boolean {
    return this.pairs.delete(`${one.id} ${other.id}`);
  }
}

/** Friendships, the requests for them, and who has blocked whom. */
export class Relations {
  readonly requests = new Pairs();
  readonly blocks = new Pairs();
  private readonly friendships = new Pairs();

  constructor(private readonly users: Users) {
    const member = (id: number | string): User => users.withId(Number(id))!;
    for (const [id, friends] of Object.entries(friendsAtStart)) {
      for (const friend of friends) this.befriend(member(id), member(friend));
    }
    for (const id of [16, 17]) this.requests.add(member(id), member(7));
    this.blocks.add(member(7), member(19));
  }

  areFriends(one: User, other: User): boolean {
    return this.friendships.has(one, other);
  }

  friendsOf(user: User): User[] {
    return this.users.all.filter((other) => this.areFriends(user, other));
  }

  befriend(one: User, other: User): void {
    this.friendships.add(one, other);
    this.friendships.add(other, one);
  }

  separate(one: User, other: User): void {
    this.friendships.delete(one, other);
    this.friendships.delete(other, one);
  }

  /** Whether a member's profile, titles, lists, comments and statistics are open to a visitor. */
  maySee(visitor: User | undefined, member: User): boolean {
    return !member.isPrivate || (visitor !== undefined && (visitor === member || this.areFriends(visitor, member)));
  }
}
