/*
 * Gives, changes and removes the user's scores for titles, seasons and episodes, and shows the
 * result before the service has answered. The public methods lead through `rate` or straight to
 * `change`, which works out the new average, lets `setScore` store and draw it, and then sends it
 * through `sendScore`. The answer returns by `done` or `failed` to `settle`, which may put other
 * values in place. Scores given to one record in quick succession share an entry in `unconfirmed`.
 */
import { reactionTo } from "../../app/api/apiErrors";
import { ask, type Reactions } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import type { ApiFailure } from "../../app/types";
import { tell } from "../../ui/overlays/tell";
import { fichasJs } from "../fichasJs";
import { holdChange } from "../marks/ownChanges";
import { forThisUser } from "../marks/sameUser";
import type { NotReleased } from "../records";
import { type Rateable, showScore } from "./ratingCopies";
import { refusalText } from "./ratingRefusal";
import { averageWith, type Score } from "./ratingRules";
import { ScoreChanges } from "./scoreChanges";

const members = {
  ratingFicha(titleId: number, value?: number): void {
    rate("ficha", titleId, value);
  },
  ratingSeason(seasonId: number, value?: number): void {
    rate("season", seasonId, value);
  },
  ratingEpisode(episodeId: number, value?: number): void {
    rate("episode", episodeId, value);
  },
  // Removals go straight to `change`, because `rate` drops a 0.
  deleteRatingFicha(titleId: number): void {
    change("ficha", titleId, 0);
  },
  deleteRatingSeason(seasonId: number): void {
    change("season", seasonId, 0);
  },
  deleteRatingEpisode(episodeId: number): void {
    change("episode", episodeId, 0);
  },
};

export type RatingActions = typeof members;
Object.assign(fichasJs, members);

/** Records with scores that the service has not confirmed. */
const unconfirmed = new Map<string, ScoreChanges>();
// The keys name a kind and an id but no user, so entries left here would be taken up by the next
// user's scores.
mirvela.onLogout.ratings = () => unconfirmed.clear();

interface Rated {
  rating: number;
  votes: number;
  isSerie?: boolean;
  user?: { rating?: number };
}

/**
 * Names instead of the objects themselves, so that `recordOf` reads whatever cache `fichasJs`
 * holds at that moment.
 */
const caches: Record<Rateable, "fichasData" | "seasonData" | "episodeData"> = {
  ficha: "fichasData",
  season: "seasonData",
  episode: "episodeData",
};

interface ScoreCall extends Reactions<unknown> {
  vars: { type: "set"; subject: string; untilAnswered: true };
}

/** Tells the service a score, or with 0 that there is none any more. */
const sendScore: Record<Rateable, (id: number, rating: number, call: ScoreCall) => void> = {
  // A score of 8 for title 5 asks `rating_ficha` with both numbers, a 0 asks `delete_rating_ficha`
  // with the id alone. The versions differ by kind: scores of seasons go to v1, those of titles
  // and episodes to v1.1.
  ficha: (fichaId, rating, call) =>
    rating
      ? ask({ ...call, name: "rating_ficha", version: "v1.1", params: { fichaId, rating } })
      : ask({ ...call, name: "delete_rating_ficha", version: "v1", params: { fichaId } }),
  season: (seasonId, rating, call) =>
    rating
      ? ask({ ...call, name: "rating_season", version: "v1", params: { seasonId, rating } })
      : ask({ ...call, name: "delete_rating_season", version: "v1", params: { seasonId } }),
  episode: (episodeId, rating, call) =>
    rating
      ? ask({ ...call, name: "rating_episode", version: "v1.1", params: { episodeId, rating } })
      : ask({ ...call, name: "delete_rating_episode", version: "v1", params: { episodeId } }),
};

const recordOf = (kind: Rateable, id: number): Rated | undefined => fichasJs[caches[kind]][id];

/** Without a value, the one that was picked on a bar. */
function rate(kind: Rateable, id: number, value = fichasJs.ratingValue): void {
  // `ratingValue` starts at 0, so a rate action does nothing before a score has been picked.
  if (value) change(kind, id, value);
}

/** Gives a record the user's new score, or takes it away with 0: at once here, then at the service. */
function change(kind: Rateable, id: number, newScore: number): void {
  if (mirvela.requiresAccount(true)) return;
  const record = recordOf(kind, id);
  if (!record) return;
  // Copied as plain numbers, since `setScore` overwrites the record in place further down. Missing
  // values count as 0.
  const before = { rating: record.rating || 0, userRating: record.user?.rating || 0, votes: record.votes || 0 };
  // With an average of 6 from 4 votes and an own score of 4, a new 8 gives (24 - 4 + 8) / 4 = 7,
  // still from 4 votes.
  const after = averageWith(newScore, before.rating, before.userRating, before.votes);
  const key = `${kind} ${id}`;
  // A second score given before the first is settled joins the existing entry, which keeps the
  // `before` of the first one.
  const changes = unconfirmed.get(key) ?? new ScoreChanges(before);
  unconfirmed.set(key, changes);
  const number = changes.send();

  /** Goes back to the last values that the service has accepted, where it refused the latest. */
  const settle = (shown: Score | undefined): void => {
    if (shown) setScore(kind, id, shown);
    // Once the entry is gone, the next score starts a new one from the values that the record has
    // by then.
    if (changes.isOver) unconfirmed.delete(key);
  };
  const failed = forThisUser((failure?: ApiFailure) => {
    // A newer score has ended the call, but hardly before it reached the service.
    if (failure?.statusText === "abort") {
      settle(changes.accept(number, after, !newScore));
      return;
    }
    // A failed removal shows no message and puts nothing back. It also skips `settle`, so this
    // path leaves the entry in the map.
    if (!newScore) {
      changes.leave();
      return;
    }
    if (failure?.responseJSON)
      explainRefusal(refusalText(kind, failure.responseJSON.result as NotReleased | undefined, record.isSerie));
    // That the app is too old, for example, says nothing about the score.
    settle(changes.refuse(number, Boolean(failure?.responseJSON && reactionTo(failure) === "nothing")));
  });
  const done = () => settle(changes.accept(number, after));
  setScore(kind, id, after);
  sendScore[kind](id, newScore, { vars: { type: "set", subject: `score ${key}`, untilAnswered: true }, done, failed });
}

function setScore(kind: Rateable, id: number, score: Score): void {
  // Looked up again, because the cached record may have been replaced between the call and its
  // answer. It must still be there.
  const record = recordOf(kind, id)!;
  record.rating = score.rating;
  record.votes = score.votes;
  // Merges into `user`, so that its other fields, such as the episodes seen, are kept.
  record.user = Object.assign(record.user ?? {}, { rating: score.userRating });
  holdChange(kind, [id], { rating: score.rating, votes: score.votes, user: { rating: score.userRating } });
  showScore(kind, id, score);
}

function explainRefusal(text: string): void {
  // The text contains parts of the service's answer, so it is escaped before it is shown.
  tell("ratingFichaError", escape(text), 10, { bottom: true });
}
