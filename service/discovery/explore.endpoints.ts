import { listTitles, type TitleList } from "../filters/titleList.ts";
import { get } from "../server/endpoint.ts";

get<TitleList>("explore", "v2", (call) => listTitles(call, call.state.catalogue.titles));
