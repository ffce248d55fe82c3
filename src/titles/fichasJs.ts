import type { CardModel } from "./cards/cardModel";
import type { CardTouches } from "./cards/cardTouches";
import type { Posters } from "./cards/posters";
import type { FloatTabGroups } from "./floatingTabs/floatTabGroups";
import type { Lots } from "./grid/lots";
import type { Sizing } from "./grid/sizing";
import type { EpisodeMarks } from "./marks/episodeMarks";
import type { EpisodeProgress } from "./marks/episodeProgress";
import type { Marks } from "./marks/marks";
import type { PendingEpisodes } from "./marks/pendingEpisodes";
import type { RatingActions } from "./rating/ratingActions";
import type { RatingBars } from "./rating/ratingBar";
import type { RatingDialogs } from "./rating/ratingDialogs";
import type { RatingText } from "./rating/ratingText";
import type { RatingZoom } from "./rating/ratingZoom";
import type { SwipeRows } from "./rows/swipeRows";
import type { Offers } from "./sheet/offers";
import type { OpenTitle } from "./sheet/openTitle";
import type { TitleSheet } from "./sheet/titleSheet";
import type { TitleCaches } from "./titleCaches";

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
