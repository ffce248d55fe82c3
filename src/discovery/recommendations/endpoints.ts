import type { Pagination } from "../../app/types";
import type { UserRef } from "../../community/records";
import type { TitleQuery } from "../../filters/endpoints";
import type { Ficha } from "../../titles/records";

export interface FriendRecommendation extends Ficha {
  recommendationId: number;
  by: UserRef;
}

/** Both lists, from the same `start`. */
export interface Recommendations {
  friends: { fichas: FriendRecommendation[]; pagination: Pagination };
  /** What the service makes of the user's scores; with `availableUpdate` it could make a newer list. */
  affinity: { fichas: Ficha[]; pagination: Pagination; availableUpdate: boolean };
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    recommendations: Get<"v1", TitleQuery & { userId?: number; more?: boolean }, Recommendations>;
    delete_recommendation: Put<"v1", { recommendationId: number }>;
    generate_affinity: Put<"v1">;
    recommend: Put<"v1", { friendsId: number[] }, unknown, { query: { fichaId: number } }>;
  }
}
