import { listOf, optional, recordOf, toNumber, toText } from "../../../app/api/door";
import { registerComponents } from "../../../app/templates/templates";
import "../../../detail/reports/trailerReport";
import { rightFicha } from "../../../titles/rightRecords";
import type { Trailer } from "./records";
import "./trailerCards.css";

/** Whoever imports this can draw the component `trailers`. Its cards keep their shape by themselves. */
registerComponents(import.meta.glob(["./trailers.hbs", "./trailer_video.hbs"], { eager: true }));

export const rightTrailers = listOf(
  recordOf<Trailer>({ id: toNumber, url: toText, site: toText, externalId: toText, ficha: optional(rightFicha) }),
);
