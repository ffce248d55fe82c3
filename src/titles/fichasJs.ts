import type { CardModel } from "./cardModel";
import type { CardTouches } from "./cardTouches";
import type { EpisodeMarks } from "./episodeMarks";
import type { EpisodeProgress } from "./episodeProgress";
import type { FloatTabGroups } from "./floatTabGroups";
import type { Lots } from "./lots";
import type { Marks } from "./marks";
import type { Offers } from "./offers";
import type { OpenTitle } from "./openTitle";
import type { PendingEpisodes } from "./pendingEpisodes";
import type { Posters } from "./posters";
import type { RatingActions } from "./ratingActions";
import type { RatingBars } from "./ratingBar";
import type { RatingDialogs } from "./ratingDialogs";
import type { RatingText } from "./ratingText";
import type { RatingZoom } from "./ratingZoom";
import type { Sizing } from "./sizing";
import type { SwipeRows } from "./swipeRows";
import type { TitleCaches } from "./titleCaches";
import type { TitleSheet } from "./titleSheet";

/** The title engine: cards, marks, ratings and the groups of floating tabs. */
export interface FichasJs
  extends TitleCaches,
    OpenTitle,
    Marks,
    RatingText,
    RatingBars,
    RatingZoom,
    RatingActions,
    RatingDialogs,
    EpisodeMarks,
    EpisodeProgress,
    PendingEpisodes,
    TitleSheet,
    Offers,
    CardModel,
    Posters,
    Lots,
    Sizing,
    SwipeRows,
    CardTouches,
    FloatTabGroups {}

/** Until the engine arrives with the second script there are no titles, so what others ask of it has nothing to do. */
export const fichasJs = { processSoftLots() {}, cleanFichasSetToLot() {} } as unknown as FichasJs;
