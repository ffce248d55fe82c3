/*
 * Types the requests behind a title's detail: for each, the version, the parameters and the
 * answer. Only `ficha` also takes the id as text.
 */
import type { Ficha } from "../../titles/records";
import type { CrewPerson } from "../crew/records";
import type { DvdSection } from "../dvd/records";
import type { TitleDetail } from "./records";

declare module "../../app/api/endpoints" {
  interface Endpoints {
    ficha: Get<"v1.6", { fichaId: number | string }, TitleDetail>;
    ficha_crew: Get<"v1", { fichaId: number; groupId: number }, CrewPerson[]>;
    ficha_dvd: Get<"v1", { fichaId: number }, DvdSection[]>;
    similar_fichas: Get<"v1", { fichaId: number }, Ficha[]>;
  }
}
