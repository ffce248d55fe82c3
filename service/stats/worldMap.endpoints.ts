import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { geoMercator, geoPath } from "d3-geo";
import { feature } from "topojson-client";
import type { GeometryCollection, Topology } from "topojson-specification";
import type { WorldMap } from "../../src/stats/records.ts";
import { get } from "../server/endpoint.ts";

const WIDTH = 1000;

/** The atlas has no number for these; they go with the country that holds the code. */
const withoutNumber: Record<string, string> = { Kosovo: "XK", "N. Cyprus": "CY", Somaliland: "SO" };

const names = new Intl.DisplayNames("es", { type: "region" });

/** The world without Antarctica, cut in the Bering Strait so that no country lies on both sides. */
function drawWorld(): WorldMap {
  const file = createRequire(import.meta.url).resolve("world-atlas/countries-110m.json");
  const atlas = JSON.parse(readFileSync(file, "utf8")) as Topology<{ countries: GeometryCollection<{ name: string }> }>;
  const world = feature(atlas, atlas.objects.countries);
  world.features = world.features.filter(({ properties }) => properties.name !== "Antarctica");
  const path = geoPath(geoMercator().rotate([-11, 0]).fitWidth(WIDTH, world)).digits(1);
  const countries: Record<string, string> = {};
  for (const country of world.features) {
    // A locale turns a region's number into its letters.
    const iso = withoutNumber[country.properties.name] ?? new Intl.Locale(`und-${country.id}`).region!;
    countries[iso] = (countries[iso] ?? "") + path(country);
  }
  const countriesNames = Object.fromEntries(Object.keys(countries).map((iso) => [iso, names.of(iso)!]));
  return { width: WIDTH, height: Math.ceil(path.bounds(world)[1][1]), countries, countriesNames };
}

let world: WorldMap | undefined;

get("wordmap", "v1", () => {
  world ??= drawWorld();
  return { result: world };
});
