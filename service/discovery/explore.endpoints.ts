/*
 * Answers with what `listTitles` makes of the whole catalogue.
 */
import { listTitles } from "../filters/titleList.ts";
import { get } from "../server/endpoint.ts";

get("explore", "v2", (call) => listTitles(call, call.state.catalogue.titles));
