import type { Paging } from "../../app/api/endpoints";
import type { TitleFriend } from "../title/records";

/** Somebody who has rated, marked or reviewed a title. */
export interface TitleMember extends TitleFriend {
  /** Of a series. */
  viewedAvailableEpisodes?: number;
}

interface MemberQuery extends Paging {
  fichaId?: number;
  /** "rating", "comment" or a mark; empty for everybody. */
  section?: string;
  order?: string | number | false;
  onlyFriends?: boolean | number;
  more?: boolean;
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    ficha_users: Get<"v1", MemberQuery, TitleMember[]>;
  }
}
