/** Everybody's average and how many scores are in it. */
export interface Score {
  rating: number;
  votes: number;
}

export type Scored = "title" | "season" | "episode" | "person";

/** Averages that users changed in this run; the others are the catalogue's own. */
export class Scores {
  private readonly changed = new Map<string, Score>();

  of(kind: Scored, record: Score & { id: number }): Score {
    return this.changed.get(`${kind} ${record.id}`) ?? { rating: record.rating, votes: record.votes };
  }

  /** Replaces a user's score by another; 0 stands for none. */
  change(kind: Scored, record: Score & { id: number }, from: number, to: number): void {
    this.changed.set(`${kind} ${record.id}`, replaceScore(this.of(kind, record), from, to));
  }
}

function replaceScore({ rating, votes }: Score, from: number, to: number): Score {
  const count = votes + (to ? 1 : 0) - (from ? 1 : 0);
  return count > 0 ? { rating: (rating * votes - from + to) / count, votes: count } : { rating: 0, votes: 0 };
}
