import "./ratingMeter.css";
import { ratingText } from "./ratingText";

/** A meter is one icon, 20 pixels wide. */
export const meterWidth = (score = 0): number => 2 * score;

interface Rated {
  id: number;
  rating?: number;
  user?: { rating?: number };
}

/** What the component `rating_meter`, and the number beside it, show of a season or an episode. */
export const meterOf = (kind: "season" | "episode", { id, rating = 0, user }: Rated) => ({
  kind,
  id,
  ratingCurrentWidth: meterWidth(rating),
  ratingOrangeWidth: meterWidth(user?.rating),
  ratingRound: ratingText(rating),
});
