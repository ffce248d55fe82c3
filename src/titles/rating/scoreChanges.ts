import type { Score } from "./ratingRules";

/** What the service has accepted of one record's scores while later ones are still on their way. */
export class ScoreChanges {
  private latest = 0;
  private lastAccepted = 0;
  private unanswered = 0;
  private isRefused = false;
  /** Without the scores that a later one has ended before their answer came. */
  private confirmed: Score;

  constructor(private accepted: Score) {
    this.confirmed = accepted;
  }

  /** Every change has been answered, and what is shown is what the service knows. */
  get isOver(): boolean {
    return !this.unanswered && (this.isRefused || this.lastAccepted === this.latest);
  }

  /** Notes a change that is being sent; its answer comes with this number. */
  send(): number {
    this.unanswered++;
    this.isRefused = false;
    return ++this.latest;
  }

  /** Answers what is to be shown again, if the latest change has been refused. */
  accept(change: number, score: Score, isConfirmed = true): Score | undefined {
    this.unanswered--;
    if (change > this.lastAccepted) {
      this.lastAccepted = change;
      this.accepted = score;
      if (isConfirmed) this.confirmed = score;
    }
    return this.isRefused ? this.accepted : undefined;
  }

  /** What the service itself refuses, such as a score for what isn't out, it has refused to the ended scores before, too. */
  refuse(change: number, byService: boolean): Score | undefined {
    this.unanswered--;
    this.isRefused ||= change === this.latest;
    if (byService && this.isRefused) this.accepted = this.confirmed;
    return this.isRefused ? this.accepted : undefined;
  }

  /** A change that failed and stays on screen all the same. */
  leave(): void {
    this.unanswered--;
  }
}
