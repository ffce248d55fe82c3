import { found, get } from "../server/endpoint.ts";
import { trailersOf } from "./trailers.ts";

get("ficha_trailers", "v1.1", (call) => ({
  result: trailersOf(found(call.state.catalogue.title(call.number("fichaId")))).map(({ trailer }) => trailer),
}));
