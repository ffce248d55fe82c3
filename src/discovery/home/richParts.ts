/** The parts of home that show comments and other rich text. They need much script, which the first posters don't wait for. */
import { toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { activityCards } from "../../community/activity/activityCards";
import type { Activity } from "../../community/records";

export { cardsShown } from "../../community/comments/cards";
export { redrawKeepingDrafts } from "../../community/comments/place";
export { showSystemMessage } from "./systemMessages";

export const activitySection = (activity: Activity[]): Markup =>
  mirvela.component("home_activity", { isEmpty: !toList(activity).length, cards: activityCards(toList(activity)) }, false);
