/*
 * Answers `explore` by letting `listTitles` filter, order and page the whole catalogue.
 */
import { get } from "../endpoint.ts";
import { listTitles, type TitleList } from "../titleList.ts";

get<TitleList>("explore", "v2", (call) => listTitles(call, call.state.catalogue.titles));
