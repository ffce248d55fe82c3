import type { Score } from "./ratingRules";

/** What the service has accepted of one record's scores while later ones are still on their way. */
export class ScoreChanges {
  private latest = 0;
  private lastAccepted = 0;
  private unanswered = 0;
  private isRefused = false;

  constructor(private accepted: Score) {}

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
  accept(change: number, score: Score): Score | undefined {
    this.unanswered--;
    if (change > this.lastAccepted) {
      this.lastAccepted = change;
      this.accepted = score;
    }
    return this.isRefused ? this.accepted : undefined;
  }

  refuse(change: number): Score | undefined {
    this.unanswered--;
    this.isRefused ||= change === this.latest;
    return this.isRefused ? this.accepted : undefined;
  }

  /** A change that failed and stays on screen all the same. */
  leave(): void {
    this.unanswered--;
  }
}
